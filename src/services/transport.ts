import axios, { type AxiosError, type AxiosRequestConfig, type AxiosResponse } from 'axios'

import { settings } from '@/core/settings'
import { EndedError } from '@/core/signIn'
import { translate } from '@/i18n/translate'

/** What a service function asks for. */
export type RequestOptions = {
  /** A path on the host, or a full address elsewhere. */
  url?: string
  method?: string
  params?: object
  data?: unknown
  headers?: Record<string, string>
  /** Adds the "x-api-sign" header. */
  sign?: boolean
  timeout?: number
  signal?: AbortSignal
}
export type Request = RequestOptions & { url: string }

export const requestOf = (target: string | Request, options: RequestOptions = {}): Request =>
  typeof target === 'string' ? { ...options, url: target } : target

export const client = axios.create({ timeout: 10000 })

const platformOrigins = new Set(
  [...Object.values(settings.businessUrl), ...Object.values(settings.authUrl)].filter(Boolean).map((url) => new URL(url).origin),
)

/** Whether a request stays with the platform's own hosts: tokens and facts about the user and the phone go nowhere else. */
export function isPlatformAddress(url: string): boolean {
  if (!/^([a-z][a-z\d+.-]*:)?[\\/]{2}/i.test(url)) return true
  try {
    return platformOrigins.has(new URL(url, 'https://elsewhere').origin)
  } catch {
    return false
  }
}

export const pathOf = (url: string) => url.split(/[?#]/)[0]!

export const transportOf = ({ url, method, params, data, timeout, signal }: Request): AxiosRequestConfig => ({
  url,
  method,
  params,
  data,
  signal,
  ...(timeout !== undefined && { timeout }),
})

export const send = (request: AxiosRequestConfig): Promise<AxiosResponse> => client.request(request)

export type Fault = 'aborted' | 'timeout' | 'network' | 'answer' | 'other'

/** Why a request failed, whatever the platform's transport calls it. */
export function faultOf(failure: unknown): Fault {
  if (failure instanceof EndedError || axios.isCancel(failure)) return 'aborted'
  if (!axios.isAxiosError(failure)) return 'other'
  if (failure.response) return 'answer'
  if (failure.code === 'ECONNABORTED' || failure.code === 'ETIMEDOUT' || failure.message.includes('timeout')) return 'timeout'
  return failure.code === 'ERR_NETWORK' || failure.request ? 'network' : 'other'
}

export const answerOf = (failure: unknown): AxiosResponse | undefined => (failure as AxiosError | undefined)?.response

/** The shared texts of error answers; empty for every other status. */
export function statusText(status: number | undefined): string {
  const text = {
    401: '您的身份已过期，请重新登录!',
    403: '用户得到授权，但是访问是被禁止的!',
    404: '请求路径不存在!',
    502: '网关错误!',
    503: '服务不可用!',
    504: '网关超时!',
  }[status ?? 0]
  return text ? translate(text) : ''
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** What a report may say of a request: no body, no headers, no values of the query. */
export function describeRequest(request: Request, status: number | undefined, code: unknown, text: string): string {
  const facts = [(request.method ?? 'GET').toUpperCase(), pathOf(request.url), status, typeof code === 'object' ? undefined : code]
  return `${text}: ${facts.filter((fact) => fact !== undefined).join(' ')}`
}
