import type { IncomingHttpHeaders } from 'node:http'

import { type AccountWishes, addAccount } from '../accounts/addAccount'
import { issueTokens } from '../oauth/tokens'
import { type Push, type PushKind, sendPush } from '../push/sendPush'
import { type Call, type Handlers, serves } from './answers'
import type { World } from './world'

export type Received = {
  origin: string
  method: string
  path: string
  query: Record<string, string>
  body: unknown
  headers: IncomingHttpHeaders
  at: number
}

/** What the next requests of a path meet; `times` of them, or all. */
export type Fault = {
  path: string
  times?: number
  /** Holds back the request, in milliseconds. */
  delay?: number
  /** Holds back its answer, in milliseconds or until a promise is fulfilled. */
  late?: number | Promise<unknown>
  status?: number
  body?: unknown
  drop?: boolean
  /** The request is carried out, but its answer gets lost. */
  lost?: boolean
}

export type Control = ReturnType<typeof createControl>

/** What a test can ask of the sandbox. */
export function createControl(world: World) {
  const received: Received[] = []
  const reports: string[] = []
  let faults: Fault[] = []
  const requests = (path?: string) => received.filter((request) => !path || request.path === path)
  const addFault = (fault: Fault) => void faults.push({ ...fault })

  return {
    /** The requests that came in, newest last; of one path when it is given. */
    requests,
    /** What went to a path, newest last. */
    bodies: (path: string) => requests(path).map(({ body }) => body as Record<string, unknown>),
    /** The crash reports as they were sent. */
    reports: () => reports,
    addFault,
    /** Lets a path answer with the given data; `times` of its requests, or all. */
    answerWith: (path: string, data: unknown, times?: number) => addFault({ path, times, status: 200, body: { code: 0, data } }),
    /** Lets a path refuse; `times` of its requests, or all. */
    refuse: (path: string, msg?: string, times?: number) => addFault({ path, times, status: 200, body: { code: 1, msg } }),
    /** Holds back the next answer of a path, which may be another than usual, until the function that it gives is called. */
    holdAnswer(path: string, other?: Pick<Fault, 'status' | 'body'>) {
      let release = () => {}
      faults.push({ path, times: 1, ...other, late: new Promise<void>((resolve) => (release = resolve)) })
      return release
    },
    clearFaults: () => void (faults = []),
    /** The SMS codes that were sent, newest last; those to one phone when it is given. */
    codes: (mobile?: string) => world.codes.filter((sent) => !mobile || sent.mobile === mobile),
    /** How far the newest captcha's picture must be turned, in degrees. */
    captchaAngle: () => [...world.captchas.values()].at(-1)?.angle,
    addAccount: (wishes?: AccountWishes) => addAccount(world, wishes),
    /** A sign-in without the screens for it: the record that the app keeps. With "" no space is chosen yet. */
    signIn(username: string, spaceId?: string) {
      const account = world.accounts.find((candidate) => candidate.username === username)
      if (!account) throw new Error(`no account "${username}"`)
      const chosen = account.memberships.find((candidate) => candidate.spaceId === spaceId) ?? account.memberships[0]
      const { access_token, refresh_token, expires_in } = issueTokens(world, account, spaceId === '' ? undefined : chosen)
      return {
        accessToken: access_token,
        refreshToken: refresh_token,
        expiresIn: expires_in,
        expiresTime: Date.now() + expires_in * 1000,
      }
    },
    /** Sends a push to every phone that listens. */
    push: (kind: PushKind, push: Push) => sendPush(world, kind, push),

    record(origin: string, { method, path, query, body, headers }: Call): Fault | undefined {
      received.push({ origin, method, path, query, body, headers, at: Date.now() })
      const fault = faults.find((candidate) => candidate.path === path && candidate.times !== 0)
      if (fault?.times) fault.times--
      return fault
    },
  }
}

/** The same for a person with a terminal, under /control. */
export const controlCalls = (control: () => Control): Handlers => ({
  'GET /requests': serves<{ path?: string }>(({ query }) => control().requests(query.path)),
  'GET /reports': serves(() => control().reports()),
  'POST /fault': serves<Fault>(({ body }) => control().addFault(body)),
  'DELETE /fault': serves(() => control().clearFaults()),
  'GET /codes': serves<{ mobile?: string }>(({ query }) => control().codes(query.mobile)),
  'GET /captcha': serves(() => ({ angle: control().captchaAngle() })),
  'POST /account': serves<AccountWishes | undefined>(({ body }) => control().addAccount(body)),
  'POST /sign-in': serves<{ username: string; spaceId?: string }>(({ body }) => control().signIn(body.username, body.spaceId)),
  'GET /clock': serves(({ world }) => ({ now: world.now() })),
  'POST /clock': serves<{ by: number }>(({ world, body }) => {
    world.moveClock(Number(body.by) || 0)
    return { now: world.now() }
  }),
})
