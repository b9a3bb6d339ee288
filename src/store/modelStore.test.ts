/*
 * Checks how the store shows running effects, and what `persist` saves and brings back. Tokens lie
 * in the secure store and the other slices under `root` in AsyncStorage, so either half can fail
 * without the other. The last group makes one half refuse its writes and then looks at what a
 * restart finds. There, the pair to watch is the access token and the user's id: both present, or
 * both gone.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'

import { dispatch, type RootState } from '@/core/state'
import { Storage } from '@/core/storage'
import { secureStore } from '@/platform/device/secureStore'
import { signOut, startSession } from '@/services/http/session'

import { app } from './app'
import { createModelStore } from './modelStore'
import { persist } from './persist'
import { user } from './user'

const build = () => {
  // A new store takes the place of the connected one, so `dispatch` reaches the store built last.
  // Building again and calling `persist` therefore acts as a restart of the app.
  const onError = jest.fn()
  return { onError, store: createModelStore({ models: [app, user], onError }) }
}

test('a running effect shows until it ends, also by failure; the failure reaches the dispatcher and the report', async () => {
  const { store, onError } = build()
  const run = dispatch({ type: 'user/getUser' })
  // The effect is counted before its first wait, so the flags are already up when `dispatch`
  // returns.
  expect(store.getState().loading).toMatchObject({ global: true, models: { user: true }, effects: { 'user/getUser': true } })
  await expect(run).rejects.toThrow()
  expect(store.getState().loading).toMatchObject({ global: false, models: { user: false }, effects: { 'user/getUser': false } })
  expect(onError).toHaveBeenCalledTimes(1)
})

test('tokens move to the protected store, and keys of the organisation tree are dropped', async () => {
  const stored = {
    app: { accessToken: 'old', refreshToken: 'r', orgTreeStatus: 'ready', units: [{ unitSymbol: 'g' }] },
    user: { storeId: '7' },
  }
  await AsyncStorage.setItem('root', JSON.stringify({ version: 0, ...stored }))
  const { store } = build()
  await persist(store)
  // The stored record has no `authList`; the empty list comes from the model's starting state.
  expect(store.getState().app).toMatchObject({ accessToken: 'old', authList: [], units: [{ unitSymbol: 'g' }] })
  expect(store.getState().app).not.toHaveProperty('orgTreeStatus')

  dispatch({ type: 'app/updateState', payload: { accessToken: 'new' } })
  // `dispatch` does not wait for saving, so the timers get one turn before the stores are read.
  await new Promise((resolve) => setTimeout(resolve, 0))
  expect(await AsyncStorage.getItem('root')).not.toContain('accessToken')
  expect(JSON.parse((await secureStore.read('tokens'))!)).toMatchObject({ accessToken: 'new', refreshToken: 'r' })

  const next = build().store
  await persist(next)
  expect(next.getState()).toMatchObject({ app: { accessToken: 'new' }, user: { storeId: '7' } } as Partial<RootState>)
})

test.each<[string, string | null]>([
  ['of a record that cannot be read', '{broken'],
  ['of a fresh install', null],
  // As earlier versions wrote them for personal spaces.
  ...[null, { chefId: '1' }, { chefId: '1', merchantId: null }].map((chefInfo): [string, string] => [
    `of a user in no space (${JSON.stringify(chefInfo)})`,
    JSON.stringify({ version: 0, app: { accessToken: 'old' }, user: { userInfo: { userUid: 'u' }, chefInfo } }),
  ]),
])('the tokens %s are deleted, and nobody is signed in', async (_case, root) => {
  await secureStore.write('tokens', JSON.stringify({ accessToken: 'old', refreshToken: 'r' }))
  await (root === null ? AsyncStorage.removeItem('root') : AsyncStorage.setItem('root', root))
  const { store } = build()
  await persist(store)
  expect(store.getState().app).toMatchObject({ accessToken: '', refreshToken: '' })
  expect(store.getState().user.userInfo).toEqual({})
  // `read` may give null once the tokens are deleted, hence the conversion to a string.
  expect(String(await secureStore.read('tokens'))).not.toContain('old')
})

describe('while the phone refuses to write', () => {
  const answer = (token: string) => ({ access_token: token, refresh_token: 'r', expires_in: 1000 })
  // For the tokens both writing and removing fail, so a sign-out can neither overwrite nor delete
  // them. For the slices only `set` fails.
  const refuse = (where: 'slices' | 'tokens'): jest.SpyInstance[] => {
    const refusal = new Error('disk is full')
    if (where === 'slices') return [jest.spyOn(Storage, 'set').mockRejectedValue(refusal)]
    return (['write', 'remove'] as const).map((name) => jest.spyOn(secureStore, name).mockRejectedValue(refusal))
  }
  // Moves the fake clock and lets promises settle in between, so delayed saves and retries run
  // without real waiting.
  const wait = (seconds = 1) => jest.advanceTimersByTimeAsync(seconds * 1000)
  const restart = async () => {
    const { store } = build()
    await persist(store)
    const { app, user } = store.getState()
    return [app.accessToken, user.userInfo.userUid]
  }

  // The fake clock must be in place before the store is built and a save is planned. The last
  // check proves that token and user were really stored, so that an empty result later comes from
  // the sign-out and not from a missing save.
  beforeEach(async () => {
    jest.useFakeTimers()
    await restart()
    startSession(answer('old'))
    dispatch({ type: 'user/updateState', payload: { userInfo: { userUid: 'u' }, chefInfo: { merchantId: '1001' } } })
    await wait()
    expect(await restart()).toEqual(['old', 'u'])
  })
  afterEach(() => {
    jest.restoreAllMocks()
    jest.useRealTimers()
  })

  test.each(['slices', 'tokens'] as const)('a sign-out lasts, though the %s stay for good', async (where) => {
    const tries = refuse(where)
    signOut()
    await wait(60)
    // The tries of the first minute are counted; a second minute must add none, which shows that
    // retrying comes to an end.
    const tried = tries.flatMap(({ mock }) => mock.calls).length
    await wait(60)
    expect(tries.flatMap(({ mock }) => mock.calls)).toHaveLength(tried)
    expect(await restart()).toEqual(['', undefined])
  })

  test('a sign-out that both stores have refused is saved once they take it', async () => {
    const refused = [...refuse('slices'), ...refuse('tokens')]
    signOut()
    await wait()
    // The refusals last for one second of the clock, then the real functions return and a later
    // try has to succeed.
    refused.forEach((spy) => spy.mockRestore())
    await wait()
    expect(await restart()).toEqual(['', undefined])
  })

  test('renewed tokens are kept without the slices', async () => {
    refuse('slices')
    dispatch({ type: 'app/updateState', payload: { accessToken: 'renewed' } })
    await wait()
    expect(await restart()).toEqual(['renewed', 'u'])
  })

  // The saved data belongs to merchant 1001 while the new token belongs to 1002. Whichever half
  // stays old, a restart must not join the two, so it finds nobody signed in.
  test.each(['slices', 'tokens'] as const)("no tokens stand beside another space's data, though the %s stay", async (where) => {
    refuse(where)
    startSession(answer('new'))
    dispatch({ type: 'user/updateState', payload: { chefInfo: { merchantId: '1002' } } })
    await wait()
    expect(await restart()).toEqual(['', undefined])
  })
})
