/*
 * Sends calls to the business host, adding platform headers and, for private paths, the user's
 * token. `businessRequest` returns the whole envelope without judging its `code`; `vsRequest`
 * builds on it and accepts only 0. What fails on the way goes through `explain`, which picks the
 * text, may show a tip or open the login, and chooses what is thrown. The sign-in is compared
 * around the awaits, so one user's call doesn't carry on under another.
 */
import { APP_CODE } from '@/core/constants'
import { reportError, RequestError } from '@/core/errors'
import { ENV, getBaseUrl, ServiceOrigin } from '@/core/environment'
import { tip } from '@/core/popup'
import { currentSignIn, EndedError, type SignIn } from '@/core/signIn'
import { getState } from '@/core/state'
import { Storage } from '@/core/storage'
import { getRequestCurrentLanguage } from '@/i18n/languageChoice'
import { translate } from '@/i18n/translate'
import { getTimeZone } from '@/platform/locale'

import { RequestFailure } from './failures'
import { goLogin } from './goLogin'
import { signatureHeaders } from './sign'
import { getAccessToken, TokenFailure } from './tokens'
import {
  answerOf,
  describeRequest,
  faultOf,
  isPlatformAddress,
  isRecord,
  pathOf,
  type Request,
  requestOf,
  type RequestOptions,
  send,
  statusText,
  transportOf,
} from './transport'

/** What every endpoint of the business host answers; `code` 0 means success. */
export type ApiEnvelope<T = unknown> = { code: number; msg?: string; data: T; headers: Record<string, string> }

export type PageEnvelope<T> = { content: T[]; totalElements: number; totalPages: number; last: boolean }

/** Calls the business host, with a valid token where the path is not public. */
export async function businessRequest<T>(target: string | Request, options?: RequestOptions): Promise<ApiEnvelope<T>> {
  const request = requestOf(target, options)
  const ours = isPlatformAddress(request.url)
  // "/public" counts anywhere in the path: "/catering/public/getQiniuHost" goes without a token,
  // "/catering/iot/device/query" needs one. Addresses outside the platform are not private and get
  // neither token nor platform headers.
  const isPrivate = ours && !pathOf(request.url).includes('/public')
  const signIn = currentSignIn()
  try {
    // Later spreads win, so the values set here replace a caller's headers of the same name. On
    // public paths the caller's own `Authorization` is kept, or sent empty.
    const headers = {
      ...request.headers,
      ...(request.sign && signatureHeaders()),
      'Accept-Language': getRequestCurrentLanguage(),
      ...(ours && (await platformHeaders())),
      ...(ours && { Authorization: isPrivate ? `Bearer ${await getAccessToken()}` : (request.headers?.Authorization ?? '') }),
    }
    // Getting the headers and token takes time in which the user may change; this stops the
    // request before it is sent.
    if (isPrivate && signIn !== currentSignIn()) throw new EndedError()
    const answer = await send({ ...transportOf(request), baseURL: getBaseUrl(ServiceOrigin.Common, ENV, 'business'), headers })
    // Checked again because the answer may arrive after a sign-out and must not reach the next
    // user's screens.
    if (isPrivate && signIn !== currentSignIn()) throw new EndedError()
    // A status such as 204 is thrown as a plain object, which `explain` hands on without a tip or
    // report.
    if (answer.status !== 200) throw { status: answer.status, headers: { ...answer.headers }, data: answer.data }
    // The answer's headers replace any `headers` field of the body. A body that is no record, such
    // as a text, is returned as it is, despite the type.
    return isRecord(answer.data) ? ({ ...answer.data, headers: { ...answer.headers } } as ApiEnvelope<T>) : answer.data
  } catch (failure) {
    throw explain(failure, request, signIn, ours)
  }
}

/**
 * The phone model is percent-encoded because header values can't hold every character: "Mi 10"
 * becomes "Mi%2010". Without a location the position is just ",".
 */
async function platformHeaders() {
  const { phoneModel = '', latitude = '', longitude = '', ip = '' } = getState().app ?? {}
  return {
    'Vs-App': APP_CODE,
    'Vs-Unitscheme': (await unitSystem()) === '英制' ? '2' : '1',
    'Vs-Phonemodel': encodeURIComponent(phoneModel),
    'Vs-Position': `${latitude},${longitude}`,
    'Vs-Real-Ip': ip,
    'Vs-Client-Timezone': getTimeZone() || 'Asia/Shanghai',
  }
}

/**
 * A failed read counts as metric, so storage trouble doesn't fail the request.
 */
const unitSystem = () => Storage.get('单位制度', '公制').catch(() => '公制')

/** Turns whatever went wrong into a failure that holds the text for the user, and does what must follow. */
function explain(failure: unknown, request: Request, signIn: SignIn, ours: boolean): unknown {
  const fault = faultOf(failure)
  if (fault === 'aborted') return new EndedError()
  if (isRecord(failure) && !(failure instanceof Error)) return failure
  const answer = answerOf(failure)
  const body = isRecord(answer?.data) ? answer.data : {}
  // A token failure counts as expired only by its kind, whatever its status; for other failures a
  // 401 decides.
  const expired = failure instanceof TokenFailure ? failure.kind === 'Error' : answer?.status === 401

  let msg: string
  if (fault === 'network') {
    msg = translate('当前网络不可用')
    tip(msg)
  } else if (expired && ours) {
    // Calls that fail together sign out once.
    if (signIn === currentSignIn()) goLogin()
    else if (answer) return new EndedError()
    // Also reached when the sign-in has changed and there was no answer; then the login isn't
    // opened again.
    msg = translate('登录信息已过期')
  } else if (answer?.status === 404) {
    msg = translate('服务器找不到请求路径')
    tip(msg)
  } else {
    msg = fault === 'timeout' ? translate('请求超时!') : ownText(failure, body, answer?.status)
  }
  reportError(new RequestError(describeRequest(request, answer?.status, body.code, msg)))
  // A `TokenFailure` keeps its identity, so `msg` reaches only the report; other failures carry
  // the text and the server's body.
  return failure instanceof TokenFailure ? failure : new RequestFailure(msg, body, answer?.status)
}

/**
 * Takes the first non-empty text, the last candidate being the general fallback, and cuts it after
 * its first colon: "E1:Sold out" gives "Sold out". Without a colon `indexOf` gives -1, so the cut
 * starts at 0 and keeps everything; if nothing follows the colon, the whole text is used.
 */
function ownText(failure: unknown, body: Record<string, unknown>, status: number | undefined): string {
  const texts = [body.message, body.msg, statusText(status), (failure as Error).message, translate('服务器发生错误')]
  const text = texts.find((candidate): candidate is string => typeof candidate === 'string' && candidate !== '')!
  const own = text.slice(text.indexOf(':') + 1)
  return own.includes('timeout') ? translate('请求超时!') : own || text
}

/** A business call that gives the answer's `data`, and fails with the server's text on any other `code` than 0. */
export async function vsRequest<T>(url: string, options?: RequestOptions): Promise<T> {
  // A refusal can come with HTTP 200, so the `code` is tested here; it throws a plain `Error`,
  // without the report that `explain` makes.
  const { code, msg, data } = await businessRequest<T>(url, options)
  if (code !== 0) throw new Error(msg)
  return data
}
