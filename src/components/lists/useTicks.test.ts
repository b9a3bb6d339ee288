import { act, renderHook } from '@testing-library/react-native'

import type { ApiEnvelope } from '@/services/http/businessRequest'

import type { Page } from './readPages'
import { type Listed, useTicks } from './useTicks'

const service = () => Promise.reject(new Error('nobody answers'))
const rules = { idOf: (id: number) => id, service, whole: {} }
const answering = (content: number[], totalElements: number) => async () =>
  ({ code: 0, data: { content, totalElements } }) as ApiEnvelope<Page<number>>

test('a question that fails leaves "全选" as it was, and an answer leaves what it lists', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, isOnce: true })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  await act(async () => result.current.startQuick())
  const asked = '{"store":4}'
  rerender({ asked, list: [] })
  expect(result.current).toMatchObject({ picked: [1, 2, 3], isAsking: true })
  rerender({ asked, list: [2, 4], total: 2 })
  expect(result.current).toMatchObject({ picked: [2], isAsking: false })
})

test.each([
  { limit: undefined, list: [3, 4], picked: [3, 4], isQuick: true, leftOut: [1] },
  { limit: undefined, list: [1], picked: [], isQuick: false, leftOut: [] },
  { limit: 2, list: [3, 4], picked: [], isQuick: false, leftOut: [] },
])('others take the place of what is gone only where all is meant, and some of it is left: %j', async ({ limit, list, ...left }) => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, service: answering(list, list.length), limit })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 5 } as Listed<number> })
  await act(async () => result.current.startQuick())
  await act(async () => result.current.toggle(1))
  rerender({ asked: '{}', list, total: list.length })
  await act(() => result.current.act(() => {}))
  expect(result.current).toMatchObject(left)
})

test.each([
  ['all but it', answering([1, 3], 2), [3]],
  ['a part of the list', answering([1, 3], 9), [2, 3]],
  ['nothing', service, [2, 3]],
])('an action passes over a row that has left the list only when the server names %s', async (_, whole, acted) => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, service: whole, limit: 2 })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  for (const row of [2, 3]) await act(async () => result.current.toggle(row))
  rerender({ asked: '{}', list: [1, 3], total: 2 })
  const send = jest.fn()
  await act(() => result.current.act(send))
  expect(send.mock.calls).toEqual([[acted]])
  // Nor does it keep others from being ticked.
  await act(async () => result.current.toggle(1))
  expect(result.current.picked).toEqual(acted.length < 2 ? [...acted, 1] : acted)
})

test('an action that is pressed again passes over a row that is gone and still shows', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, service: answering([1, 3], 2) })
  const { result } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  for (const row of [2, 3]) await act(async () => result.current.toggle(row))
  const send = jest.fn()
  for (let press = 0; press < 2; press++) await act(() => result.current.act(send))
  expect(send.mock.calls).toEqual([[[2, 3]], [[3]]])
})

test.each([
  { isQuick: true, picked: [1, 2, 7], leftOut: [3] },
  { isQuick: false, picked: [3], leftOut: [] },
])('a row stays as the user left it when another one that moved up pushes it off the page: %j', async ({ isQuick, ...left }) => {
  const use = (rows: Listed<number>) => useTicks(rows, rules)
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 9 } as Listed<number> })
  if (isQuick) await act(async () => result.current.startQuick())
  await act(async () => result.current.toggle(3))
  rerender({ asked: '{}', list: [7, 1, 2], total: 9 })
  expect(result.current).toMatchObject(left)
})

test('what was unticked stays so when only a search finds it no more', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, rules)
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 9 } as Listed<number> })
  await act(async () => result.current.startQuick())
  await act(async () => result.current.toggle(3))
  for (const list of [[3, 4], [4]]) rerender({ asked: '{"name":"鸡"}', list, total: list.length })
  expect(result.current.leftOut).toEqual([3])
})

test('a quick selection that began further down ticks nothing above it when a search is given up', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, limit: 9, quickStart: 'below' })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3, 4], total: 6 } as Listed<number> })
  await act(async () => result.current.toggle(3))
  await act(async () => result.current.startQuick())
  rerender({ asked: '{"name":"鸡"}', list: [1], total: 1 })
  rerender({ asked: '{}', list: [1, 2], total: 6 })
  expect(result.current.picked).toEqual([3, 4])
  rerender({ asked: '{}', list: [1, 2, 3, 4, 5, 6], total: 6 })
  expect(result.current.picked).toEqual([3, 4, 5, 6])
})
