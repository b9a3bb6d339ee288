/*
 * Drives the paged list through its hook, and once `readPages` directly, and compares the rows
 * shown with the pages asked for. With `server`, requests queue up unanswered, so a test can
 * answer them late, out of order or never, which is how overlapping reads are staged. Where the
 * moment of an answer doesn't matter, a small service answers at once. Open popups outlive a
 * rendered hook, so they are cleared after each test.
 */
import { act, renderHook } from '@testing-library/react-native'

import { Failure } from '@/core/Failure'
import { popups } from '@/core/popup'
import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'
import { changing, readAgain, rereadOld } from '@/services/http/changes'
import { dataOf } from '@/services/http/dataOf'
import { Unanswered } from '@/services/http/failures'

import { type Paging, readPages } from './readPages'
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
          // The totals are fixed, whatever ids are given: here the count never falls, so no
          // reading starts over for that reason. Page 3 is the last by its number alone.
          const data = { content, totalElements: 6, totalPages: 3, last: query.page === 3, number: query.page - 1 }
          // The fields come last, so that the code 7 of `refuse` replaces the 0. A refusal is thus
          // an answer that arrives, while `fail` rejects the promise.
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
  // A function, because the newest request is another one after each step of a test.
  return { requests, service, last: () => requests.at(-1)! }
}

type Options = Parameters<typeof usePagedList<Dish, Query>>[2]

const open = (options?: Options, first: { filter?: string } = {}) => {
  const { requests, service, last } = server()
  // The props of a rerender replace the earlier ones as a whole, so `rerender({})` drops the
  // filter, while the `options` given to `open` stay unless a prop of the same name overrides
  // them.
  const hook = renderHook(
    ({ filter, ...changed }: Options & { filter?: string }) => usePagedList(service, { filter }, { ...options, ...changed }),
    {
      initialProps: first,
    },
  )
  const ids = () => hook.result.current.list.map(({ id }) => id)
  // The result is not awaited: the answer comes only from a later line of the test.
  const refresh = () => act(async () => void hook.result.current.handleRefresh())
  const scrollToEnd = () =>
    act(async () => {
      // Reaching the end asks for a page only after a drag has begun, so both events are needed.
      hook.result.current.listBinding.onScrollBeginDrag()
      hook.result.current.listBinding.onEndReached()
    })
  return { ...hook, requests, last, ids, refresh, scrollToEnd }
}
const tips = () => popups.open().flatMap(({ kind, options }) => (kind === 'Tip' ? (options as { title: string }).title : []))
afterEach(() => popups.open().forEach(({ id }) => popups.remove(id)))

test('a list that only waits, as that of a covered screen, keeps its rows until they are read again', async () => {
  const { rerender, ids, last } = open()
  await last().answer(1, 2)
  rerender({ ready: false })
  rerender({ ready: true })
  expect(ids()).toEqual([1, 2])
  // Answering a settled request again changes nothing, so the new rows also prove that the return
  // has sent a request of its own.
  await last().answer(2, 3)
  expect(ids()).toEqual([2, 3])
})

test('a page that failed is asked for again, and a refresh that failed begins anew', async () => {
  const { result, requests, last, ids, refresh, scrollToEnd } = open()
  await act(async () => result.current.listBinding.onEndReached())
  expect(requests).toHaveLength(1)
  await last().answer(1, 2)
  // The first page has come and more would follow, but without a drag the end asks for nothing.
  await act(async () => result.current.listBinding.onEndReached())
  expect(requests).toHaveLength(1)

  await scrollToEnd()
  await last().refuse('服务器繁忙')
  expect([ids(), result.current.hasError, tips()]).toEqual([[1, 2], true, ['服务器繁忙']])
  // A failed page doesn't move `passed` in `readPages`: it is still 20, and 20 / 20 leads to page
  // 2 again.
  await scrollToEnd()
  await last().answer(3, 4)
  expect([ids(), result.current.hasError]).toEqual([[1, 2, 3, 4], false])

  await refresh()
  await last().fail()
  expect([ids(), tips()]).toEqual([[1, 2, 3, 4], ['当前网络不可用']])
  // A refresh resets `passed` before it asks, so after its failure the next scroll begins with
  // page 1, though the old rows are still shown.
  await scrollToEnd()
  await last().answer(5, 6)
  expect(ids()).toEqual([5, 6])
  expect(requests.map(({ query }) => query.page)).toEqual([1, 2, 2, 1, 1])
})

