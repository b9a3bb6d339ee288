import type { IncomingHttpHeaders } from 'node:http'

import type { Account, Membership, World } from './world'

/** One request as the handlers see it. */
export type Call = {
  world: World
  method: string
  path: string
  query: Record<string, string>
  // Handlers know what their callers send.
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  body: any
  headers: IncomingHttpHeaders
  /** Who calls, and in which space; absent on public paths. */
  account: Account
  membership: Membership
}

/** An answer that is no envelope. */
export class Reply {
  constructor(
    readonly status: number,
    readonly body: unknown = '',
    readonly headers: Record<string, string> = {},
  ) {}
}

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

export type Handler = (call: Call) => unknown

/** Handlers by method and path; a plain result becomes the `data` of an envelope where the path answers envelopes. */
export type Family = Record<string, Handler>

/** A page of rows as paged endpoints answer it; pages count from 1. */
export function pageOf<T>(rows: T[], { page = 1, size = 20 }: { page?: number; size?: number }) {
  const totalPages = Math.ceil(rows.length / size)
  return {
    content: rows.slice((page - 1) * size, page * size),
    totalElements: rows.length,
    totalPages,
    last: page >= totalPages,
    number: page - 1,
  }
}
