import type { SharedWebpage, WeChatIdentity } from '../contracts'
import { nativeModule } from './nativeModule'

type PayKit = { registerApp(appId: string, universalLink: string): Promise<boolean> }
type WeChatKit = PayKit & {
  isInstalled(): Promise<boolean>
  launchMiniProgram(program: { userName: string }): Promise<unknown>
  shareWebpage(page: SharedWebpage): Promise<unknown>
  sendAuthRequest(scope: string, state: string): Promise<WeChatIdentity>
}

const openKit = nativeModule<WeChatKit>('WeChat')
const payKit = nativeModule<PayKit>('PayKit')

/** Makes the app known to the payment kit and then to the WeChat kit; either may be absent. */
export function registerWeChat(appId: string, universalLink: string) {
  payKit?.registerApp(appId, universalLink)?.catch(() => {})
  openKit?.registerApp(appId, universalLink)?.catch(() => {})
}

export const wechat = {
  isInstalled: async (): Promise<boolean> => (await openKit?.isInstalled()) ?? false,
  launchMiniProgram: async (id: string): Promise<void> => void (await openKit!.launchMiniProgram({ userName: id })),
  shareWebpage: async (page: SharedWebpage): Promise<void> => void (await openKit!.shareWebpage(page)),
  /** Hands over to WeChat, whose user may agree, refuse, or come back without an answer: then this never settles. */
  identify: (state: string): Promise<WeChatIdentity> => openKit!.sendAuthRequest('snsapi_userinfo', state),
}
