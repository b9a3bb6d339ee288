export const EVENT_REFRESORG = 'EVENT_REFRESORG'
export const EVENT_EDIT_STORE_INFO = 'EVENT_EDIT_STORE_INFO'
export const EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE = 'EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE'
export const EVENT_BACK_ONLINE = 'EVENT_BACK_ONLINE'

type Handler = (payload?: unknown) => void

const handlers = new Map<string, Set<Handler>>()

/** Tells screens of changes made elsewhere. Handlers run at once, in the order in which they subscribed. */
export const EventBus = {
  /** Returns the function that ends the subscription. */
  subscribe(name: string, handler: Handler): () => void {
    if (!name || !handler) return () => {}
    const subscribed = handlers.get(name) ?? new Set()
    handlers.set(name, subscribed.add(handler))
    return () => EventBus.unsubscribe(name, handler)
  },
  unsubscribe(name: string, handler: Handler) {
    handlers.get(name)?.delete(handler)
  },
  publish(name: string, payload?: unknown) {
    for (const handler of [...(handlers.get(name) ?? [])]) handler(payload)
  },
}
