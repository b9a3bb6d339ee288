/*
 * Turns one HTTP request into one answer of a host. `serve` gets a reply from `replyTo` and writes
 * it with `send`. `replyTo` sets aside envelope reports and control calls, records the rest and
 * applies a matching fault around `answer`, which checks the caller, runs the routed handler and
 * shapes its result. Refusals become answers there, while other errors climb up to `serve`.
 */
import { createHash } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout } from 'node:timers/promises'

import { readToken } from '../oauth/tokens'
import { oauthClient, type Origin, salt } from '../settings'
import { type Call, HangUp, Refusal, Reply } from './answers'
import type { Control } from './control'
import type { Router } from './router'
import type { World } from './world'

/** All that one origin answers a request from. */
export type Host = {
  origin: Origin
  world: World
  control: Control
  router: Router
  controlRouter: Router
  english: Record<string, string>
}

export async function serve(host: Host, request: IncomingMessage, response: ServerResponse) {
  try {
    const reply = request.method === 'OPTIONS' ? new Reply(204) : await replyTo(host, request, response)
    // No reply means that the connection is already gone, so nothing may be written.
    if (!reply) return
    // The date follows the world's clock, which can be moved, and has to be set before `send`
    // writes the head.
    response.setHeader('Date', new Date(host.world.now()).toUTCString())
    await send(reply, request, response)
  } catch (error) {
    if (response.destroyed || error instanceof HangUp) return void response.destroy()
    console.error(`${request.method} ${request.url}:`, error)
    // Once the head is out the status can't change any more, so cutting the connection is the only
    // way left to show the failure.
    if (response.headersSent) response.destroy()
    else await send(new Reply(500, { message: String(error) }), request, response)
  }
}

async function send({ status, body, headers }: Reply, request: IncomingMessage, response: ServerResponse) {
  const isText = typeof body === 'string' || body instanceof Uint8Array
  // The reply's own headers are spread last and replace these defaults, as an event stream does
  // with its content type.
  response.writeHead(status, {
    'Content-Type': isText || comesInPieces(body) ? 'text/plain; charset=utf-8' : 'application/json',
    'Access-Control-Allow-Origin': '*',
    'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
    'Access-Control-Allow-Methods': '*',
    'Access-Control-Expose-Headers': '*',
    'Access-Control-Max-Age': '600',
    ...headers,
  })
  if (!comesInPieces(body)) return void response.end(isText ? body : JSON.stringify(body))
  // Sends the head at once, so the caller sees the status while the source still waits for its
  // first piece.
  response.flushHeaders()
  for await (const piece of body) {
    // Leaving the loop also ends the source, so a generator can run its `finally` blocks.
    if (response.destroyed) return
    response.write(piece)
  }
  response.end()
}

const comesInPieces = (body: unknown): body is AsyncIterable<string | Uint8Array> =>
  typeof body === 'object' && body !== null && Symbol.asyncIterator in body

async function replyTo(host: Host, request: IncomingMessage, response: ServerResponse): Promise<Reply | undefined> {
  const { pathname: path, searchParams } = new URL(request.url ?? '/', 'http://sandbox')
  const { headers, method = 'GET' } = request
  const raw = await readBody(request)
  if (path.endsWith('/envelope/')) {
    host.control.reports().push(raw.toString())
    return new Reply(200, {})
  }
  // `account` is missing until `answer` copies the token's caller into this object; control calls
  // run without it.
  const call: Omit<Call, 'account'> = {
    world: host.world,
    method,
    path,
    wildcards: [],
    query: Object.fromEntries(searchParams),
    body: parseBody(raw, request),
    headers,
    say: (text) => inLanguage(host.english, text, headers['accept-language']),
  }
  if (path.startsWith('/control/')) return answerControl(host.controlRouter, call as Call)

  // Recording also uses up one of the fault's `times`, whatever the fault then does.
  const fault = host.control.record(host.origin, call as Call)
  if (fault?.delay) await pause(fault.delay)
  // A request whose caller has given up waiting counts as never received.
  if (response.destroyed) return undefined
  if (fault?.drop) return void request.socket.destroy()
  // A fault with a status replaces the handler, which then changes nothing in the world. With
  // `late` or `lost` alone the handler has already run when its answer is held back or broken off.
  const reply = fault?.status ? new Reply(fault.status, fault.body) : await answer(host, call as Call)
  if (fault?.late) await (typeof fault.late === 'number' ? pause(fault.late) : fault.late)
  return fault?.lost ? new Reply(200, breaksOff(response)) : reply
}

/** Without any answer a browser would send the request again by itself. */
async function* breaksOff(response: ServerResponse): AsyncGenerator<string> {
  yield '{'
  response.destroy()
}

