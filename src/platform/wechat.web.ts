/*
 * Hands each registration to the record, the payment one first.
 */
import { record } from './phoneRecord.web'

export function registerWeChat(appId: string, universalLink: string) {
  record('pay.registerApp', appId, universalLink)
  record('wechat.registerApp', appId, universalLink)
}
