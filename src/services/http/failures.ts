import { Failure, SignedOut } from '@/core/Failure'
import type { Translated } from '@/core/translated'
import { asIs, translate } from '@/i18n/translate'

/** The failure of a request. It carries the text for the user as `msg` and as its message, and the fields of the answer. */
export class RequestFailure extends Failure {
  override name = 'RequestFailure'
  msg: Translated
  status?: number
  code?: number
  data?: unknown
  // In place of a code and its text, where a server answers without an envelope.
  vsCode?: number
  vsMsg?: Translated
  vsService?: string

  constructor(msg: string, fields: Partial<RequestFailure> = {}, status?: number) {
    super(msg)
    const { name: _name, message: _message, stack: _stack, ...rest } = fields
    Object.assign(this, rest)
    this.msg = asIs(msg)
    if (status !== undefined) this.status = status
  }
}

/** The server has answered, with another `code` than 0. */
export class Refusal extends RequestFailure {}

/** No answer of the platform has come. */
export class Unanswered extends RequestFailure {
  constructor(
    msg: string,
    readonly reason?: 'timeout' | 'network',
  ) {
    super(msg)
  }
}

/** The texts with which getting or refreshing a token fails. */
const TokenError = { Error: '登录信息已过期', TIME_OUT: '请求超时', NETWORK_ERROR: '当前网络不可用' } as const

export class TokenFailure extends RequestFailure {
  constructor(
    readonly kind: keyof typeof TokenError,
    text: string = translate(TokenError[kind]),
  ) {
    super(text)
  }
}

/** Whether what was asked for may have been done all the same. */
export const mayHaveHappened = (failure: unknown): boolean =>
  failure instanceof Unanswered || (failure instanceof RequestFailure && (failure.status ?? 0) >= 500)

/** Whether a failure tells why the user was signed out. */
export const isSignOut = (failure: unknown): boolean =>
  failure instanceof SignedOut ||
  (failure instanceof RequestFailure && failure.status === 401) ||
  (failure instanceof TokenFailure && failure.kind === 'Error')

/** What a report may say of a failure: no body, no headers, no values of the query. */
export function describeFailure(failure: unknown): string {
  if (!(failure instanceof Error)) return 'Failure without an error'
  const { status, code, vsCode } = failure as Partial<RequestFailure>
  const facts = [status, code ?? vsCode].filter((fact) => typeof fact === 'number')
  return [`${failure.name}: ${failure.message}`, ...facts].join(' ')
}
