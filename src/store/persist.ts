import type { Store } from 'redux'

import type { RootState } from '@/core/state'
import { Storage } from '@/core/storage'
import { secureStore } from '@/platform/device/secureStore'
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
  store.dispatch({ type: 'restored', payload: { app, user: goesOn ? user : { ...user, userInfo: {} } } })

  let savedState: RootState | undefined
  let savedTokens = JSON.stringify(keptTokens)
  let saving = false

  /** One save at a time, each of the state current at that moment. */
  async function save() {
    if (saving) return
    saving = true
    try {
      for (let state = store.getState(); state.app !== savedState?.app || state.user !== savedState?.user; state = store.getState()) {
        savedState = state
        await Storage.set(key, { version, app: without(stripPersistedOrgState(state.app), tokenFields), user: state.user } satisfies Saved)
        const nextTokens = JSON.stringify(tokensOf(state.app))
        if (nextTokens !== savedTokens) {
          await secureStore.write(tokenKey, nextTokens)
          savedTokens = nextTokens
        }
      }
    } catch {
      // The next change tries again.
      savedState = undefined
    } finally {
      saving = false
    }
  }

  store.subscribe(() => void save())
  void save()
}
