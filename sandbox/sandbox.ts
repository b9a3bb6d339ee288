import { createHash } from 'node:crypto'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'

import { type Call, type Family, type Handler, Refusal, Reply } from './answers'
import { control, type Control } from './control'
import { accounts } from './families/accounts'
import { appRelease } from './families/appRelease'
import { authorisation } from './families/authorisation'
import { catering } from './families/catering'
import { captchaPictures, codes } from './families/codes'
import { courses } from './families/courses'
import { merchants } from './families/merchants'
import { oauth } from './families/oauth'
import { push } from './families/push'
import { quotas } from './families/quotas'
import { recipes } from './families/recipes'
import { reports } from './families/reports'
import { spaces } from './families/spaces'
import { storage } from './families/storage'
import { tasks } from './families/tasks'
import { users } from './families/users'
import { oauthClient, salt } from './settings'
import { inLanguage } from './texts'
import { readToken } from './tokens'
import { createWorld, type World } from './world'

const families: Record<'business' | 'auth' | 'storage', Family> = {
  business: {
    ...accounts,
    ...appRelease,
    ...authorisation,
    ...catering,
    ...codes,
    ...courses,
    ...merchants,
    ...push,
    ...quotas,
    ...recipes,
    ...reports,
    ...spaces,
    ...tasks,
    ...users,
  },
  auth: oauth,
  storage: { ...captchaPictures, ...storage },
}
type Origin = keyof typeof families

export type Sandbox = {
  readonly world: World
  readonly control: Control
  ports: Record<Origin, number>
  /** Forgets all that happened and starts with a fresh world. */
  renew(): void
  stop(): Promise<void>
}

/** Starts the stand-in servers on the given ports, or on free ones. */
export async function startSandbox(wanted: Partial<Record<Origin, number>> = {}): Promise<Sandbox> {
  let world = createWorld()
  let desk = control(world)
  const servers = await Promise.all(
    (Object.keys(families) as Origin[]).map(async (origin) => {
      const server = createServer((request, response) => void serve(origin, world, desk, request, response))
      await new Promise<void>((resolve, reject) => server.once('error', reject).listen(wanted[origin] ?? 0, resolve))
      return [origin, server] as const
    }),
  )
  return {
    get world() {
      return world
    },
    get control() {
      return desk
    },
    renew() {
      world = createWorld()
      desk = control(world)
    },
    ports: Object.fromEntries(servers.map(([origin, server]) => [origin, (server.address() as AddressInfo).port])) as Record<
      Origin,
      number
    >,
    stop: async () => void (await Promise.all(servers.map(([, server]) => close(server)))),
  }
}

const close = (server: Server) =>
  new Promise<void>((resolve) => {
    server.close(() => resolve())
    server.closeAllConnections()
  })

async function serve(origin: Origin, world: World, desk: Control, request: IncomingMessage, response: ServerResponse) {
  const url = new URL(request.url ?? '/', 'http://sandbox')
  const { pathname: path } = url
  const method = request.method ?? 'GET'
  const cors = {
    'Access-Control-Allow-Origin': '*',
    'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
    'Access-Control-Allow-Methods': '*',
    'Access-Control-Expose-Headers': '*',
    'Access-Control-Max-Age': '600',
  }
  const send = ({ status, body, headers }: Reply) => {
    const isText = typeof body === 'string' || body instanceof Uint8Array
    response.writeHead(status, { 'Content-Type': isText ? 'text/plain; charset=utf-8' : 'application/json', ...cors, ...headers })
    response.end(isText ? body : JSON.stringify(body))
  }
  if (method === 'OPTIONS') return send(new Reply(204))

  const raw = await readBody(request)
  const call = {
    world,
    method,
    path,
    query: Object.fromEntries(url.searchParams),
    body: parseBody(raw, request),
    headers: request.headers,
  } as Call
  if (path.startsWith('/control/')) return desk.serve(call, response, send)
  if (path.endsWith('/envelope/')) return send(desk.takeReport(raw.toString()))

  const fault = desk.record(origin, call)
  if (fault?.delay) await pause(fault.delay)
  // Who has given up waiting never reached the server.
  if (response.destroyed) return
  if (fault?.drop) return void request.socket.destroy()
  if (fault?.status) return send(new Reply(fault.status, fault.body))
  try {
    const reply = await answer(origin, call)
    if (fault?.late) await pause(fault.late)
    send(reply)
  } catch (error) {
    console.error(`${method} ${path}:`, error)
    send(new Reply(500, { message: String(error) }))
  }
}

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

async function answer(origin: Origin, call: Call): Promise<Reply> {
  const handler = handlerOf(families[origin], call)
  if (!handler) return new Reply(404, { message: `no such path: ${call.path}` })
  if (call.headers['x-api-sign'] !== undefined && !isSigned(call.headers['x-api-sign'])) return new Reply(403, { message: 'bad signature' })
  if (origin === 'auth' && call.headers.authorization !== `Basic ${btoa(oauthClient)}`) return new Reply(403, { message: 'unknown client' })
  if (origin === 'business' && !call.path.includes('/public')) {
    const caller = readToken(call.world, call.headers.authorization)
    if (!caller) return new Reply(401, { message: 'token expired' })
    Object.assign(call, caller)
  }
  const isFlat = origin !== 'business' || flatPath.test(call.path)
  try {
    if (call.account) refuseOtherSpaces(call)
    const result = await handler(call)
    if (result instanceof Reply) return result
    return new Reply(200, isFlat ? result : { code: 0, msg: '', data: result ?? null })
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    const [code, msg] = [error.code, inLanguage(error.message, call.headers['accept-language'])]
    return new Reply(error.status, isFlat ? { vsCode: code, vsMsg: msg } : { code, msg, data: null })
  }
}

/** The user and code services answer without envelopes. */
const flatPath = /^\/(util2\/public|user2\/(public|user))\//

/** A token speaks for one space. */
function refuseOtherSpaces({ query, body, membership }: Call) {
  const merchantId = query.merchantId || body?.merchantId
  if (merchantId && merchantId !== membership?.spaceId) throw new Refusal(403, '无权访问该商家')
}

/** A path that ends in "/*" serves everything below it. */
function handlerOf(family: Family, { method, path }: Call): Handler | undefined {
  const below = Object.keys(family).find((key) => key.endsWith('/*') && `${method} ${path}`.startsWith(key.slice(0, -1)))
  return family[`${method} ${path}`] ?? (below === undefined ? undefined : family[below])
}

/** The header holds a time that is no older than five minutes and the digest that belongs to it. */
function isSigned(header: string | string[]): boolean {
  const [time, digest] = Buffer.from(String(header), 'base64').toString().split('/')
  const expected = createHash('md5').update(`timestamp=${time}&salt=${salt}`).digest('hex').slice(0, 16)
  return digest === expected && Math.abs(Date.now() / 1000 - Number(time)) < 300
}

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = []
  for await (const part of request) parts.push(part as Buffer)
  return Buffer.concat(parts)
}

function parseBody(raw: Buffer, { headers }: IncomingMessage): unknown {
  const type = headers['content-type'] ?? ''
  if (type.includes('json')) return raw.length ? JSON.parse(raw.toString()) : undefined
  if (type.includes('urlencoded')) return Object.fromEntries(new URLSearchParams(raw.toString()))
  return raw.length ? raw : undefined
}
