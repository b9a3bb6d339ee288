/**
 * Reads the build's settings from the environment once, while the module loads, into one plain
 * object. An unset variable becomes an empty string, so readers get a string in every case and
 * nothing fails here: `pictureUrl.ts`, for one, calls `startsWith` on `businessUrl.PROD`, which
 * would throw on undefined. Each variable is written out in full because Expo puts "EXPO_PUBLIC_"
 * values into a bundle only where they are named literally; a computed name would not be replaced.
 */
const text = (value: string | undefined) => value ?? ''

/** Everything that the app's owner sets for a build; `.env.example` tells what each value is. */
export const settings = {
  businessUrl: {
    DEV: text(process.env.EXPO_PUBLIC_BUSINESS_URL_DEV),
    PRE: text(process.env.EXPO_PUBLIC_BUSINESS_URL_PRE),
    PROD: text(process.env.EXPO_PUBLIC_BUSINESS_URL_PROD),
  },
  authUrl: {
    DEV: text(process.env.EXPO_PUBLIC_AUTH_URL_DEV),
    PRE: text(process.env.EXPO_PUBLIC_AUTH_URL_PRE),
    PROD: text(process.env.EXPO_PUBLIC_AUTH_URL_PROD),
  },
  aiUrl: text(process.env.EXPO_PUBLIC_AI_URL),
  oauthClient: text(process.env.EXPO_PUBLIC_OAUTH_CLIENT),
  signatureSalt: text(process.env.EXPO_PUBLIC_SIGNATURE_SALT),
  smsSecret: text(process.env.EXPO_PUBLIC_SMS_SECRET),
  storageUploadUrl: text(process.env.EXPO_PUBLIC_STORAGE_UPLOAD_URL),
  wechatAppId: text(process.env.EXPO_PUBLIC_WECHAT_APP_ID),
  mallMiniProgramId: text(process.env.EXPO_PUBLIC_MALL_MINI_PROGRAM_ID),
  pageHost: text(process.env.EXPO_PUBLIC_PAGE_HOST),
  convertCombinationCode: text(process.env.EXPO_PUBLIC_CONVERT_COMBINATION_CODE),
  talkingDataKey: text(process.env.EXPO_PUBLIC_TALKINGDATA_KEY),
  crashReportDsn: text(process.env.EXPO_PUBLIC_CRASH_REPORT_DSN),
  appStoreUrl: text(process.env.EXPO_PUBLIC_APP_STORE_URL),
  googlePlayPackage: text(process.env.EXPO_PUBLIC_GOOGLE_PLAY_PACKAGE),
  googlePlayUrl: text(process.env.EXPO_PUBLIC_GOOGLE_PLAY_URL),
  googlePlayWebUrl: text(process.env.EXPO_PUBLIC_GOOGLE_PLAY_WEB_URL),
}
