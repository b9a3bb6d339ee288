/*
 * Tests the `runAccredit/assetsData` effect against the sandbox server: a late answer must not
 * overwrite a newer one, and a failed load must leave the account as it was.
 */
import { restored, store } from '@/app/store'
import { hidePopup, popups } from '@/core/popup'
import { dispatch } from '@/core/state'
import { setLanguage } from '@/i18n/translate'
import { setToken } from '@/services/http/tokens'

import { correctRuns } from '../../../sandbox/quotas/ledgers'
import { useSandbox } from '../../../tests/useSandbox'

const sandbox = useSandbox()
const path = '/recipe-operation/runServer/toB/assets/runQuantity/merchant/app/getMerchantAssets'

const load = () => dispatch({ type: 'runAccredit/assetsData', payload: '1001' })
/**
 * The non-null assertion relies on `beforeEach` having loaded the account first.
 */
const unassigned = () => store.getState().runAccredit.assetsData.unassignedRunnableQuantity!

beforeAll(() => restored.then(() => setLanguage('zh')))
// Closes a tip left by the test before, which would otherwise still be among the open popups that
// the failure cases compare.
beforeEach(async () => {
  hidePopup('Tip')
  setToken(sandbox().control.signIn('noodle'))
  await load()
})

test('an older answer never replaces a newer one', async () => {
  const before = unassigned()
  sandbox().control.addFault({ path, times: 1, late: 300 })
  const older = load()
  // The load in `beforeEach` made the first request, so a count of two means the delayed one has
  // arrived. Only then may the ledger change and the newer load start.
  while (sandbox().control.requests(path).length < 2) await new Promise((resolve) => setTimeout(resolve, 5))
  correctRuns(sandbox().world, '1001', 7)
  await Promise.all([load(), older])
  expect(unassigned()).toBe(before + 7)
})

// An answer with code 0 but no data raises a tip; a 502 rejects, is caught in the effect and
// raises none.
test.each([
  [{ status: 200, body: { code: 0, data: null } }, [{ title: '请求失败', isTop: true }]],
  [{ status: 502 }, []],
])('after %j the account stays', async (fault, tips) => {
  const before = unassigned()
  sandbox().control.addFault({ path, ...fault })
  await load()
  expect(unassigned()).toBe(before)
  expect(popups.open().map(({ options }) => options)).toMatchObject(tips)
})
