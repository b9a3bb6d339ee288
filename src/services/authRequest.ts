/*
 * Sends calls to the OAuth host under the app's own client credentials, not a user's token, and
 * returns the bare body. Failures become either `EndedError`, when the call no longer matters, or
 * a reported `RequestFailure` whose text can be shown to the user. The sign-in seen at the start
 * decides whether a 401 may still lead to the login page.
 */
import { reportError, RequestError } from '@/core/errors'
import { ENV, getBaseUrl, ServiceOrigin } from '@/core/environment'
import { settings } from '@/core/settings'
import { currentSignIn, EndedError } from '@/core/signIn'
import { getRequestCurrentLanguage } from '@/i18n/languageChoice'
import { translate } from '@/i18n/translate'

import { RequestFailure } from './failures'
import { goLogin } from './goLogin'
import { signatureHeaders } from './sign'
import {
  answerOf,
  describeRequest,
  faultOf,
  isRecord,
  type Request,
  requestOf,
  type RequestOptions,
  send,
  statusText,
  transportOf,
} from './transport'

/** The HTTP Basic value of this app's OAuth client. */
export const BASIC_TOKEN = `Basic ${btoa(settings.oauthClient)}`

export type AuthOptions = RequestOptions & {
  /** The call itself signs a user in: a 401 refuses what was typed and ends nobody's sign-in. */
  signsIn?: boolean
}

/** Calls the OAuth host and gives the answer's body. */
export async function authRequest<T>(target: string | (Request & AuthOptions), options?: AuthOptions): Promise<T> {
  const request = requestOf(target, options) as Request & AuthOptions
  // Taken before the request goes out, so that a late 401 can be matched with the sign-in it
  // belongs to.
  const signIn = currentSignIn()
  try {
    const answer = await send({
      ...transportOf(request),
      baseURL: getBaseUrl(ServiceOrigin.Common, ENV, 'auth'),
      headers: {
        ...request.headers,
        ...(request.sign && signatureHeaders()),
        Authorization: BASIC_TOKEN,
        'Accept-Language': getRequestCurrentLanguage(),
      },
    })
    return answer.data
  } catch (failure) {
    if (faultOf(failure) === 'aborted') throw new EndedError()
    const answer = answerOf(failure)
    // If the sign-in changed while the call ran, the 401 concerns the old one and must not throw
    // out the new. Otherwise `goLogin` runs and the failure is still reported and thrown below.
    if (answer?.status === 401 && !request.signsIn) {
      if (signIn !== currentSignIn()) throw new EndedError()
      goLogin()
    }
    const text = failureText(failure)
    const body = isRecord(answer?.data) ? answer.data : {}
    reportError(
      new RequestError(
        translate('auth响应错误: {{slot0}}', { slot0: describeRequest(request, answer?.status, body.vsCode ?? body.code, text) }),
      ),
    )
    // Without an answer, as on a timeout, the details are empty and the status is undefined.
    throw new RequestFailure(text, answer ? { response: { status: answer.status, data: answer.data } } : {}, answer?.status)
  }
}

/**
 * An empty status text falls back to the failure's own message, and a message containing "timeout"
 * is replaced by the translated one.
 */
function failureText(failure: unknown): string {
  const fault = faultOf(failure)
  if (fault === 'timeout') return translate('请求超时')
  if (fault === 'network') return translate('当前网络不可用')
  const text = statusText(answerOf(failure)?.status) || (failure as Error).message
  return text.includes('timeout') ? translate('请求超时') : text
}
