/*
 * Fixed identifiers, with a few values taken from the settings once, when the module loads.
 */
import { settings } from './settings'

export const APP_CODE = 'DI_RARIRI'
export const PAY_APP_CODE = 'VsRecipeApp'
export const ALIPAY_IOS_SCHEME = 'veskor-recipe-design'

/**
 * `as const` keeps the values as literal types, so code can narrow on them.
 */
export const payWay = [
  { name: '微信支付', value: 'wxpay' },
  { name: '支付宝支付', value: 'alipay' },
] as const

export const WXAPP_ID = settings.wechatAppId
export const WXAPP_UNIVERSAL_LINK = `${settings.pageHost}/recipe-design-app/`
export const WECHAT_SOCIAL_ACCOUNT_TYPE = 'wechat'
export const XIAOMI_PRIVACY_POLICY_URL = `${settings.pageHost}/b8eq2t5kruo`

export const IGNORE_BUILD = 'IGNORE_BUILD'
export const IGNORE_BUILD_TIME = 'IGNORE_BUILD_TIME'
