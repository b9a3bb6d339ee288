import { EventEmitter, on } from 'node:events'

import type { queryMessageCenterUnreadCount } from '@/services/push'

import { answers, eventStream, type ServerEvent, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { type Push, type PushKind, sendPush } from './sendPush'

declare module '../frame/world' {
  interface Records {
    unreadReports: number
    /** The phones listen here. */
    pushes: EventEmitter<{ push: [ServerEvent] }>
  }
}

async function* flattened(emitted: AsyncIterable<ServerEvent[]>) {
  for await (const events of emitted) yield* events
}

export const push: Family = {
  records: { unreadReports: () => 2, pushes: () => new EventEmitter<{ push: [ServerEvent] }>().setMaxListeners(0) },
  business: {
    'GET /catering-push/app/message/center/getUnreadCount': answers<typeof queryMessageCenterUnreadCount>(({ world }) => ({
      count: world.unreadReports,
    })),
  },
  control: {
    'GET /pushes': serves(({ world }) => eventStream(flattened(on(world.pushes, 'push')))),
    'POST /push': serves<Push & { kind?: PushKind }>(({ world, body }) => sendPush(world, body.kind ?? 'message', body)),
  },
}
