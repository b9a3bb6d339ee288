/*
 * Keeps one emitter through which pushes reach the phones: `GET /pushes` streams what is emitted
 * there, and `POST /push` emits, as a 'message' unless the body names a kind.
 */
import { EventEmitter, on } from 'node:events'

import { eventStream, type ServerEvent, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { type Push, type PushKind, sendPush } from './sendPush'

declare module '../frame/world' {
  interface Records {
    /** The phones listen here. */
    pushes: EventEmitter<{ push: [ServerEvent] }>
  }
}

/**
 * `on` yields the argument list of each emit, here `[event]`, so it must be unpacked.
 */
async function* flattened(emitted: AsyncIterable<ServerEvent[]>) {
  for await (const events of emitted) yield* events
}

export const push: Family = {
  records: { pushes: () => new EventEmitter<{ push: [ServerEvent] }>().setMaxListeners(0) },
  control: {
    'GET /pushes': serves(({ world }) => eventStream(flattened(on(world.pushes, 'push')))),
    'POST /push': serves<Push & { kind?: PushKind }>(({ world, body }) => sendPush(world, body.kind ?? 'message', body)),
  },
}
