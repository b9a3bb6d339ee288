import { settings } from '@/core/settings'

import { askFlat, changeFlat } from './http/flatAnswers'

/** Names an SMS code that was sent: it is handed back together with the code. */
export type SentCode = { messageId: string }

/** Sends an SMS code to the phone of a signed-in user, without a captcha. */
export const sendVerifyCode = (fields: { mobile: string }) =>
  changeFlat<SentCode>('/util2/public/sendVerifyCode', { data: { secret: settings.smsSecret, appPrefix: 'orderApp', ...fields } })

export const compareVerifyCode = (fields: { messageId: string; userVerifyCode: string }) =>
  askFlat<SentCode>('/util2/public/compareVerifyCode', { data: { appPrefix: 'orderApp', ...fields } })

/** A picture that the user turns upright before a code is sent. */
export type Captcha = { picUrl: string; captchaId: string; expireTime: number }

/** The captcha refuses by failures with one of these as `vsCode`, and its text as `vsMsg`. */
export const CaptchaRefusal = {
  /** Not to be tried again. */
  Closed: 4022,
  WrongAngle: 4023,
  /** With `checkUser`: no user has this phone. */
  UnknownUser: 4029,
} as const

export const getRobotCheckImg = (query: { mobile: string; checkUser?: true }) =>
  askFlat<Captcha>('/util2/public/captcha/get', { params: { appKey: 'catering', accountSystemKey: 'cook', ...query } })

/** Checks the angle, in degrees, by which the picture was turned, and then sends the SMS code. */
export const sendImgVerifyCode = (fields: { mobile: string; rotateAngle: number; captchaId: string }) =>
  changeFlat<SentCode>('/util2/public/captcha/sendVerifyCode', { data: { appPrefix: 'orderApp', ...fields } })