test('another question starts anew: nothing of the old one stays, and no answer to it counts', async () => {
  const { result, requests, last, ids, rerender, unmount } = open()
  await last().answer(1, 2)
  expect([ids(), result.current.total]).toEqual([[1, 2], 6])
  rerender({ filter: 'slow' })
  expect([ids(), result.current.total, result.current.loading]).toEqual([[], undefined, true])
  rerender({ filter: 'quick' })
  await requests[2]!.answer(3)
  // The older question is answered last. If its answer counted, row 2 would take the place of row
  // 3.
  await requests[1]!.answer(2)
  expect([ids(), result.current.loading, tips()]).toEqual([[3], false, []])

  rerender({})
  // `toEqual` overlooks keys that are undefined, so this holds whether `filter` is left out or
  // sent as undefined.
  expect(last().query).toEqual({ page: 1, size: 20 })
  await last().fail()
  expect([ids(), result.current.total, result.current.hasError]).toEqual([[], undefined, true])
  unmount()
})

test('a refresh in the same moment as another question asks once, and for that', async () => {
  const { result, requests, last, rerender } = open({}, { filter: 'pork' })
  await last().answer(1)
  // Nothing is awaited before the new filter arrives. A refresh that asked at once would show up
  // as a second 'pork'.
  void result.current.handleRefresh()
  rerender({ filter: 'beef' })
  // Lets waiting effects and promise callbacks run before the requests are counted.
  await act(async () => {})
  expect(requests.map(({ query }) => query.filter)).toEqual(['pork', 'beef'])
})

test('a filter that was looked at or given up leaves the first question, and is sent as it is', async () => {
  const { result, requests, last, ids, rerender, refresh } = open()
  const { asked } = result.current
  await last().answer(1, 2)
  rerender({ filter: '' })
  // Undefined and '' are the same question, so nothing is asked again; the next refresh
  // nevertheless sends the '' as it was given.
  expect([ids(), result.current.asked, requests.length]).toEqual([[1, 2], asked, 1])
  await refresh()
  expect(last().query).toEqual({ page: 1, size: 20, filter: '' })
  rerender({ filter: 'pork' })
  rerender({ filter: '' })
  expect(result.current.asked).toBe(asked)
})

test('after the last page only a refresh or another question asks again', async () => {
  // The server calls page 3 the last, so with `initPage: 3` the very first answer ends the list.
  const { result, requests, last, refresh, scrollToEnd } = open({ initPage: 3, size: 10 })
  await last().answer(1)
  expect(result.current.isLast).toBe(true)
  await scrollToEnd()
  expect(requests).toHaveLength(1)
  await refresh()
  expect(requests.map(({ query }) => query)).toEqual([
    { page: 3, size: 10 },
    { page: 3, size: 10 },
  ])
})

test('rows that come twice are left out, except within the first page', async () => {
  const { last, ids, scrollToEnd } = open({ uniqKey: 'id' })
  await last().answer(1, 1)
  expect(ids()).toEqual([1, 1])
  await scrollToEnd()
  // Joining looks at the whole list: 1, 1 and 1, 2 become 1, 2, so the repetition within the first
  // page goes now too.
  await last().answer(1, 2)
  // Rows of the last page were deleted meanwhile.
  await scrollToEnd()
  // The page has no rows, but `totalPages` is still 3, so the list doesn't count as empty and
  // keeps what it has.
  await last().answer()
  expect(ids()).toEqual([1, 2])
})

