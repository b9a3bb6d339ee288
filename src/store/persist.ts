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

/** `session` is when it began; the tokens beside it carry the same. */
type Saved = { version: number; session?: number; app?: Partial<AppState>; user?: Partial<RootState['user']> }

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

async function readTokens(): Promise<Partial<TokenRecord> & Pick<Saved, 'session'>> {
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
  // Slices and tokens lie in two stores, and either may have failed to save: the sign-in goes on only if both are of one session. It starts
  // over on a fresh install, where an iPhone still holds old tokens, and when the app ended on the way into a space.
  const goesOn = saved !== null && saved.session === keptTokens.session && isSettled(user)
  let session = saved?.session
  if (!goesOn) await secureStore.remove(tokenKey).catch(() => (session = Date.now()))
  const tokens = tokensOf(goesOn ? keptTokens : first.app)
  // Earlier versions kept the tokens in the slice.
  const app = { ...restoredOver(first.app, stripPersistedOrgState(saved?.app ?? {})), ...tokens }
  const isSignedIn = goesOn && Boolean(app.accessToken)
  store.dispatch({ type: 'restored', payload: { app, user: isSignedIn ? user : { ...user, userInfo: {} } } })

  let running = currentSession()
  let savedSlices: Partial<Saved> = {}
  let savedTokens = JSON.stringify(keptTokens)
  let saving = false

  async function saveSlices({ app, user }: RootState) {
    if (app === savedSlices.app && user === savedSlices.user && session === savedSlices.session) return
    await Storage.set(key, { version, session, app: without(stripPersistedOrgState(app), tokenFields), user } satisfies Saved)
    savedSlices = { session, app, user }
  }

  async function saveTokens({ app }: RootState) {
    const tokens = JSON.stringify({ ...tokensOf(app), session })
    if (tokens === savedTokens) return
    await (app.accessToken || app.refreshToken ? secureStore.write(tokenKey, tokens) : secureStore.remove(tokenKey))
    savedTokens = tokens
  }

  /**
   * One save at a time, each of the state current at that moment. What the phone refuses holds up nothing else; it is tried again for
   * some seconds, and after the next change.
   */
  async function save() {
    if (saving) return
    saving = true
    let state: RootState
    let refusals = 0
    do {
      // Changes that follow each other at once are saved as one.
      await (refusals ? delay(1000) : Promise.resolve())
      state = store.getState()
      if (running !== currentSession()) session = Date.now()
      running = currentSession()
      const outcomes = [await succeeds(saveSlices(state)), await succeeds(saveTokens(state))]
      refusals = outcomes.includes(false) ? refusals + 1 : 0
    } while (state !== store.getState() || (refusals > 0 && refusals < 10))
    saving = false
  }

  store.subscribe(() => void save())
  void save()
}
