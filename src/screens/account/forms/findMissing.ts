import { isPhone } from './newCredentials'

/** What a sign-in by SMS code still lacks, in the words that ask for it. */
export function findMissing(mobile: string, smsCode: string, messageId: string): string | undefined {
  if (!mobile) return '请输入手机号'
  if (!isPhone(mobile)) return '请输入有效的手机号码'
  if (!smsCode) return '请输入验证码'
  return messageId ? undefined : '请获取验证码'
}