/** A held answer keeps no process alive. */
const pause = (time: number) => setTimeout(time, undefined, { ref: false })

async function answerControl(router: Router, call: Call): Promise<Reply> {
  // "/control/clock" is looked up as "/clock".
  const found = router.find(call.method, call.path.slice('/control'.length))
  if (!found) return new Reply(404, `ask for one of: ${router.paths.join(', ')}`)
  const result = await found.handler.answer({ ...call, wildcards: found.wildcards })
  return result instanceof Reply ? result : new Reply(200, result ?? {})
}

async function answer({ origin, router }: Host, call: Call): Promise<Reply> {
  const { world, method, path, headers } = call
  const found = router.find(method, path)
  if (!found) return new Reply(404, { message: `no such path: ${path}` })
  if (headers['x-api-sign'] !== undefined && !isSigned(world, headers['x-api-sign'])) return new Reply(403, { message: 'bad signature' })
  if (origin === 'auth' && headers.authorization !== `Basic ${btoa(oauthClient)}`) return new Reply(403, { message: 'unknown client' })
  const caller = readToken(world, headers.authorization)
  // Only the business origin demands a token, and there not for paths that contain "/public".
  const isPrivate = origin === 'business' && !path.includes('/public')
  if (isPrivate && !caller) return new Reply(401, { message: 'token expired' })
  // This has to come before the space check and the handler, which read the membership and account
  // from `call`. Without a caller only the wildcards are added.
  Object.assign(call, caller, { wildcards: found.wildcards })

  const isFlat = origin !== 'business' || found.handler.isFlat
  try {
    if (isPrivate && !found.handler.namesOtherSpace) refuseOtherSpaces(call)
    const result = await found.handler.answer(call)
    if (result instanceof Reply) return result
    // A handler without a result gives `data: null` in an envelope; a flat one sends an empty
    // body, because undefined takes the default of `Reply`.
    return new Reply(200, isFlat ? result : { code: 0, msg: null, data: result ?? null })
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    // Refusals are thrown with their Chinese text and translated only here, where the caller's
    // language is known.
    const [code, msg] = [error.code, call.say(error.message)]
    return new Reply(error.status, isFlat ? { vsCode: code, vsMsg: msg } : { code, msg, data: null })
  }
}

/** A token speaks for one space. */
function refuseOtherSpaces(call: Call) {
  const { query, body, membership } = call as Call<{ merchantId?: string } | undefined>
  const merchantId = query?.merchantId || body?.merchantId
  // A body may hold the id as a number, hence `String`. A caller without a membership is refused
  // as soon as a merchant is named.
  if (merchantId && String(merchantId) !== membership?.spaceId) throw new Refusal(403, '无权访问该商家')
}

/** The servers speak English to everyone who doesn't read Chinese. */
function inLanguage(english: Record<string, string>, text: string, language = 'zh'): string {
  if (language.startsWith('zh')) return text
  const number = /\d+(?:\.\d+)?/g
  const numbers = [...(text.match(number) ?? [])]
  // An exact entry wins. Otherwise a text with 3 and 1.5 in it is looked up with "{}" in both
  // places, and the numbers are put back in their order; a text without an entry stays Chinese.
  return english[text] ?? english[text.replace(number, '{}')]?.replaceAll('{}', () => numbers.shift() ?? '') ?? text
}

/** The header holds a time that is no older than five minutes, by the real clock or the moved one, and the digest that belongs to it. */
function isSigned(world: World, header: string | string[]): boolean {
  const [time, digest] = Buffer.from(String(header), 'base64').toString().split('/')
  const expected = createHash('md5').update(`timestamp=${time}&salt=${salt}`).digest('hex').slice(0, 16)
  // The header's time counts seconds and may also lie ahead by less than 300. A time that is no
  // number becomes NaN and fails the comparison.
  return digest === expected && [Date.now(), world.now()].some((now) => Math.abs(now / 1000 - Number(time)) < 300)
}

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = []
  for await (const part of request) parts.push(part as Buffer)
  return Buffer.concat(parts)
}

function parseBody(raw: Buffer, { headers }: IncomingMessage): unknown {
  const type = headers['content-type'] ?? ''
  // Malformed JSON throws here, which `serve` answers with status 500.
  if (type.includes('json')) return raw.length ? JSON.parse(raw.toString()) : undefined
  if (type.includes('urlencoded')) return Object.fromEntries(new URLSearchParams(raw.toString()))
  // Other types, such as multipart forms, stay raw bytes for the handler to parse.
  return raw.length ? raw : undefined
}
