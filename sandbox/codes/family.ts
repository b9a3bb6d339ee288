/*
 * Proves that somebody holds a phone: it hands out picture captchas, sends SMS codes and compares
 * them. A captcha is stored under its id, drawn by the storage route, and used up once the right
 * angle earns an SMS. Codes and captchas live in the world's records, whose starting values stand
 * in the family below.
 */
import { randomInt } from 'node:crypto'

import sharp from 'sharp'

import type { compareVerifyCode, getRobotCheckImg, sendImgVerifyCode, sendVerifyCode } from '@/services/codes'

import { answers, flat, Refusal, Reply, type RequestOf, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { originOf, ports, sandboxSettings } from '../settings'
import { drawCaptcha } from './captchaPictures'
import { type Captcha, checkCode, sendCode, type SentCode } from './verification'

/**
 * Merges these fields into the shared `Records` type; `records` in the family must give each
 * required one its first value.
 */
declare module '../frame/world' {
  interface Records {
    codes: SentCode[]
    /** Told of each SMS code. */
    onCode?: (sent: SentCode) => void
    /** Seconds that an SMS code serves. */
    codeLifetime: number
    captchas: Map<string, Captcha>
  }
}

/**
 * Degrees allowed either way, ends included: for an angle of 100, 90 to 110 pass. Angles run from
 * 45 to 315, so the plain difference needs no wrap at 360.
 */
const tolerance = 10

/** The captcha refuses by error answers, everything else by flat ones. */
const refuse = (code: number, message: string) => {
  throw new Refusal(code, message, 400)
}

const sending = flat({
  'GET /util2/public/captcha/get': answers<typeof getRobotCheckImg>(({ world, query: { mobile = '', checkUser } }) => {
    if (checkUser && !world.accounts.some((account) => account.mobile === mobile)) refuse(4029, '该手机号未绑定账号')
    const captchaId = world.newId()
    const expires = world.now() + 300_000
    // The upper bound of `randomInt` is exclusive, so 315 is the largest angle.
    world.captchas.set(captchaId, { angle: randomInt(45, 316), mobile, expires, failures: 0 })
    return { picUrl: `${originOf(ports.storage)}/captcha/${captchaId}`, captchaId, expireTime: expires }
  }),
  'POST /util2/public/captcha/sendVerifyCode': answers<typeof sendImgVerifyCode>(({ world, body: { mobile, captchaId, rotateAngle } }) => {
    const captcha = world.captchas.get(captchaId)
    if (!captcha || captcha.mobile !== mobile || captcha.expires < world.now() || captcha.failures >= 5) {
      // The `return` lets TypeScript know that `captcha` exists from here on.
      return refuse(4022, '图片验证已失效，请重新获取')
    }
    if (Math.abs(rotateAngle - captcha.angle) > tolerance) {
      // Counted before the refusal is thrown. The fifth wrong angle still answers 4023; from the
      // sixth try on it is 4022, even with the right angle.
      captcha.failures++
      refuse(4023, '图片验证错误，请重试')
    }
    // One solved picture pays for one SMS.
    world.captchas.delete(captchaId)
    return sendCode(world, mobile)
  }),
  'POST /util2/public/sendVerifyCode': answers<typeof sendVerifyCode, RequestOf<typeof sendVerifyCode> & { secret: string }>(
    ({ world, body: { mobile, secret } }) => {
      if (secret !== sandboxSettings.EXPO_PUBLIC_SMS_SECRET) throw new Refusal(403, '没有操作权限')
      const last = world.codes.findLast((sent) => sent.mobile === mobile)
      // Rounded up to whole seconds: a code sent 45.2 seconds ago leaves 14.8, shown as 15. Codes
      // sent by way of a captcha count too, as they share the list.
      const wait = last ? Math.ceil((last.sentAt + 60_000 - world.now()) / 1000) : 0
      if (wait > 0) throw new Refusal(4005, `请等待 ${wait} 秒后重试`)
      return sendCode(world, mobile)
    },
  ),
  'POST /util2/public/compareVerifyCode': answers<typeof compareVerifyCode>(({ world, body: { messageId, userVerifyCode } }) => {
    // The request names no phone, so the number comes from the sent code. An unknown `messageId`
    // gives undefined and is refused as a wrong code.
    checkCode(world, { messageId, smsCode: userVerifyCode, mobile: world.codes.find((sent) => sent.messageId === messageId)?.mobile })
    return { messageId }
  }),
})

export const codes: Family = {
  records: { codes: () => [], codeLifetime: () => 300, captchas: () => new Map() },
  business: sending,
  storage: {
    'GET /captcha/*': serves(async ({ world, wildcards: [id = ''] }) => {
      const captcha = world.captchas.get(id)
      if (!captcha) return new Reply(404)
      const picture = await sharp(Buffer.from(drawCaptcha(captcha.angle)))
        .png()
        .toBuffer()
      return new Reply(200, picture, { 'Content-Type': 'image/png', 'Cache-Control': 'no-store' })
    }),
  },
  english: {
    验证码错误: 'Wrong code',
    '验证码已过期，请重新获取': 'The code has expired, please get a new one',
    '请等待 {} 秒后重试': 'Wait {} seconds, then try again',
    '图片验证错误，请重试': 'Wrong angle, please try again',
    '图片验证已失效，请重新获取': 'This picture is no longer valid, please get a new code',
    该手机号未绑定账号: 'No account is linked to this phone number',
  },
}
