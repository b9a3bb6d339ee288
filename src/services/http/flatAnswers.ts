import { Failure } from '@/core/Failure'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { businessRequest } from './businessRequest'
import { changing } from './changes'
import { isRecord, type RequestOptions } from './transport'

/** What the user and code services answer in place of an envelope: nothing or what was asked for; a refusal carries `vsMsg`. */
export type FlatAnswer<T = object> = Partial<T> & { vsCode?: number; vsMsg?: Translated; msg?: Translated }

const flatRequest = <T>(url: string, options: RequestOptions) =>
  businessRequest(url, { ...options, answers: 'nothing' }) as unknown as Promise<FlatAnswer<T>>

/** Reads, as `ask` does. */
export const askFlat = <T>(url: string, options: RequestOptions) => flatRequest<T>(url, options)
/** Changes, as `change` does. */
export const changeFlat = <T>(url: string, options: RequestOptions) => changing(() => flatRequest<T>(url, options))

/** Whether an answer says nothing; the headers that the HTTP layer adds don't count. */
export const isEmptyAnswer = (answer: unknown): boolean =>
  !answer || (isRecord(answer) && Object.keys(answer).every((field) => field === 'headers'))

/** For the calls whose success is an empty answer: fails with the text of any other. */
export function expectEmpty(answer: unknown) {
  if (isEmptyAnswer(answer)) return
  const { vsMsg, msg } = answer as FlatAnswer
  throw new Failure(vsMsg || msg || translate('操作失败'))
}
