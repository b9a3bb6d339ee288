import type { IncomingHttpHeaders } from 'node:http'

import type { Account, Membership } from '../accounts/records'
import type { World } from './world'

/** Who calls. On a public path nobody does: its handler reads no `account`. */
export type Caller = {
  world: World
  account: Account
  /** What the account is in the space of its token; nothing before a space is chosen. */
  membership?: Membership
}

/** One request as its handler sees it. What the service function sends stands in `body` or, as texts, in `query`. */
export type Call<Request = unknown> = Caller & {
  method: string
  path: string
  /** What stood for each "*" of the handler's path. */
  wildcards: string[]
  body: Request
  query: { [Name in keyof Request]: string }
  headers: IncomingHttpHeaders
  /** A text of a family's English table in the caller's language. */
  say(text: string): string
}

/** An answer that is no envelope. A body that comes in pieces is sent piece by piece. */
export class Reply {
  constructor(
    readonly status: number,
    readonly body: unknown = '',
    readonly headers: Record<string, string> = {},
  ) {}
}

export type ServerEvent = { event?: string; data: unknown }

/** Server-sent events, each as soon as it is yielded. When the caller hangs up, the source is ended at its next `yield`. */
export function eventStream(events: AsyncIterable<ServerEvent>): Reply {
  async function* texts() {
    for await (const { event, data } of events) {
      const lines = (typeof data === 'string' ? data : JSON.stringify(data)).split('\n').map((line) => `data: ${line}\n`)
      yield `${event ? `event: ${event}\n` : ''}${lines.join('')}\n`
    }
  }
  return new Reply(200, texts(), { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' })
}

/** Thrown by a body that comes in pieces: the connection breaks in the middle of the answer. */
export class HangUp extends Error {}

/** Ends a handler with a refusal: an envelope whose `code` is not 0, or a flat record with `vsCode` and `vsMsg`. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly status = 200,
  ) {
    super(message)
  }
}

export type Handler = { answer(call: Call): unknown; isFlat?: boolean; namesOtherSpace?: boolean }

/** Handlers by method and path, such as "POST /shop/get". A "*" stands for any text; the most exact path wins. */
export type Handlers = Record<`${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /${string}`, Handler>

type Service = (...values: never[]) => Promise<unknown>

/** The record that a service function takes first. */
export type RequestOf<S extends Service> = Parameters<S> extends [] ? unknown : AsRecord<NonNullable<Parameters<S>[0]>>
type AsRecord<Value> = [Value] extends [object] ? Value : unknown

/** What a service function gives, without the envelope. */
export type DataOf<S extends Service> =
  Awaited<ReturnType<S>> extends { code: number; data: infer Data; headers: object } ? Data : Awaited<ReturnType<S>>

/** A handler may end without a result where the answer may be null, or is a flat one. */
type Result<Data> = Data | Reply | (null extends Data ? void : Data extends undefined ? void : 'vsCode' extends keyof Data ? void : never)

/** A handler for what no service function describes: files, pages, control calls. */
export const serves = <Request = unknown, Data = unknown>(
  answer: (call: Call<Request>) => Result<Data> | Promise<Result<Data>>,
): Handler => ({
  answer,
})

/**
 * The handler of a service function's endpoint; its result becomes the envelope's `data`. `Request` and `Data` are
 * named where the function reshapes what it sends or gets.
 */
export const answers = <S extends Service, Request = RequestOf<S>, Data = DataOf<S>>(
  answer: (call: Call<Request>) => Result<Data> | Promise<Result<Data>>,
): Handler => ({ answer })

/** Handlers of the business host that answer without envelopes, as those of all other origins do. */
export const flat = (handlers: Handlers): Handlers =>
  Object.fromEntries(Object.entries(handlers).map(([path, handler]) => [path, { ...handler, isFlat: true }]))

/** For an endpoint whose `merchantId` names another space than the caller's. */
export const toOtherSpace = (handler: Handler): Handler => ({ ...handler, namesOtherSpace: true })
