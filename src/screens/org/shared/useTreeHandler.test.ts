/*
 * Runs the hook against a sandbox that answers requests, records them and can be told to fail. The
 * three tests follow when a load starts, which of two overlapping loads wins, and when the tree
 * object must stay the same. A token is set before each of them.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'

import { restored } from '@/app/store'
import { EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import { popups } from '@/core/popup'
import { 获取门店组织树 } from '@/services/authorisation'
import { changing } from '@/services/http/changes'
import { Unanswered } from '@/services/http/failures'
import { setToken } from '@/services/http/tokens'

import { useSandbox } from '../../../../tests/useSandbox'
import { useTreeHandler } from './useTreeHandler'

const sandbox = useSandbox()
const path = '/catering-auth/employee/merchant/app/listOrgUnderAuthScope'
/**
 * The service is fixed once per call of open, so rerender changes ready alone.
 */
const open = (ready: boolean, getDataService = () => 获取门店组织树('1001')) =>
  renderHook((options: { ready: boolean }) => useTreeHandler({ ...options, getDataService }), { initialProps: { ready } })

beforeAll(() => restored)
beforeEach(() => void setToken(sandbox().control.signIn('noodle')))

test('loads when it is ready, and after each refresh of the token even when it is not', async () => {
  const { result, rerender, unmount } = open(false)
  expect(result.current).toMatchObject({ treeHandler: undefined, loading: false })
  rerender({ ready: true })
  expect(result.current.loading).toBe(true)
  await waitFor(() => expect(result.current).toMatchObject({ treeHandler: { rootKey: '1001-R' }, loading: false }))

  rerender({ ready: false })
  // With its name blank, the top node shows its key as label; that proves the second answer has
  // arrived although ready is false.
  sandbox().world.merchants[0]!.orgs[0]!.orgName = ''
  act(() => EventBus.publish(EVENT_REFRESORG))
  await waitFor(() => expect(result.current.treeHandler?.dataSource[0]?.label).toBe('1001-R'))

  // An unmounted hook must no longer listen: the two requests are the first load and the one
  // refresh before this.
  unmount()
  EventBus.publish(EVENT_REFRESORG)
  expect(sandbox().control.requests(path)).toHaveLength(2)
})

test('the newest load counts; a failure is told and leaves the old tree', async () => {
  const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
  // The first answer, an empty list, is held for 150 ms, and getData asks again after 50 ms. The
  // last pause runs until at least 250 ms, so the late answer has come by then and must not
  // replace the 28 nodes.
  sandbox().control.addFault({ path, delay: 150, times: 1, status: 200, body: { code: 0, data: [] } })
  const { result } = open(true)
  await act(async () => {
    await pause(50)
    await result.current.getData()
    await pause(200)
  })
  const { treeHandler } = result.current
  expect(treeHandler?.dataSource).toHaveLength(28)

  sandbox().control.addFault({ path, status: 200, body: { code: 9, msg: '系统忙' } })
  await act(() => result.current.getData())
  expect(result.current).toMatchObject({ loading: false, failed: true })
  expect(result.current.treeHandler).toBe(treeHandler)
  expect(popups.open().at(-1)?.options).toMatchObject({ title: '系统忙' })
})

test('whoever stands deep in the tree stays there when it is read again after a lost change', async () => {
  const getTree = jest.fn(() => 获取门店组织树('1001'))
  const { result } = open(true, getTree)
  await waitFor(() => expect(result.current.treeHandler).toBeDefined())
  const { treeHandler } = result.current
  // An unanswered change may or may not have been carried out, so the tree is read again; the
  // catch takes the rejection made here on purpose.
  await act(() => changing(() => Promise.reject(new Unanswered('请求超时!'))).catch(() => {}))
  await waitFor(() => expect(getTree).toHaveBeenCalledTimes(2))
  // Without waiting for the second answer, the check below could pass before it came and would
  // prove nothing.
  await act(async () => void (await getTree.mock.results[1]!.value))
  expect(result.current.treeHandler).toBe(treeHandler)
})
