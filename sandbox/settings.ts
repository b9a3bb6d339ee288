/** The settings of the development and test builds: every address leads to the sandbox. The ports lie below those that a system lends to passing connections. */
export const ports = { business: 24101, auth: 24102, storage: 24103, ai: 24104, app: 24100 }

/** The servers, each on a port of its own. */
export type Origin = Exclude<keyof typeof ports, 'app'>
export const origins = Object.keys(ports).filter((name): name is Origin => name !== 'app')

/** The only address that the sandbox listens on. */
export const loopback = '127.0.0.1'

export const originOf = (port: number) => `http://localhost:${port}`
const business = originOf(ports.business)
const auth = originOf(ports.auth)

export const salt = 'sandbox-salt1'
export const convertibleCombination = '5c1d7e90a4b24f6c8e3a19d0b7f2c645'
export const oauthClient = 'merchant-app:sandbox-client-key'

export const sandboxSettings: Record<string, string> = {
  EXPO_PUBLIC_BUSINESS_URL_DEV: business,
  EXPO_PUBLIC_BUSINESS_URL_PRE: business,
  EXPO_PUBLIC_BUSINESS_URL_PROD: business,
  EXPO_PUBLIC_AUTH_URL_DEV: auth,
  EXPO_PUBLIC_AUTH_URL_PRE: auth,
  EXPO_PUBLIC_AUTH_URL_PROD: auth,
  EXPO_PUBLIC_AI_URL: originOf(ports.ai),
  EXPO_PUBLIC_OAUTH_CLIENT: oauthClient,
  EXPO_PUBLIC_SIGNATURE_SALT: salt,
  EXPO_PUBLIC_SMS_SECRET: '0123456789abcdef0123456789abcdef',
  EXPO_PUBLIC_STORAGE_UPLOAD_URL: `${originOf(ports.storage)}/upload`,
  EXPO_PUBLIC_WECHAT_APP_ID: 'wx0123456789abcdef',
  EXPO_PUBLIC_MALL_MINI_PROGRAM_ID: 'gh_0123456789ab',
  EXPO_PUBLIC_PAGE_HOST: `${originOf(ports.storage)}/pages`,
  EXPO_PUBLIC_CONVERT_COMBINATION_CODE: convertibleCombination,
  EXPO_PUBLIC_TALKINGDATA_KEY: '0123456789ABCDEF0123456789ABCDEF',
  EXPO_PUBLIC_CRASH_REPORT_DSN: `http://0123456789abcdef0123456789abcdef@localhost:${ports.business}/1`,
  EXPO_PUBLIC_APP_STORE_URL: 'https://apps.apple.com/app/id0000000000',
  EXPO_PUBLIC_GOOGLE_PLAY_PACKAGE: 'com.zerapan.merchant.play',
  EXPO_PUBLIC_GOOGLE_PLAY_URL: 'market://details?id=com.zerapan.merchant.play',
  EXPO_PUBLIC_GOOGLE_PLAY_WEB_URL: 'https://play.google.com/store/apps/details?id=com.zerapan.merchant.play',
  EXPO_PUBLIC_BROWSER_PUSH_URL: `${business}/control/pushes`,
  EXPO_PUBLIC_BROWSER_PAYMENT_URL: `${business}/payment-provider/public`,
  EXPO_PUBLIC_TEST_HANDLE: '1',
}
