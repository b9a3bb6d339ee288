import { type ApiEnvelope, businessRequest, vsRequest } from './businessRequest'
import { changing, checking } from './changes'
import { dataOf } from './dataOf'
import type { RequestOptions } from './transport'

// The calls of the business host, as every service names them. Each is sent by POST when it has `data`, else by GET.

/** Reads, or notes something that makes nothing old that a screen shows, such as a view that counts. */
export const ask = <T>(url: string, options?: RequestOptions): Promise<ApiEnvelope<T>> => businessRequest<T>(url, options)

/** The same, for the answer's `data` alone. */
export const askData = <T>(url: string, options?: RequestOptions): Promise<T> => vsRequest<T>(url, options)

/** Reads how something stands that is about to be changed. For a press alone: a refusal has all that shows read again. */
export const check = <T>(url: string, options?: RequestOptions): Promise<ApiEnvelope<T>> => checking(() => businessRequest<T>(url, options))

/** Changes what the servers hold, or has a device do something: what was asked for before its answer is old. */
export const change = <T = void>(url: string, options?: RequestOptions): Promise<ApiEnvelope<T>> =>
  changing(() => businessRequest<T>(url, options))

/** The same, for the answer's `data` alone. */
export const changeData = <T = void>(url: string, options?: RequestOptions): Promise<T> => change<T>(url, options).then(dataOf)
