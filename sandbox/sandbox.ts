/*
 * Starts one HTTP server for each origin and joins them to a shared world and control. Every
 * server has a router for its own tables, while the control router is common to all. Requests read
 * the world and control of the moment, so renew can replace both while servers and ports stay as
 * they are. A failed start closes what was opened before it passes the error on.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'

import * as registered from './families'
import { type Control, controlCalls, createControl } from './frame/control'
import type { Family } from './frame/family'
import { createRouter } from './frame/router'
import { serve } from './frame/serve'
import { createWorld, type World } from './frame/world'
import { loopback, type Origin, origins } from './settings'

export type Sandbox = {
  /**
   * Read this anew after renew; a reference kept from before still points to the old world.
   */
  readonly world: World
  readonly control: Control
  ports: Record<Origin, number>
  /** Forgets all that happened and starts with a fresh world. */
  renew(): void
  stop(): Promise<void>
}

/** Starts the stand-in servers on the given ports, or on free ones. */
export async function startSandbox(
  wanted: Partial<Record<Origin, number>> = {},
  families: Family[] = Object.values(registered),
): Promise<Sandbox> {
  let world = createWorld(families)
  let control = createControl(world)
  const tablesOf = (name: Origin | 'control') => families.flatMap((family) => family[name] ?? [])
  // Control is handed over as a function because renew replaces it; the value itself would tie the
  // router to the first one.
  const controlRouter = createRouter([controlCalls(() => control), ...tablesOf('control')])
  const english = Object.fromEntries(families.flatMap((family) => Object.entries(family.english ?? {})))
  const servers = origins.map((origin) => {
    const router = createRouter(tablesOf(origin))
    const server = createServer(
      (request, response) => void serve({ origin, world, control, router, controlRouter, english }, request, response),
    )
    // On a busy machine a server would close an idle connection just as its client takes it again.
    server.keepAliveTimeout = 0
    return { origin, server }
  })
  const stop = async () => void (await Promise.all(servers.map(({ server }) => close(server))))

  const ports = {} as Record<Origin, number>
  try {
    // Port 0 lets the system choose a free port, and listen returns the one in use.
    for (const { origin, server } of servers) ports[origin] = await listen(server, wanted[origin] ?? 0)
  } catch (error) {
    // Also settles for servers that never listened, because close ignores the error given to its
    // callback.
    await stop()
    throw error
  }
  return {
    get world() {
      return world
    },
    get control() {
      return control
    },
    renew() {
      world = createWorld(families)
      control = createControl(world)
    },
    ports,
    stop,
  }
}

const listen = (server: Server, port: number) =>
  new Promise<number>((resolve, reject) =>
    server.once('error', reject).listen(port, loopback, () => resolve((server.address() as AddressInfo).port)),
  )

const close = (server: Server) =>
  new Promise<void>((resolve) => {
    // Refuses new connections first, then ends the open ones; otherwise a stream still running
    // would keep the callback waiting.
    server.close(() => resolve())
    server.closeAllConnections()
  })
