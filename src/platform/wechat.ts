import { nativeModule } from './nativeModule'

type WeChatKit = { registerApp(appId: string, universalLink: string): Promise<boolean> }

const openKit = nativeModule<WeChatKit>('WeChat')
const payKit = nativeModule<WeChatKit>('PayKit')

/** Makes the app known to the payment kit and then to the WeChat kit; either may be absent. */
export function registerWeChat(appId: string, universalLink: string) {
  payKit?.registerApp(appId, universalLink)?.catch(() => {})
  openKit?.registerApp(appId, universalLink)?.catch(() => {})
}
