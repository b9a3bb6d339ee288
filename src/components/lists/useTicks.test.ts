import { act, renderHook } from '@testing-library/react-native'

import { type Listed, useTicks } from './useTicks'

const service = () => Promise.reject(new Error('nothing is hidden'))

test('a question that fails leaves "全选" as it was, and an answer leaves what it lists', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, { idOf: (id) => id, service, isOnce: true })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  await act(async () => result.current.startQuick())
  const asked = '{"store":4}'
  rerender({ asked, list: [] })
  expect(result.current).toMatchObject({ picked: [1, 2, 3], isAsking: true })
  rerender({ asked, list: [2, 4], total: 2 })
  expect(result.current).toMatchObject({ picked: [2], isAsking: false })
})

test.each([
  { limit: undefined, left: [3, 4], picked: [3, 4], isQuick: true },
  { limit: undefined, left: [1], picked: [], isQuick: false },
  { limit: 2, left: [3, 4], picked: [], isQuick: false },
])('others take the place of what has left the list only where all is meant: %j', async ({ limit, left, picked, isQuick }) => {
  const use = (rows: Listed<number>) => useTicks(rows, { idOf: (id) => id, service, limit })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 5 } as Listed<number> })
  await act(async () => result.current.startQuick())
  await act(async () => result.current.toggle(1))
  rerender({ asked: '{}', list: left, total: left.length })
  // What was unticked and has left the list is no exception any more.
  expect(result.current).toMatchObject({ picked, isQuick, leftOut: [] })
})

test.each([
  { isQuick: true, picked: [1, 2, 7], leftOut: [3] },
  { isQuick: false, picked: [3], leftOut: [] },
])('a row stays as the user left it when another one that moved up pushes it off the page: %j', async ({ isQuick, ...left }) => {
  const use = (rows: Listed<number>) => useTicks(rows, { idOf: (id) => id, service })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 9 } as Listed<number> })
  if (isQuick) await act(async () => result.current.startQuick())
  await act(async () => result.current.toggle(3))
  rerender({ asked: '{}', list: [7, 1, 2], total: 9 })
  expect(result.current).toMatchObject(left)
})

test('what was unticked stays so when only a search finds it no more', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, { idOf: (id) => id, service })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 9 } as Listed<number> })
  await act(async () => result.current.startQuick())
  await act(async () => result.current.toggle(3))
  for (const list of [[3, 4], [4]]) rerender({ asked: '{"name":"鸡"}', list, total: list.length })
  expect(result.current.leftOut).toEqual([3])
})
