/*
 * Tests the update check against a mocked release service, with the real store, storage and popup
 * list. The cases count on 162 as the running build. They cover when a silent check interrupts,
 * when an offer is news, how a failed request ends, and how often an installed update is reported.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'

import { restored, store } from '@/app/store'
import { navigationRef } from '@/core/navigation'
import { popups } from '@/core/popup'
import { Storage } from '@/core/storage'
import { languageReady } from '@/i18n/languageChoice'
import * as appRelease from '@/services/appRelease'

import { checkUpdateSuccess, checkVersion } from './checkVersion'

const hour = 60 * 60 * 1000
/**
 * Mode 0 is the optional one in these cases, and 1 the forced one.
 */
const offer = (build: number, upgradeMode = 0) =>
  jest.spyOn(appRelease, 'getAppNewVersion').mockResolvedValue({
    code: 0,
    headers: {},
    data: { build, upgradeMode, version: '2.4.0', updateInfo: [], upgradeResId: 'r', taskId: 't' },
  })
const isShown = () => popups.open().some(({ kind }) => kind === 'AppUpdate')

// The store and the language load asynchronously; a late restore could overwrite what a test
// dispatches.
beforeAll(() => Promise.all([restored, languageReady]))
beforeEach(async () => {
  // Postponements and open popups outlive a test, and would decide the next case.
  await AsyncStorage.clear()
  popups.open().forEach(({ id }) => popups.remove(id))
})

test.each([
  ['a newer build', 163, 0, undefined, true],
  ['the running build', 162, 0, undefined, false],
  ['a build postponed 11 hours ago', 163, 0, 11, false],
  ['a build postponed 13 hours ago', 163, 0, 13, true],
  ['a newer one than the postponed', 164, 0, 11, true],
  ['a forced one, though postponed', 163, 1, 11, true],
  ['an unknown mode', 163, 7, undefined, false],
])('a silent check and %s', async (_name, build, mode, postponedHours, shown) => {
  // The postponed build is 163 throughout, so the case that offers 164 shows that a postponement
  // holds for one build.
  if (postponedHours) {
    await Storage.set('IGNORE_BUILD', 163)
    await Storage.set('IGNORE_BUILD_TIME', String(Date.now() - postponedHours * hour))
  }
  offer(build, mode)
  const onNext = jest.fn()
  await checkVersion({ silent: true, onNext })
  expect(isShown()).toBe(shown)
  // A shown dialog holds `onNext` back until the user postpones; without a dialog the check calls
  // it itself.
  expect(onNext).toHaveBeenCalledTimes(shown ? 0 : 1)
})

test('an offer is news only until it has been read', async () => {
  // Without a ready navigation the route counts as "AuthLoading", where no offer is news.
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true)
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'Main', name: 'Main' })
  offer(163)
  // The first round leaves its popup open, so the second finds it there and offers it as no news.
  for (const isNews of [true, false]) {
    await checkVersion({ silent: true })
    expect(popups.open()).toMatchObject([{ options: { isNews } }])
  }
  jest.restoreAllMocks()
})

test('a failed check lets the start go on', async () => {
  jest.spyOn(appRelease, 'getAppNewVersion').mockRejectedValue(new Error('no network'))
  const onNext = jest.fn()
  await checkVersion({ silent: true, onNext })
  expect(onNext).toHaveBeenCalledTimes(1)
})

test.each([162, '162'])('an installed update is reported until the service has heard it, and once (%p)', async (build) => {
  // The first start fails and keeps the task, the second succeeds and clears it, and the third has
  // nothing to report: two calls in all. The string '162' passes because the build is compared as
  // a number.
  const report = jest.spyOn(appRelease, 'reportUpgrade').mockClear().mockRejectedValueOnce(new Error('no network'))
  report.mockResolvedValue({ code: 0, data: null, headers: {} })
  store.dispatch({ type: 'app/updateState', payload: { update: { taskId: 't1', build: build as number } } })
  for (let start = 0; start < 3; start++) await checkUpdateSuccess()
  expect(report.mock.calls).toEqual([['t1'], ['t1']])
})
