/*
 * Plays WeChat in a browser by recording what the app asks of it and showing pages for the mini
 * program and the sign-in.
 */
import { showMiniProgram } from '../browser/miniProgramPage.web'
import { record } from '../browser/phoneRecord.web'
import { showWeChat } from '../browser/wechatPage.web'
import type { SharedWebpage, WeChatIdentity } from '../contracts'

export function registerWeChat(appId: string, universalLink: string) {
  record('pay.registerApp', appId, universalLink)
  record('wechat.registerApp', appId, universalLink)
}

export const wechat = {
  // Reads the same switch as the browser's payment kit, so both agree on whether WeChat is there.
  isInstalled: async (): Promise<boolean> => !globalThis.paymentQuirks?.lacksWechat,
  async launchMiniProgram(id: string): Promise<void> {
    record('wechat.launchMiniProgram', id)
    showMiniProgram()
  },
  shareWebpage: async (page: SharedWebpage): Promise<void> => record('wechat.shareWebpage', page),
  /** Hands over to WeChat, whose user may agree, refuse, or come back without an answer: then this never settles. */
  identify: (state: string) =>
    new Promise<WeChatIdentity>((answer) => {
      record('wechat.identify', state)
      showWeChat({
        // The caller gets its own `state` back, and the time sets codes apart: 'Ann' at 1000 gives
        // 'Ann.1000'.
        agree: (name) => answer({ errCode: 0, code: `${name}.${Date.now()}`, state }),
        refuse: () => answer({ errCode: -4, state }),
      })
    }),
}
