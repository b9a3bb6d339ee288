/*
 * Sends and checks the codes that prove a phone number, with a picture captcha in front of one of
 * the ways to get one. A captcha is stored in the world under its id; its picture is drawn from
 * the stored angle when asked for, and the answer is compared with the same angle.
 */
import { randomInt } from 'node:crypto'
import sharp from 'sharp'

import { type Family, Refusal, Reply } from '../answers'
import { drawCaptcha } from '../captchaPictures'
import { originOf, ports, sandboxSettings } from '../settings'
import { checkCode, sendCode } from '../verification'

/**
 * An angle of 100 accepts answers from 90 to 110. Angles are drawn from 45 to 315, so the accepted
 * range never crosses 0 or 360 and a plain difference is enough.
 */
const tolerance = 10
/**
 * Shared by the address given out and the route that serves the picture, which cuts it off to get
 * the id.
 */
const captchaPath = '/captcha/'

/** The captcha refuses by error answers, everything else by flat ones. */
const refuse = (code: number, message: string) => {
  throw new Refusal(code, message, 400)
}

export const codes: Family = {
  'GET /util2/public/captcha/get': ({ world, query: { mobile = '', checkUser } }) => {
    if (checkUser && !world.accounts.some((account) => account.mobile === mobile)) refuse(4029, '该手机号未绑定账号')
    const captchaId = world.newId()
    const expires = Date.now() + 300_000
    world.captchas.set(captchaId, { angle: randomInt(45, 316), mobile, expires, failures: 0 })
    return { picUrl: `${originOf(ports.storage)}${captchaPath}${captchaId}`, captchaId, expireTime: expires }
  },
  'POST /util2/public/captcha/sendVerifyCode': ({ world, body: { mobile, captchaId, rotateAngle } }) => {
    const captcha = world.captchas.get(captchaId)
    // After five wrong answers the captcha is spent, and even the right angle is refused.
    if (!captcha || captcha.mobile !== mobile || captcha.expires < Date.now() || captcha.failures >= 5) {
      // The return lets TypeScript know that captcha is set below; a bare call to refuse would not
      // narrow it, as its type is not written out.
      return refuse(4022, '图片验证已失效，请重新获取')
    }
    if (Math.abs(rotateAngle - captcha.angle) > tolerance) {
      captcha.failures++
      refuse(4023, '图片验证错误，请重试')
    }
    // Removed only after a right answer, so one captcha yields one code, while a wrong answer
    // leaves it for another try.
    world.captchas.delete(captchaId)
    return sendCode(world, mobile)
  },
  'POST /util2/public/sendVerifyCode': ({ world, body: { mobile, secret } }) => {
    if (secret !== sandboxSettings.EXPO_PUBLIC_SMS_SECRET) throw new Refusal(403, '没有操作权限')
    const last = world.codes.findLast((sent) => sent.mobile === mobile)
    // Seconds left of the minute between two codes, rounded up: 12.5 s after the last one, 47.5 s
    // remain and the message says 48.
    const wait = last ? Math.ceil((last.sentAt + 60_000 - Date.now()) / 1000) : 0
    if (wait > 0) throw new Refusal(4005, `请等待 ${wait} 秒后重试`)
    return sendCode(world, mobile)
  },
  'POST /util2/public/compareVerifyCode': ({ world, body: { messageId, userVerifyCode } }) => {
    // The request has no phone number, so it is taken from the sent code with that messageId.
    checkCode(world, { messageId, smsCode: userVerifyCode, mobile: world.codes.find((sent) => sent.messageId === messageId)?.mobile })
    return { messageId }
  },
}

/** On the storage host. */
export const captchaPictures: Family = {
  [`GET ${captchaPath}*`]: async ({ world, path }) => {
    const captcha = world.captchas.get(path.slice(captchaPath.length))
    if (!captcha) return new Reply(404)
    const picture = await sharp(Buffer.from(drawCaptcha(captcha.angle)))
      .png()
      .toBuffer()
    return new Reply(200, picture, { 'Content-Type': 'image/png', 'Cache-Control': 'no-store' })
  },
}
