import type { Store } from 'redux'

import { delay } from '@/core/delay'
import type { RootState } from '@/core/state'
import { Storage } from '@/core/storage'
import { secureStore } from '@/platform/device/secureStore'
import { currentSession } from '@/services/http/session'
import type { TokenRecord } from '@/services/http/tokens'

import type { AppState } from './app'

const key = 'root'
const tokenKey = 'tokens'
const version = 0

type Saved = { version: number; app?: Partial<AppState>; user?: Partial<RootState['user']> }

/** Keys of the organisation tree that earlier versions kept in the `app` slice. */
const orgKeys = [
  'appTreeHandler',
  'orgTreeStatus',
  'orgTreeError',
  'appTreeSelectedKeys',
  'appTreeSelectedStores',
  'allStoreIds',
  'appRecipeEditOrgAuthMap',
  'appTreeDevices',
]
const tokenFields = ['accessToken', 'refreshToken', 'expiresTime', 'expiresIn'] as const

const without = <T extends object>(record: T, keys: readonly string[]) =>
  Object.fromEntries(Object.entries(record).filter(([field]) => !keys.includes(field))) as T

/** Fields that a stored slice lacks, or holds as null, keep their first values. */
const restoredOver = <S extends object>(first: S, stored: Partial<S> | null | undefined): S => ({
  ...first,
  ...Object.fromEntries(Object.entries(stored ?? {}).filter(([, value]) => value !== null)),
})

const stripPersistedOrgState = (app: Partial<AppState>) => without(app, orgKeys)

const tokensOf = (app: Partial<AppState>): Partial<TokenRecord> =>
  Object.fromEntries(tokenFields.filter((field) => app[field] !== undefined).map((field) => [field, app[field]]))

const readSaved = (): Promise<Saved | null> => Storage.get<Saved | null>(key).catch(() => null)

async function readTokens(): Promise<Partial<TokenRecord>> {
  try {
    return JSON.parse((await secureStore.read(tokenKey)) ?? '{}')
  } catch {
    return {}
  }
}

const succeeds = (work: Promise<void>) =>
  work.then(
    () => true,
    () => false,
  )

/** Nobody is signed in, or the data has come that the session in a space begins with. */
const isSettled = ({ userInfo, chefInfo }: RootState['user']) => !userInfo.userUid || chefInfo.merchantId != null

/** Brings back the slices `app` and `user` of the last run, and from then on saves them after each change. */
export async function persist(store: Store<RootState>): Promise<void> {
  const [saved, keptTokens] = await Promise.all([readSaved(), readTokens()])
  const first = store.getState()
  const user = restoredOver(first.user, saved?.user)
  // On a fresh install, where an iPhone still holds the last one's tokens, and on the way into a space a sign-in starts over.
  const goesOn = saved !== null && isSettled(user)
  if (!goesOn) await secureStore.remove(tokenKey).catch(() => {})
  const tokens = goesOn ? keptTokens : tokensOf(first.app)
  // Earlier versions kept the tokens in the slice.
  const app = { ...restoredOver(first.app, stripPersistedOrgState(saved?.app ?? {})), ...tokens }
  const isSignedIn = goesOn && Boolean(app.accessToken)
  store.dispatch({ type: 'restored', payload: { app, user: isSignedIn ? user : { ...user, userInfo: {} } } })

  let savedState: RootState | undefined
  let savedTokens = JSON.stringify(keptTokens)
  let savedSession = currentSession()
  let saving = false

  async function saveSlices(state: RootState) {
    if (state.app === savedState?.app && state.user === savedState.user) return
    const session = currentSession()
    await Storage.set(key, { version, app: without(stripPersistedOrgState(state.app), tokenFields), user: state.user } satisfies Saved)
    savedState = state
    savedSession = session
  }

  async function saveTokens({ app }: RootState) {
    const tokens = JSON.stringify(tokensOf(app))
    if (tokens === savedTokens) return
    if (!app.accessToken && !app.refreshToken) await secureStore.remove(tokenKey)
    // Those of a new session wait for its slices.
    else if (savedSession === currentSession()) await secureStore.write(tokenKey, tokens)
    else return
    savedTokens = tokens
  }

  /** One save at a time, each of the state current at that moment. What the phone refuses holds up nothing else, and is tried again. */
  async function save() {
    if (saving) return
    saving = true
    let saved: RootState | undefined
    while (saved !== store.getState()) {
      const state = store.getState()
      const outcomes = [await succeeds(saveSlices(state)), await succeeds(saveTokens(state))]
      if (outcomes.includes(false)) await delay(1000)
      else saved = state
    }
    saving = false
  }

  store.subscribe(() => void save())
  void save()
}
