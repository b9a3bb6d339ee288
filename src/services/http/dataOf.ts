import type { ApiEnvelope } from './businessRequest'
import { Refusal } from './failures'
import { isRecord } from './transport'

/** The `data` of an envelope, null when it has none. A refusal fails with the server's text, and with its `code` and `data` as fields. */
export function dataOf<T>(answer: ApiEnvelope<T>): T {
  if (answer?.code === 0) return answer.data ?? (null as T)
  throw new Refusal(answer?.msg ?? '', { code: answer?.code, data: answer?.data })
}

/** For who has nothing to tell of a refusal, and goes on with what they have. */
export const dataUnlessRefused = <T>(answer: ApiEnvelope<T>): T | undefined => (answer?.code === 0 ? answer.data : undefined)

export type Opened<T> = T extends ApiEnvelope<infer Data> ? Data : T

/** For the guards, which are handed envelopes as well as what somebody has already taken out of one. */
export const opened = <T>(answer: T) => (isEnvelope(answer) ? dataOf(answer) : answer) as Opened<T>

const isEnvelope = (value: unknown): value is ApiEnvelope => isRecord(value) && 'code' in value && 'headers' in value
