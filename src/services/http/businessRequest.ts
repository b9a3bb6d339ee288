/*
 * Sends requests to the business host and gives back the envelope of a 200 answer, even when its
 * `code` is not 0. The headers are put together first; then the request goes out, through
 * `sendAsUser` when it needs a token. An answer passes the session check before its status is
 * judged, so a late one can't act on a newer sign-in. Failures to deliver, token failures and
 * refused statuses are reported before they are thrown. `isNetworkLost` is shared by all calls, so
 * several that fail together raise one tip.
 */
import { APP_CODE } from '@/core/constants'
import { ENV, getBaseUrl, ServiceOrigin } from '@/core/environment'
import { reportError, RequestError } from '@/core/errors'
import { tip } from '@/core/popup'
import { getState } from '@/core/state'
import { Storage } from '@/core/storage'
import type { Translated } from '@/core/translated'
import { getRequestCurrentLanguage } from '@/i18n/languageChoice'
import { translate } from '@/i18n/translate'
import { getTimeZone } from '@/platform/device/locale'

import { dataOf } from './dataOf'
import { RequestFailure, TokenFailure, Unanswered } from './failures'
import { currentSession, endSignIn, stayInSession } from './session'
import { signatureHeaders } from './sign'
import { sendAsUser } from './tokens'
import {
  type Answer,
  describeRequest,
  isPlatformAddress,
  isRecord,
  pathOf,
  platformData,
  type Request,
  requestOf,
  type RequestOptions,
  send,
  statusText,
  Undelivered,
} from './transport'

/** What every endpoint of the business host answers; `code` 0 means success. */
export type ApiEnvelope<T = unknown> = { code: number; msg?: Translated | null; data: T; headers: Record<string, string> }

/** `number` is the index of the page, counted from 0. */
export type PageEnvelope<T> = { content: T[]; totalElements: number; totalPages: number; last: boolean; number: number }

/** Calls the business host, with a valid token where the path is not public. */
export async function businessRequest<T>(target: string | Request, options?: RequestOptions): Promise<ApiEnvelope<T>> {
  const request = requestOf(target, options)
  const ours = isPlatformAddress(request.url)
  // A foreign address gets neither the platform headers nor a token, only what the caller gave,
  // the language and, if asked for, the signature.
  const isPrivate = ours && !pathOf(request.url).includes('/public')
  // Both are taken before the first await, so that they belong to the session in which the call
  // was made.
  const session = currentSession()
  const goOn = stayInSession()

  let answer: Answer
  try {
    const headers = {
      ...request.headers,
      ...(request.sign && signatureHeaders()),
      'Accept-Language': getRequestCurrentLanguage(),
      ...(ours && (await platformHeaders())),
    }
    // Only `Authorization` differs from one sending to another. A public path keeps the value that
    // its caller gave, or sends an empty one.
    const sendWith = (Authorization = '') =>
      send(getBaseUrl(ServiceOrigin.Common, ENV, 'business'), request, { ...headers, ...(ours && { Authorization }) })
    answer = await (isPrivate ? sendAsUser((token) => sendWith(`Bearer ${token}`), goOn) : sendWith(request.headers?.Authorization))
    if (answer.status === 200) answer.data = platformData(answer, request)
  } catch (failure) {
    if (failure instanceof Undelivered) throw report(request, undelivered(failure))
    // Whatever is neither a lost delivery nor a token failure, such as the end of the session,
    // passes on unreported.
    if (!(failure instanceof TokenFailure)) throw failure
    // A token failure of an earlier session must not sign out the user who has come since.
    if (failure.kind === 'Error' && session === currentSession()) endSignIn()
    throw report(request, failure)
  }

  // An answer of any status proves that the network is back, so the next loss is told again.
  isNetworkLost = false
  if (isPrivate) goOn()
  const { status, headers, data } = answer
  // A body that isn't a record counts as an empty one, so looking for its `code` finds nothing
  // instead of failing.
  const body = isRecord(data) ? data : {}
  // Without a code nobody knows how it went.
  if (status === 200 && !request.answers && body.code == null) throw report(request, new Unanswered(ownText(body, status)))
  // A `code` other than 0 is handed back here; `dataOf` turns it into a `Refusal`, and `changing`
  // looks for it to mark screens as old.
  if (status === 200) return (isRecord(data) ? { ...data, headers } : data) as ApiEnvelope<T>
  if (status < 300) throw answer
  if (status === 401 && isPrivate) endSignIn()
  throw report(request, refusal(answer, ours))
}

async function platformHeaders() {
  const { phoneModel = '', latitude = '', longitude = '', ip = '' } = getState().app ?? {}
  // The phone's name is encoded because it may hold characters that a header can't carry.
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
 * A storage that can't be read counts as metric, so it never makes a call fail.
 */
const unitSystem = () => Storage.get('单位制度', '公制').catch(() => '公制')

/** The user has been told that the network is gone, and isn't told again until an answer has come. */
let isNetworkLost = false

/** No answer came: the user reads of a lost network, callers tell of the rest. */
function undelivered({ reason }: Undelivered): RequestFailure {
  // A timeout shows no tip and leaves `isNetworkLost` as it is.
  if (reason === 'timeout') return new Unanswered(translate('请求超时!'))
  const failure = new Unanswered(translate('当前网络不可用'))
  if (!isNetworkLost) tip(failure.msg)
  isNetworkLost = true
  return failure
}

function refusal({ status, data }: Answer, ours: boolean): RequestFailure {
  const body = isRecord(data) ? data : {}
  if (status === 401 && ours) return new RequestFailure(translate('登录信息已过期'), body, status)
  if (status === 404) return tipped(new RequestFailure(translate('服务器找不到请求路径'), body, status))
  return new RequestFailure(ownText(body, status), body, status)
}

function ownText(body: Record<string, unknown>, status: number): string {
  const texts = [body.vsMsg, body.message, body.msg, statusText(status)]
  const text = texts.find((candidate): candidate is string => typeof candidate === 'string' && candidate !== '') ?? ''
  // Drops what stands before the first colon: "E12:库存不足" gives "库存不足". Without a colon `indexOf`
  // gives -1, so the slice starts at 0 and keeps everything; a text that ends at its colon leaves
  // nothing, and the whole text is used.
  const own = text.slice(text.indexOf(':') + 1)
  return own.includes('timeout') ? translate('请求超时!') : own || text || translate('服务器发生错误')
}

function tipped(failure: RequestFailure): RequestFailure {
  tip(failure.msg)
  return failure
}

function report(request: Request, failure: RequestFailure): RequestFailure {
  reportError(new RequestError(describeRequest(request, failure.status, failure.code, failure.msg)))
  return failure
}

/** A business call that gives the answer's `data`, and fails with the server's text on any other `code` than 0. */
export const vsRequest = <T>(url: string, options?: RequestOptions): Promise<T> => businessRequest<T>(url, options).then(dataOf)
