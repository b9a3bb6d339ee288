import type { World } from '../frame/world'

export type Push = { title?: string; content: string }
export type PushKind = 'message' | 'notification'

/** Sends a push to every phone that listens. */
export const sendPush = (world: World, kind: PushKind, push: Push) => void world.pushes.emit('push', { event: kind, data: push })
