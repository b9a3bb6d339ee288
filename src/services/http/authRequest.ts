import { ENV, getBaseUrl, ServiceOrigin } from '@/core/environment'
import { reportError, RequestError } from '@/core/errors'
import { EndedError } from '@/core/Failure'
import { settings } from '@/core/settings'
import { getRequestCurrentLanguage } from '@/i18n/languageChoice'
import { translate } from '@/i18n/translate'

import { RequestFailure, Unanswered } from './failures'
import { currentSession, endSignIn } from './session'
import { signatureHeaders } from './sign'
import {
  type Answer,
  describeRequest,
  isRecord,
  platformData,
  type Request,
  requestOf,
  type RequestOptions,
  send,
  statusText,
  Undelivered,
} from './transport'

/** The HTTP Basic value of this app's OAuth client. */
export const BASIC_TOKEN = `Basic ${btoa(settings.oauthClient)}`

export type AuthOptions = RequestOptions & {
  /** The call itself signs a user in: a 401 refuses what was typed and ends nobody's sign-in. */
  signsIn?: boolean
}

/** Holds the answer, which may say more than its status: see `createVsYunError`. */
class AuthFailure extends RequestFailure {
  constructor(
    text: string,
    readonly response: Pick<Answer, 'status' | 'data'>,
  ) {
    super(text, {}, response.status)
  }
}

/** Calls the OAuth host and gives the answer's body. Only a call that signs in outlives the session in which it was sent. */
export async function authRequest<T>(target: string | (Request & AuthOptions), options?: AuthOptions): Promise<T> {
  const request = requestOf(target, options) as Request & AuthOptions
  const session = currentSession()
  const isOver = () => !request.signsIn && session !== currentSession()
  const answer = await send(getBaseUrl(ServiceOrigin.Common, ENV, 'auth'), request, {
    ...request.headers,
    ...(request.sign && signatureHeaders()),
    Authorization: BASIC_TOKEN,
    'Accept-Language': getRequestCurrentLanguage(),
  })
    .then((received) => (received.status < 300 ? { ...received, data: platformData(received, request) } : received))
    .catch((failure: unknown) => {
      if (isOver()) throw new EndedError()
      throw failure instanceof Undelivered ? report(request, undelivered(failure)) : failure
    })

  if (isOver()) throw new EndedError()
  if (answer.status < 300) return answer.data as T
  if (answer.status === 401 && !request.signsIn) endSignIn()
  const { status, data } = answer
  const text = statusText(status) || translate('服务器发生错误')
  throw report(request, new AuthFailure(text, { status, data }), data)
}

const undelivered = ({ reason }: Undelivered) => new Unanswered(translate(reason === 'timeout' ? '请求超时' : '当前网络不可用'), reason)

function report(request: Request, failure: RequestFailure, body?: unknown): RequestFailure {
  const code = isRecord(body) ? (body.vsCode ?? body.code) : undefined
  const facts = describeRequest(request, failure.status, code, failure.msg)
  reportError(new RequestError(translate('auth响应错误: {{slot0}}', { slot0: facts })))
  return failure
}