test('rows without a key are no repetition of each other', async () => {
  const names = ['Li', 'Wang', 'Zhang', 'Chen']
  // The page comes without an envelope and without `last`; as it holds rows, more are expected
  // after it.
  const service = async ({ page, size }: Query) => ({
    content: names.slice((page - 1) * size, page * size).map((name) => ({ processId: '', name })),
    totalElements: names.length,
  })
  const { result } = renderHook(() => usePagedList(service, {}, { size: 2, uniqKey: 'processId' }))
  await act(async () => {})
  await act(async () => result.current.handleLoadMore())
  expect(result.current.list.map(({ name }) => name)).toEqual(names)
})

test('a list never says "nothing" before it could ask, and fails with what it needs', async () => {
  const reload = jest.fn()
  const { result, requests, refresh, rerender } = open({ needs: [{ failed: false, reload }] })
  await refresh()
  expect([requests.length, result.current.loading]).toEqual([0, true])
  rerender({ needs: [{ failed: true, reload }] })
  expect(result.current).toMatchObject({ loading: false, hasError: true })
  await refresh()
  // Each of the two refreshes reloads what the list needs instead of asking for the list itself.
  expect(reload).toHaveBeenCalledTimes(2)
  rerender({ needs: [{ data: 'stores', failed: false, reload }] })
  expect(requests.map(({ query }) => query)).toEqual([{ page: 1, size: 20 }])
})

test('an answer without data is an empty list, and only a first page turns the spinner', async () => {
  const empty = renderHook(() => usePagedList(async () => ({ code: 0, data: null, headers: {} }), {}))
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
  // `passed` falls from 2 to 1, and 1 / 2 rounded down leads to page 1 again, where row 3 now
  // stands. Page 2 would begin with row 4.
  await act(async () => result.current.removeRows(({ id }) => id === 1))
  await scrollToEnd()
  expect(last().query.page).toBe(1)
  await last().answer(2, 3)
  await scrollToEnd()
  expect([ids(), last().query.page]).toEqual([[2, 3], 2])
})

test('an answer that still holds a row which was removed meanwhile is asked for again', async () => {
  const { result, requests, last, ids, refresh, scrollToEnd } = open({ size: 2, uniqKey: 'id' })
  const remove = (gone: number) => act(async () => result.current.removeRows(({ id }) => id === gone))
  await last().answer(1, 2)
  await refresh()
  await remove(1)
  // This answer was asked for before the removal and would bring row 1 back, so it is dropped and
  // page 1 is read once more.
  await last().answer(1, 2)
  await last().answer(2, 3)
  expect(ids()).toEqual([2, 3])

  await scrollToEnd()
  await remove(2)
  // The removal has lowered `passed` from 2 to 1, so the repeated reading asks for page 1 instead
  // of page 2.
  await last().answer(4, 5)
  await last().answer(3, 4)
  expect([ids(), requests.map(({ query }) => query.page)]).toEqual([
    [3, 4],
    [1, 1, 1, 2, 1],
  ])
})

test('a row that moves up a page as a colleague removes another is not passed over', async () => {
  const content = [1, 2, 3, 4, 5, 6].map((id) => ({ id }))
  const service = async ({ page, size }: Query) => {
    const data = { content: content.slice((page - 1) * size, page * size), totalElements: content.length }
    return { code: 0, headers: {}, data }
  }
  const { result } = renderHook(() => usePagedList<Dish, Query>(service, {}, { size: 2, uniqKey: 'id' }))
  await act(async () => {})
  // Page 2 now holds 4 and 5, and row 3 has moved up to page 1. The total falls from 6 to 5, so
  // the reading steps back by one page, 1 / 2 rounded up, and reads both pages again.
  content.shift()
  await act(async () => result.current.handleLoadMore())
  expect(result.current.list.map(({ id }) => id)).toEqual([2, 3, 4, 5])
})

const loseChange = () =>
  act(async () => {
    await changing(() => Promise.reject(new Unanswered('请求超时!'))).catch(() => {})
    // A timer runs after the promise callbacks that are already queued, so a reading that the lost
    // change sets off has begun by then.
    await new Promise((resolve) => setTimeout(resolve))
  })

