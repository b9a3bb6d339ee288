import { EndedError, Failure } from '@/core/Failure'
import { translate } from '@/i18n/translate'
import { registerUserByApp, type Registration } from '@/services/accounts'
import { currentSession, signOut, startSession } from '@/services/http/session'
import { hasToken } from '@/services/http/tokens'
import {
  type Credentials,
  type OAuthTokenAnswer,
  passwordLogin,
  requireTokens,
  type SmsCredentials,
  smsLogin as requestSmsLogin,
  wechatLogin,
} from '@/services/oauth'

/** The answer's tokens are held from now on; who the user is and what they may do comes with the choice of a space. */
async function signInBy(request: Promise<OAuthTokenAnswer>, fallback = translate('登录失败!')): Promise<OAuthTokenAnswer> {
  const session = currentSession()
  const answer = requireTokens(await request, fallback)
  // Another sign-in was faster. The end of an old one changes nothing.
  if (session !== currentSession() && hasToken()) throw new EndedError()
  signOut()
  startSession(answer)
  return answer
}

export const login = (credentials: Credentials) => signInBy(passwordLogin(credentials))

export const smsLogin = (credentials: SmsCredentials) => signInBy(requestSmsLogin(credentials))

export async function loginByWechatSocialAccountKey(socialAccountKey: string) {
  if (!socialAccountKey) throw new Failure(translate('登录失败!'))
  return signInBy(wechatLogin(socialAccountKey))
}

/** Creates an account and signs in with it. */
export const register = (registration: Registration) => signInBy(registerUserByApp(registration), translate('注册失败'))
