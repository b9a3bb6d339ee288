/*
 * Turns a list of models into one Redux store. An action whose type names an effect is caught by
 * the middleware, which runs the effect and returns its promise; other actions go on to `reduce`,
 * which finds the model by the part before the slash. The two share the `running` counts: the
 * middleware changes them and then dispatches `loading/changed`, on which `reduce` rebuilds the
 * loading flags.
 */
import { applyMiddleware, legacy_createStore as createStore, type Middleware, type UnknownAction } from 'redux'

import { type Actions, connectStore, type RootState } from '@/core/state'

type Slice = Exclude<keyof RootState, 'loading'>
/**
 * Picks the actions of one namespace and strips the prefix: `app/getUnits` becomes `getUnits`. The
 * two common reducers are left out, so a model need not define them.
 */
type Own<N extends string> = {
  [K in keyof Actions as K extends `${N}/${infer A}` ? Exclude<A, 'updateState' | 'resetState'> : never]: Actions[K]
}
/**
 * What returns a promise is an effect; the rest are reducers, which take the state and the
 * action's first argument.
 */
type Effects<O> = { [A in keyof O as O[A] extends (...values: never[]) => Promise<unknown> ? A : never]: O[A] }
type Reducers<O, S> = {
  [A in keyof O as O[A] extends (...values: never[]) => Promise<unknown> ? never : A]: O[A] extends (...values: infer V) => unknown
    ? (state: S, payload: V[0]) => S
    : never
}

/** A named part of the state with what may change it. Every model has the reducers `updateState` and `resetState`. */
type Model<N extends Slice = Slice> = {
  namespace: N
  state: RootState[N]
  /** Starts afresh when the user signs out or changes space. */
  endsWithSession?: boolean
  reducers: Reducers<Own<N>, RootState[N]>
  effects: Effects<Own<N>>
}

/**
 * Returns the model as it is; the call lets the compiler infer the namespace and check state,
 * reducers and effects against it.
 */
export const defineModel = <N extends Slice>(model: Model<N>): Model<N> => model

type ModelStoreOptions = {
  models: { [N in Slice]: Model<N> }[Slice][]
  /** Told of each effect that failed; the dispatcher gets the failure too. */
  onError: (failure: unknown) => void
}

type AnyAction = UnknownAction & { payload?: unknown }
type AnyModel = {
  namespace: Slice
  state: object
  endsWithSession?: boolean
  reducers: Record<string, (state: object, payload: unknown) => object>
  effects: Record<string, (payload: unknown) => Promise<unknown>>
}

/** Builds the one store and makes it known to the floors below. */
export function createModelStore({ models: given, onError }: ModelStoreOptions) {
  const models = given as unknown as AnyModel[]
  const effects = new Map(
    models.flatMap(({ namespace, effects }) => Object.entries(effects).map(([name, effect]) => [`${namespace}/${name}`, effect])),
  )
  // Counts instead of flags, as one effect may run twice at once: the count goes 1, 2, 1, 0, and
  // the effect shows as running until the last run ends.
  const running = new Map<string, number>()

  const first = {
    ...Object.fromEntries(models.map(({ namespace, state }) => [namespace, state])),
    loading: { global: false, models: {}, effects: {} },
  } as RootState

  function reduce(state: RootState = first, action: AnyAction): RootState {
    if (action.type === 'loading/changed') return { ...state, loading: loadingState(state.loading) }
    if (action.type === 'sessionEnded') {
      const ended = models.filter(({ endsWithSession }) => endsWithSession).map(({ namespace, state }) => [namespace, state])
      return { ...state, ...Object.fromEntries(ended) }
    }
    // Restored slices replace the present ones whole, so the payload must carry complete slices.
    if (action.type === 'restored') return { ...state, ...(action.payload as object) }
    const [namespace, name] = action.type.split('/')
    const model = models.find((candidate) => candidate.namespace === namespace)
    // Actions of no model, such as the one Redux sends at the start, leave the state as it is.
    if (!model) return state
    const slice = state[model.namespace]
    if (name === 'updateState') return { ...state, [model.namespace]: { ...slice, ...(action.payload as object) } }
    if (name === 'resetState') return { ...state, [model.namespace]: model.state }
    const reducer = model.reducers[name ?? '']
    return reducer ? { ...state, [model.namespace]: reducer(slice, action.payload) } : state
  }

  function loadingState(before: RootState['loading']): RootState['loading'] {
    const now = [...effects.keys()].filter((type) => running.get(type))
    // Flags once raised stay in the record as false.
    const off = (flags: Record<string, boolean>) => Object.fromEntries(Object.keys(flags).map((key) => [key, false]))
    return {
      global: now.length > 0,
      models: { ...off(before.models), ...Object.fromEntries(now.map((type) => [type.split('/')[0], true])) },
      effects: { ...off(before.effects), ...Object.fromEntries(now.map((type) => [type, true])) },
    }
  }

  const runEffects: Middleware = (api) => (next) => (given) => {
    const action = given as AnyAction
    const effect = effects.get(action.type)
    // An effect's action stops here and does not reach the reducers.
    if (!effect) return next(action)
    const count = (change: number) => {
      running.set(action.type, (running.get(action.type) ?? 0) + change)
      api.dispatch({ type: 'loading/changed' })
    }
    const run = async () => {
      count(1)
      try {
        return await effect(action.payload)
      } catch (failure) {
        onError(failure)
        throw failure
      } finally {
        // Runs after success and failure alike; without it the effect would show as running for
        // good.
        count(-1)
      }
    }
    // The `catch` below makes a second promise and only keeps an unwatched failure from being
    // reported as unhandled; `result` itself still rejects for whoever awaits it.
    const result = run()
    // Who needs the failure awaits the result; nobody has to.
    result.catch(() => {})
    return result
  }

  const store = createStore(reduce, applyMiddleware(runEffects))
  connectStore(store)
  return store
}
