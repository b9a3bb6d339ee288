import AsyncStorage from '@react-native-async-storage/async-storage'

import { dispatch, type RootState } from '@/core/state'
import { Storage } from '@/core/storage'
import { secureStore } from '@/platform/device/secureStore'
import { beginSession, signOut } from '@/services/http/session'

import { app } from './app'
import { createModelStore } from './modelStore'
import { persist } from './persist'
import { user } from './user'

const build = () => {
  const onError = jest.fn()
  return { onError, store: createModelStore({ models: [app, user], onError }) }
}

test('a running effect shows until it ends, also by failure; the failure reaches the dispatcher and the report', async () => {
  const { store, onError } = build()
  const run = dispatch({ type: 'user/getUser' })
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
  expect(store.getState().app).toMatchObject({ accessToken: 'old', authList: [], units: [{ unitSymbol: 'g' }] })
  expect(store.getState().app).not.toHaveProperty('orgTreeStatus')

  dispatch({ type: 'app/updateState', payload: { accessToken: 'new' } })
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
  expect(String(await secureStore.read('tokens'))).not.toContain('old')
})

describe('while the phone refuses to write', () => {
  const setTokens = (accessToken: string) => dispatch({ type: 'app/updateState', payload: { accessToken, refreshToken: 'r' } })
  const refuse = (spy: jest.SpyInstance) => spy.mockRejectedValue(new Error('disk is full'))
  const wait = () => jest.advanceTimersByTimeAsync(1000)
  const keptTokens = async () => JSON.parse((await secureStore.read('tokens')) ?? '{}').accessToken

  beforeEach(async () => {
    jest.useFakeTimers()
    const user = { userInfo: { userUid: 'u' }, chefInfo: { merchantId: '1001' } }
    await AsyncStorage.setItem('root', JSON.stringify({ version: 0, user }))
    await persist(build().store)
    setTokens('old')
    await wait()
    expect(await keptTokens()).toBe('old')
  })
  afterEach(() => {
    jest.restoreAllMocks()
    jest.useRealTimers()
  })

  test('a sign-out lasts, whichever store refuses', async () => {
    refuse(jest.spyOn(Storage, 'set'))
    const tokens = refuse(jest.spyOn(secureStore, 'remove'))
    signOut()
    await wait()
    tokens.mockRestore()
    await wait()
    expect(await keptTokens()).toBeUndefined()
    const { store } = build()
    await persist(store)
    expect(store.getState().user.userInfo).toEqual({})
  })

  test('renewed tokens are kept, and those of another session only beside its own data', async () => {
    const slices = refuse(jest.spyOn(Storage, 'set'))
    setTokens('renewed')
    await wait()
    expect(await keptTokens()).toBe('renewed')
    beginSession()
    setTokens('of another space')
    await wait()
    expect(await keptTokens()).toBe('renewed')
    slices.mockRestore()
    await wait()
    expect(await keptTokens()).toBe('of another space')
  })
})
