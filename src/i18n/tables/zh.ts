/*
 * Builds the Chinese table from the keys of the English one. Each key first stands for itself,
 * then `ownTexts` replaces those that aren't fit to be shown, such as the numbers 1 to 12 or
 * labels with a mark in brackets.
 */
import type { TranslationTable } from '../languages'

import { enTranslation } from './en'

/** The keys are Chinese source texts: only these show something else. */
const ownTexts: TranslationTable = {
  ...Object.fromEntries([...'一二三四五六七八九十', '十一', '十二'].map((text, index) => [index + 1, text])),
  '菜谱管理（缩）': '菜谱管理',
  '我的设备（缩）': '我的设备',
  '数据中心（缩）': '数据中心',
  '组织名称（简）': '组织名称',
  '上级组织（简）': '上级组织',
  '组织菜谱（简）': '组织菜谱',
  '后厨设备（简）': '后厨设备',
  '前厅设备（简）': '前厅设备',
  '克-全称': '克',
  '千克-全称': '千克',
  '盎司-全称': '盎司',
  '磅-全称': '磅',
  '日统计-日期': '日统计',
  '度-能耗': '度',
  '自动分配 Auto Assign': '自动分配',
  消息推送: '推送通知',
  '元/每次': '{{slot0}}元/每次',
  锅温提示: '如锅内食材限制导致锅温始终无法达到预设值，将持续以最大功率加热。',
  请求扫码课程权限: '我们需要摄像机或相册来扫描二维码，用于快捷进入对应的学习课程',
  请求头像上传权限: '我们需要摄像机来上传头像',
  请求头像上传相册权限: '我们需要相册来上传头像',
  请求菜谱上传权限: '我们需要摄像机来上传菜谱图片',
  请求菜谱上传相册权限: '我们需要相册来上传菜谱图片',
  隐私政策内容:
    '1、为了识别网络状态和设备并及时向您推送版本更新，我们会收集您的WiFi信息（BSSID、MAC地址）和设备标识信息（Android ID、IMEI、OAID）。\n' +
    '2、为了让屏幕随手机方向正确旋转显示，我们会监听设备的加速度、陀螺仪等运动传感器。\n' +
    '3、我们集成了TalkingData数据分析SDK，用于记录页面切换和功能的使用情况，该SDK会读取您手机中已安装的应用列表。\n' +
    '4、为了统计用户的地区分布，我们会收集您的位置信息，包括粗略位置和精确位置。\n' +
    '5、为了排查和定位应用运行中的错误，我们会在上报错误日志时收集您的IP地址，以便及时修复。',
}

/**
 * `ownTexts` has to be spread last, or the keys would win: "磅-全称" starts as its own text and ends
 * as "磅".
 */
export const zhTranslation: TranslationTable = {
  ...Object.fromEntries(Object.keys(enTranslation).map((key) => [key, key])),
  ...ownTexts,
}
