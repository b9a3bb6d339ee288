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

/** Whose data had not come when the app ended, on the way into a space, signs in again. */
const enteredUser = (user: RootState['user']): RootState['user'] => (Object.keys(user.chefInfo).length ? user : { ...user, userInfo: {} })

/** Brings back the slices `app` and `user` of the last run, and from then on saves them after each change. */
export async function persist(store: Store<RootState>): Promise<void> {
  const [saved, tokens] = await Promise.all([readSaved(), readTokens()])
  const first = store.getState()
  // Fields that a stored slice lacks keep their first values; earlier versions kept the tokens in the slice.
  const app = { ...first.app, ...stripPersistedOrgState(saved?.app ?? {}), ...tokens }
  store.dispatch({ type: 'restored', payload: { app, user: enteredUser({ ...first.user, ...saved?.user }) } })

  let savedState: RootState | undefined
  let savedTokens = JSON.stringify(tokens)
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
