/*
 * Calls the OAuth host through `authRequest` and gives its failures one shape. An answer can
 * report failure in its own `vsCode` although the request went through, so `vsYunRequest` inspects
 * the body before returning it. Both a bad body and a thrown failure pass through
 * `createVsYunError`, which reads the status fields with `getVsYunPayload`.
 */
import { EndedError } from '@/core/Failure'
import { translate } from '@/i18n/translate'

import type { VsYunPayload } from '../oauth'
import { type AuthOptions, authRequest } from './authRequest'
import { RequestFailure } from './failures'
import { isRecord } from './transport'

/** A failure of the OAuth host, with the status fields that its answer carried. */
export class VsYunError extends RequestFailure {
  override name = 'VsYunError'
}

const fields = ['vsCode', 'vsMsg', 'vsService'] as const

const answerBody = (value: unknown): unknown => (isRecord(value) && isRecord(value.response) ? value.response.data : undefined)
const dataIn = (value: unknown): unknown => (isRecord(value) ? value.data : undefined)

/** The status fields found on an answer or on a failure. */
export function getVsYunPayload(value: unknown): VsYunPayload | undefined {
  // Searches from the outside in: the value, its `data`, the response body, then that body's
  // `data`. The first record with a defined field wins, so `{ data: { vsCode: 5 } }` gives `{
  // vsCode: 5 }`.
  const body = answerBody(value)
  const holder = [value, dataIn(value), body, dataIn(body)].find(
    (candidate) => isRecord(candidate) && fields.some((field) => candidate[field] !== undefined),
  ) as Record<string, unknown> | undefined
  return holder && Object.fromEntries(fields.filter((field) => field in holder).map((field) => [field, holder[field]]))
}

export function createVsYunError(value: unknown): VsYunError {
  const { vsCode, vsMsg, vsService } = getVsYunPayload(value) ?? {}
  const body = answerBody(value)
  const inner = dataIn(body)
  const texts = [
    vsMsg,
    ...[body, inner].flatMap((part) => (isRecord(part) ? [part.message, part.msg] : [])),
    isRecord(value) && value.message,
  ]
  // The first non-empty text wins, with the host's `vsMsg` ahead of the failure's own message.
  const text =
    texts.find((candidate): candidate is string => typeof candidate === 'string' && candidate !== '') ?? translate('服务器发生错误')
  const status = isRecord(value) && isRecord(value.response) ? value.response.status : undefined
  return new VsYunError(
    text === 'Network Error' ? translate('当前网络不可用') : text.includes('timeout') ? translate('请求超时') : text,
    { ...(vsCode !== undefined && { vsCode }), ...(vsMsg && { vsMsg }), ...(vsService && { vsService }) },
    typeof status === 'number' ? status : undefined,
  )
}

/** An OAuth call that fails when the answer's own status says so. */
export async function vsYunRequest<T>(url: string, options?: AuthOptions): Promise<T> {
  try {
    const body = await authRequest<T>(url, options)
    // A zero `vsCode` is falsy and passes as success.
    if (getVsYunPayload(body)?.vsCode) throw createVsYunError(body)
    return body
  } catch (failure) {
    // The error thrown above lands here too and must not be wrapped twice; `EndedError` stays
    // recognisable as a cancelled call.
    throw failure instanceof VsYunError || failure instanceof EndedError ? failure : createVsYunError(failure)
  }
}
