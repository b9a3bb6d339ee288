import type { IncomingHttpHeaders, ServerResponse } from 'node:http'

import { type Call, Reply } from './answers'
import { issueTokens } from './tokens'
import type { World } from './world'

export type Received = {
  origin: string
  method: string
  path: string
  query: Call['query']
  body: unknown
  headers: IncomingHttpHeaders
  at: number
}

/** What the next requests of a path meet; `times` of them, or all. `delay` holds back the request, `late` its answer. */
export type Fault = { path: string; times?: number; delay?: number; late?: number; status?: number; body?: unknown; drop?: boolean }

export type Control = ReturnType<typeof control>

/** What a test, or a person with a terminal, can ask of the sandbox; served under /control. */
export function control(world: World) {
  const received: Received[] = []
  const reports: string[] = []
  const phones = new Set<ServerResponse>()
  let faults: Fault[] = []

  const desk = {
    /** The requests that came in, newest last; of one path when it is given. */
    requests: (path?: string) => received.filter((request) => !path || request.path === path),
    /** The crash reports as they were sent. */
    reports: () => reports,
    addFault: (fault: Fault) => void faults.push({ ...fault }),
    clearFaults: () => void (faults = []),
    /** The SMS codes that were sent, newest last; those to one phone when it is given. */
    codes: (mobile?: string) => world.codes.filter((sent) => !mobile || sent.mobile === mobile),
    /** How far the newest captcha's picture must be turned, in degrees. */
    captchaAngle: () => [...world.captchas.values()].at(-1)?.angle,
    /** A sign-in without the screens for it: the record that the app keeps. With "" no space is chosen yet. */
    signIn(username: string, spaceId?: string) {
      const account = world.accounts.find((candidate) => candidate.username === username)
      if (!account) throw new Error(`no account "${username}"`)
      const chosen = account.memberships.find((candidate) => candidate.spaceId === spaceId) ?? account.memberships[0]
      const membership = spaceId === '' ? undefined : chosen
      const { access_token, refresh_token, expires_in } = issueTokens(world, account, membership)
      return {
        accessToken: access_token,
        refreshToken: refresh_token,
        expiresIn: expires_in,
        expiresTime: Date.now() + expires_in * 1000,
      }
    },
    /** Sends a push to every phone that listens. */
    push: (kind: 'message' | 'notification', push: { title?: string; content: string }) =>
      phones.forEach((phone) => phone.write(`event: ${kind}\ndata: ${JSON.stringify(push)}\n\n`)),

    record(origin: string, { method, path, query, body, headers }: Call): Fault | undefined {
      received.push({ origin, method, path, query, body, headers, at: Date.now() })
      const fault = faults.find((candidate) => candidate.path === path && candidate.times !== 0)
      if (fault?.times) fault.times--
      return fault
    },
    takeReport(text: string): Reply {
      reports.push(text)
      return new Reply(200, {})
    },
    serve({ method, path, query, body }: Call, response: ServerResponse, send: (reply: Reply) => void) {
      const asked = `${method} ${path.replace('/control/', '')}`
      if (asked === 'GET pushes') {
        response.writeHead(200, { 'Content-Type': 'text/event-stream', 'Access-Control-Allow-Origin': '*' })
        response.write(':\n\n')
        phones.add(response)
        response.on('close', () => phones.delete(response))
        return
      }
      const answers: Record<string, () => unknown> = {
        'GET requests': () => desk.requests(query.path),
        'GET reports': () => desk.reports(),
        'POST fault': () => desk.addFault(body),
        'DELETE fault': () => desk.clearFaults(),
        'GET codes': () => desk.codes(query.mobile),
        'GET captcha': () => ({ angle: desk.captchaAngle() }),
        'POST sign-in': () => desk.signIn(body.username, body.spaceId),
        'POST push': () => desk.push(body.kind ?? 'message', body),
      }
      const answer = answers[asked]
      send(answer ? new Reply(200, answer() ?? {}) : new Reply(404, `ask for one of: ${Object.keys(answers).join(', ')}`))
    },
  }
  return desk
}
