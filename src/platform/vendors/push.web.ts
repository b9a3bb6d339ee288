/*
 * Plays push in a browser: `initCloudPush` opens an event stream, whose two kinds of events go to
 * two separate sets of listeners.
 */
import { record } from '../browser/phoneRecord.web'
import type { PushManager } from '../contracts'

type Listener = (value: unknown) => void

const messages = new Set<Listener>()
const notifications = new Set<Listener>()

/**
 * A set holds a listener once: added twice, it is still called once, and the first `remove` ends
 * it.
 */
const listen = (listeners: Set<Listener>) => (listener: Listener) => {
  listeners.add(listener)
  return { remove: () => listeners.delete(listener) }
}

/** Browsers of the development build hear pushes from an event stream; without its address none ever arrive. */
const address = process.env.EXPO_PUBLIC_BROWSER_PUSH_URL

export const NativeALiYunPushManager: PushManager | undefined = {
  initCloudPush: () => {
    record('push.start')
    if (!address) return
    const stream = new EventSource(address)
    // Events sent without a name arrive here too. Each listener gets its own parsed copy of the
    // JSON.
    stream.addEventListener('message', (event) => messages.forEach((listener) => listener(JSON.parse(event.data))))
    stream.addEventListener('notification', (event) =>
      notifications.forEach((listener) => listener(JSON.parse((event as MessageEvent<string>).data))),
    )
  },
  onAliyunPushMessageListener: listen(messages),
  onAliyunPushNotiListener: listen(notifications),
}
