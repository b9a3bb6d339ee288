import { randomInt } from 'node:crypto'

import { Refusal } from '../frame/answers'
import type { World } from '../frame/world'

/** An SMS as the phone gets it. */
export type SentCode = { messageId: string; mobile: string; code: string; sentAt: number }

/** A picture turned by a secret angle, in degrees against the clock. */
export type Captcha = { angle: number; mobile: string; expires: number; failures: number }

export function sendCode(world: World, mobile: string) {
  const sent = { messageId: world.newId(), mobile, code: String(randomInt(1_000_000)).padStart(6, '0'), sentAt: world.now() }
  world.codes.push(sent)
  world.onCode?.(sent)
  return { messageId: sent.messageId }
}

/** A code proves the phone that it was sent to, for some minutes. */
export function checkCode(world: World, { messageId, smsCode, mobile }: { messageId: string; smsCode: string; mobile?: string }) {
  const sent = world.codes.find((candidate) => candidate.messageId === messageId)
  if (!sent || sent.code !== smsCode || sent.mobile !== mobile) throw new Refusal(4010, '验证码错误')
  if (world.now() > sent.sentAt + world.codeLifetime * 1000) throw new Refusal(4011, '验证码已过期，请重新获取')
}
