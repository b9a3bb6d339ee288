/** The state of every model by its namespace; each model adds its own by declaration merging. */
export interface RootState {
  loading: { global: boolean; models: Record<string, boolean>; effects: Record<string, boolean> }
}

/** The actions of every model: "namespace/name" to what it takes and gives; each model adds its own. */
export interface Actions {
  /** Every model that belongs to the signed-in user, or to the space, starts afresh. */
  sessionEnded: () => void
}

export type ActionType = keyof Actions & string
type Payload<T extends ActionType> = Actions[T] extends (...values: infer V) => unknown ? V[0] : never
export type Action<T extends ActionType = ActionType> = {
  [K in T]: undefined extends Payload<K> ? { type: K; payload?: Payload<K> } : { type: K; payload: Payload<K> }
}[T]
type Result<T extends ActionType> = Actions[T] extends (...values: never[]) => infer R ? R : never

type Handle = { getState(): RootState; dispatch(action: { type: string; payload?: unknown }): unknown }

let built: Handle | undefined

/** The store hands itself over once it stands, so that lower floors can use it. */
export function connectStore(handle: Handle) {
  built = handle
}

// For code outside screens. Before the store is built there is no state, and an action changes nothing.

export const getState = (): Partial<RootState> => built?.getState() ?? {}

export const dispatch = <T extends ActionType>(action: Action<T>): Result<T> => built?.dispatch(action) as Result<T>
