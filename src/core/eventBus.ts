// A screen that has changed something tells whoever else shows it, so that it is read again there: its opener by a function among
// the route's parameters, a model by dispatching the effect that reads it, anybody else by an event. What may change without
// this phone's doing is read again on each return instead (`onReturn` of `useLoad` and `usePagedList`).

export const EVENT_REFRESORG = 'EVENT_REFRESORG'
export const EVENT_EDIT_STORE_INFO = 'EVENT_EDIT_STORE_INFO'
export const EVENT_RECIPE_PASSED = 'EVENT_RECIPE_PASSED'
export const EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE = 'EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE'
export const EVENT_BACK_ONLINE = 'EVENT_BACK_ONLINE'

/** Each event with its payload: none, or one value, such as `[storeId: string]`. */
export interface Events {
  /** The token is new, and with it perhaps the user's organisations, stores and rights. */
  [EVENT_REFRESORG]: []
  /** A store was made, changed or deleted. */
  [EVENT_EDIT_STORE_INFO]: []
  /** A draft has passed its test, and is formal from now on. */
  [EVENT_RECIPE_PASSED]: [recipeId: string | number]
  /** The user has left a conversion of recipes that goes on. */
  [EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE]: []
  /** The phone has a network again after it had none. */
  [EVENT_BACK_ONLINE]: []
}

type Handler<N extends keyof Events> = (...payload: Events[N]) => void

const handlers = new Map<keyof Events, Set<Handler<never>>>()

/** Handlers run at once, in the order in which they subscribed. A component subscribes with `useNews`. */
export const EventBus = {
  /** Returns the function that ends the subscription. */
  subscribe<N extends keyof Events>(name: N, handler: Handler<N>): () => void {
    if (!name || !handler) return () => {}
    const subscribed = handlers.get(name) ?? new Set()
    handlers.set(name, subscribed.add(handler))
    return () => EventBus.unsubscribe(name, handler)
  },
  unsubscribe<N extends keyof Events>(name: N, handler: Handler<N>) {
    handlers.get(name)?.delete(handler)
  },
  publish<N extends keyof Events>(name: N, ...payload: Events[N]) {
    for (const handler of [...(handlers.get(name) ?? [])] as Handler<N>[]) handler(...payload)
  },
}
