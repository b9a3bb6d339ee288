import { EndedError } from '@/core/Failure'
import { settings } from '@/core/settings'
import { translate } from '@/i18n/translate'

/** What a service function asks for. */
export type RequestOptions = {
  /** A path on the host, or a full address elsewhere. */
  url?: string
  /** GET, or POST with `data`, unless it says otherwise. */
  method?: string
  /** Values of the query; those without a value are left out. */
  params?: object
  /** A record goes out as JSON, unless the headers ask for a form. */
  data?: unknown
  headers?: Record<string, string>
  /** Adds the "x-api-sign" header. */
  sign?: boolean
  timeout?: number
  signal?: AbortSignal
  /** What the answer may be beside JSON: nothing, or a text such as an article. */
  answers?: 'nothing' | 'text'
}
export type Request = RequestOptions & { url: string }

export const requestOf = (target: string | Request, options: RequestOptions = {}): Request =>
  typeof target === 'string' ? { ...options, url: target } : target

const methodOf = ({ method, data }: RequestOptions) => (method ?? (data === undefined ? 'GET' : 'POST')).toUpperCase()

export type Answer = { status: number; headers: Record<string, string>; data: unknown }

/** A request that no answer came to, or only that of somebody else, such as the sign-in page of a hotel's network. */
export class Undelivered extends Error {
  constructor(readonly reason: 'timeout' | 'network') {
    super(reason)
  }
}

/** Sends a request and gives the answer, whatever its status. A body that is JSON text is read as JSON. */
export async function send(host: string, request: Request, headers: Record<string, string>): Promise<Answer> {
  const { timeout = 10000, signal } = request
  const address = addressOf(host, request)
  const { body, contentType } = bodyOf(request.data, headers['Content-Type'])
  const controller = new AbortController()
  const abort = () => controller.abort()
  const timer = setTimeout(abort, timeout)
  signal?.addEventListener('abort', abort)
  if (signal?.aborted) abort()
  try {
    const response = await fetch(address, {
      method: methodOf(request),
      headers: { ...headers, ...(contentType && { 'Content-Type': contentType }) },
      body,
      signal: controller.signal,
    })
    const text = await response.text()
    const received: Record<string, string> = {}
    response.headers.forEach((value, name) => (received[name.toLowerCase()] = value))
    return { status: response.status, headers: received, data: readJson(text) }
  } catch {
    if (signal?.aborted) throw new EndedError()
    throw new Undelivered(controller.signal.aborted ? 'timeout' : 'network')
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', abort)
  }
}

/** What a successful answer of the platform holds; anything but JSON counts only where the request expects it. */
export function platformData({ data }: Answer, { answers }: RequestOptions): unknown {
  if (typeof data !== 'string' || answers === 'text' || (data === '' && answers === 'nothing')) return data
  throw new Undelivered('network')
}

function addressOf(host: string, { url, params = {} }: Request): string {
  const values = Object.entries(params).filter(([, value]) => value !== undefined && value !== null)
  const query = new URLSearchParams(values.map(([name, value]) => [name, String(value)])).toString()
  const address = isElsewhere(url) ? url : `${host.replace(/\/$/, '')}/${url.replace(/^\//, '')}`
  return query ? `${address}${address.includes('?') ? '&' : '?'}${query}` : address
}

function bodyOf(data: unknown, contentType?: string): { body?: BodyInit; contentType?: string } {
  if (data === undefined || data === null) return {}
  if (typeof data === 'string' || data instanceof FormData) return { body: data }
  if (!contentType?.includes('urlencoded')) return { body: JSON.stringify(data), contentType: 'application/json' }
  return { body: new URLSearchParams(data as Record<string, string>).toString() }
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** An address with a host of its own, however it is written. */
const isElsewhere = (url: string) => /^([a-z][a-z\d+.-]*:)?[\\/]{2}/i.test(url)

const platformUrls = [...Object.values(settings.businessUrl), ...Object.values(settings.authUrl)].filter(Boolean)

/** Whether a request stays with the platform's own hosts: tokens and facts about the user and the phone go nowhere else. */
export function isPlatformAddress(url: string): boolean {
  if (!isElsewhere(url)) return true
  try {
    const { origin } = new URL(url, 'https://elsewhere')
    return platformUrls.some((own) => new URL(own).origin === origin)
  } catch {
    return false
  }
}

export const pathOf = (url: string) => url.split(/[?#]/)[0]!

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
  const facts = [methodOf(request), pathOf(request.url), status, typeof code === 'object' ? undefined : code]
  return `${text}: ${facts.filter((fact) => fact !== undefined).join(' ')}`
}
