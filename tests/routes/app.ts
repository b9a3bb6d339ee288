/*
 * Cases for the main tabs and for general screens such as the error, about and agreement pages.
 */
import type { RouteCases } from '../RouteCases'

/**
 * An array opens the same route once for each entry, as with the three tabs of `Main`.
 */
export const cases: RouteCases = {
  Main: [
    { params: { screen: 'Account' }, shows: '切换空间' },
    { params: { screen: 'DataCenter' }, shows: '查看烹饪数据分析' },
    { params: { screen: 'Store' }, shows: '在线商城' },
  ],
  Error: { params: { error: { message: 'no pan' } }, shows: '发生意外异常，请联系管理者处理' },
  CreateRole: { shows: '无可用功能' },
  StoreRecipeSearchResult: { shows: '无可用功能' },
  About: { shows: '检查更新' },
  Agreement: [
    { params: { type: 'agreement' }, shows: /协议/ },
    { params: { type: 'policy' }, shows: /隐私/ },
  ],
  VisionCameraImagePicker: { params: { uploadImage() {}, option: {} }, shows: '拍照' },
}