test('rows that a lost change has made doubtful are read again page by page, after the next page that the user asks for', async () => {
  const { requests, last, ids, scrollToEnd } = open({ size: 2, uniqKey: 'id' })
  const pages = () => requests.map(({ query }) => query.page)
  await last().answer(1, 2)
  await scrollToEnd()
  await last().answer(3, 4)
  await loseChange()
  expect(pages()).toEqual([1, 2, 1])
  // A silent reading doesn't set `loading`, so the user's page 3 is not held up; it takes the
  // place of that reading, which starts again from page 1 afterwards.
  await scrollToEnd()
  await last().answer(5, 6)
  expect([ids(), pages()]).toEqual([
    [1, 2, 3, 4, 5, 6],
    [1, 2, 1, 3, 1],
  ])
  // An answer to the reading that was given up leads to no further request.
  await requests[2]!.answer(1, 2)
  // The three pages are asked for one by one, each only after the answer to the one before; rows
  // are replaced when all have come.
  await last().answer(2, 3)
  await last().answer(4, 5)
  await last().answer(6)
  expect([ids(), pages()]).toEqual([
    [2, 3, 4, 5, 6],
    [1, 2, 1, 3, 1, 2, 3],
  ])
})

test('rows that could not be read again are, once the next page has come', async () => {
  const { requests, last, ids, scrollToEnd } = open({ size: 2, uniqKey: 'id' })
  await last().answer(1, 2)
  await loseChange()
  // The failure of a silent reading shows no error and leaves the rows, which are still old. Page
  // 2 alone would give 1, 2, 4, 5 without row 3, so both pages are read after it.
  await last().fail()
  await scrollToEnd()
  await last().answer(4, 5)
  await last().answer(2, 3)
  await last().answer(4, 5)
  expect([ids(), requests.map(({ query }) => query.page)]).toEqual([
    [2, 3, 4, 5],
    [1, 1, 2, 1, 2],
  ])
})

test('what changes on another screen begins no silent read anew before the return', async () => {
  const { requests, service, last } = server()
  // `readPages` takes bare pages, so `dataOf` unwraps the answers. Only the requests matter here,
  // hence the empty `show` and `tell`.
  const source = { size: 2, initPage: 1, ask: (paging: Paging) => service(paging).then(dataOf), show() {}, tell() {} }
  let isInFront = true
  const { refresh, reader } = readPages<Dish>(
    () => isInFront,
    () => source,
  )
  void refresh()
  await last().answer(1, 2)
  // Starts the silent reading, the second request, while the screen is still in front.
  readAgain(reader)
  isInFront = false
  await changing(async () => {})
  await last().answer(1, 2)
  expect(requests).toHaveLength(2)
  isInFront = true
  // The return alone sends nothing; this call has the rows that stayed old read again.
  rereadOld()
  expect(requests).toHaveLength(3)
  await last().answer(1, 2)
})

test('an empty list shows what a lost change has made', async () => {
  const content: Dish[] = []
  // The rows are copied, so that the later push can't alter an answer already given. An empty list
  // has `totalPages` 0, which sets `passed` to 0, not undefined: it counts as read, and its first
  // page can be read again.
  const service = async () => ({ code: 0, headers: {}, data: { content: [...content], totalPages: content.length, last: true } })
  const { result } = renderHook(() => usePagedList<Dish, Query>(service, {}))
  await act(async () => {})
  content.push({ id: 1 })
  await loseChange()
  expect(result.current.list).toEqual([{ id: 1 }])
})

test('a change that is lost while the next page loads has the rows above read again too', async () => {
  const { requests, last, ids, scrollToEnd } = open()
  await last().answer(1, 2)
  await scrollToEnd()
  await loseChange()
  // The change came while this page was under way, so the answer doesn't count and page 2 is asked
  // for again. Row 4 then joins 1 and 2, which are still old, and a silent reading of both pages
  // follows.
  await last().answer(3)
  await last().answer(4)
  await last().answer(2, 3)
  await last().answer(4)
  expect([ids(), requests.map(({ query }) => query.page)]).toEqual([
    [2, 3, 4],
    [1, 2, 2, 1, 2],
  ])
})
