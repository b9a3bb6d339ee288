import { act, renderHook } from '@testing-library/react-native'

import { popups } from '@/core/popup'
import { Failure } from '@/core/Failure'
import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'

import { usePagedList } from './usePagedList'

type Dish = { id: number }
type Query = { page: number; size: number; filter?: string }
type Answer = ApiEnvelope<PageEnvelope<Dish>>
type Request = { query: Query; answer(...ids: number[]): Promise<void>; refuse(msg: string): Promise<void>; fail(): Promise<void> }

/** A server whose answers the test gives, of lists of three pages. */
function server() {
  const requests: Request[] = []
  const service = (query: Query) =>
    new Promise<Answer>((resolve, reject) => {
      const give = (content: Dish[], fields: object) =>
        act(async () => {
          const data = { content, totalElements: 6, totalPages: 3, last: query.page === 3, number: query.page - 1 }
          resolve({ code: 0, headers: {}, data, ...fields })
        })
      requests.push({
        query,
        answer: (...ids) =>
          give(
            ids.map((id) => ({ id })),
            {},
          ),
        refuse: (msg) => give([], { code: 7, msg }),
        fail: () => act(async () => reject(new Failure('当前网络不可用'))),
      })
    })
  return { requests, service, last: () => requests.at(-1)! }
}

const open = (options?: Parameters<typeof usePagedList<Dish, Query>>[1]) => {
  const { requests, service, last } = server()
  const hook = renderHook((changed: typeof options) => usePagedList(service, { ...options, ...changed }), { initialProps: {} })
  const ids = () => hook.result.current.list.map(({ id }) => id)
  const refresh = (fields?: Partial<Query>) => act(async () => void hook.result.current.handleRefresh(fields))
  const scrollToEnd = () =>
    act(async () => {
      hook.result.current.listBinding.onScrollBeginDrag()
      hook.result.current.listBinding.onEndReached()
    })
  return { ...hook, requests, last, ids, refresh, scrollToEnd }
}
const tips = () => popups.open().flatMap(({ kind, options }) => (kind === 'Tip' ? (options as { title: string }).title : []))
afterEach(() => popups.open().forEach(({ id }) => popups.remove(id)))

test('a page that failed is asked for again, and a refresh that failed begins anew', async () => {
  const { result, requests, last, ids, refresh, scrollToEnd } = open()
  await act(async () => result.current.listBinding.onEndReached())
  expect(requests).toHaveLength(1)
  await last().answer(1, 2)
  await act(async () => result.current.listBinding.onEndReached())
  expect(requests).toHaveLength(1)

  await scrollToEnd()
  await last().refuse('服务器繁忙')
  expect([ids(), result.current.hasError, tips()]).toEqual([[1, 2], true, ['服务器繁忙']])
  await scrollToEnd()
  await last().answer(3, 4)
  expect([ids(), result.current.hasError]).toEqual([[1, 2, 3, 4], false])

  await refresh()
  await last().fail()
  expect([ids(), tips()]).toEqual([[1, 2, 3, 4], ['当前网络不可用']])
  await scrollToEnd()
  await last().answer(5, 6)
  expect(ids()).toEqual([5, 6])
  expect(requests.map(({ query }) => query.page)).toEqual([1, 2, 2, 1, 1])
})

test('only the newest request counts, and none after the screen', async () => {
  const onRefreshEnd = jest.fn()
  const { result, requests, ids, refresh, unmount } = open({ onRefreshEnd })
  await refresh({ filter: 'slow' })
  await refresh({ filter: 'quick' })
  await requests[2]!.answer(3)
  await requests[1]!.answer(2)
  await requests[0]!.fail()
  expect([ids(), result.current.loading, tips(), onRefreshEnd.mock.calls.length]).toEqual([[3], false, [], 1])

  await refresh()
  unmount()
  await requests[3]!.fail()
  expect([tips(), onRefreshEnd.mock.calls.length]).toEqual([[], 1])
})

test('after the last page only a refresh or another query asks again', async () => {
  const { result, requests, last, refresh, scrollToEnd } = open({ initParams: { filter: 'pork' }, initPage: 3, size: 10 })
  await last().answer(1)
  expect(result.current.isLast).toBe(true)
  await scrollToEnd()
  expect(requests).toHaveLength(1)
  await refresh()
  await last().answer(1)
  await refresh({ page: 8 })
  expect(requests.map(({ query }) => query)).toEqual([
    { filter: 'pork', page: 3, size: 10 },
    { filter: 'pork', page: 3, size: 10 },
    { filter: 'pork', page: 8, size: 10 },
  ])
})

test('rows that come twice are left out, except within the first page', async () => {
  const onListChange = jest.fn()
  const { last, ids, scrollToEnd } = open({ uniqKey: 'id', onListChange })
  await last().answer(1, 1)
  expect(ids()).toEqual([1, 1])
  await scrollToEnd()
  await last().answer(1, 2)
  expect(onListChange).toHaveBeenLastCalledWith([{ id: 1 }, { id: 2 }])
  // Rows of the last page were deleted meanwhile.
  await scrollToEnd()
  await last().answer()
  expect(ids()).toEqual([1, 2])
})

test('a list that may not ask yet begins with the first page once it may', async () => {
  const { requests, refresh, rerender } = open({ readyToRequest: false })
  await refresh({ filter: 'pork' })
  expect(requests).toHaveLength(0)
  rerender({ readyToRequest: true })
  expect(requests.map(({ query }) => query)).toEqual([{ page: 1, size: 20 }])
})

test('an answer without data is an empty list, and only a first page turns the spinner', async () => {
  const empty = renderHook(() => usePagedList(async () => ({ code: 0, data: null, headers: {} })))
  await act(async () => {})
  expect(empty.result.current).toMatchObject({ list: [], loading: false, hasError: false })

  const { result, last, scrollToEnd } = open()
  expect(result.current.listBinding.refreshing).toBe(true)
  await last().answer(1, 2)
  await scrollToEnd()
  expect([result.current.loading, result.current.listBinding.refreshing]).toEqual([true, false])
})

test('after a row was removed in place, the row that moved up a page still comes', async () => {
  const { result, last, ids, scrollToEnd } = open({ size: 2, uniqKey: 'id' })
  await last().answer(1, 2)
  await act(async () => result.current.removeRows(({ id }) => id === 1))
  await scrollToEnd()
  expect(last().query.page).toBe(1)
  await last().answer(2, 3)
  await scrollToEnd()
  expect([ids(), last().query.page]).toEqual([[2, 3], 2])
})

test('another query starts anew, and a field that it no longer holds is sent no more', async () => {
  const { rerender, last, ids } = open({ query: { filter: 'hot' } })
  const slow = last()
  rerender({ query: {} })
  expect(last().query).toEqual({ page: 1, size: 20 })
  await last().answer(3)
  await slow.answer(1)
  expect(ids()).toEqual([3])
})
