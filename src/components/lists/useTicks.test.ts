/*
 * Checks that ticks outlive every change of the list and fall away only when an answer with the
 * whole list lacks their row. The first two tests walk through single cases: a ticked row that
 * left the list, and one that is gone but still shows. The last drives the hook with random steps
 * while a small model keeps its own account of the ticks and the quick selection. Both work from
 * the same `rows` and the same changing server list `all`, so their results can be compared after
 * each step.
 */
import { act, renderHook } from '@testing-library/react-native'

import type { ApiEnvelope } from '@/services/http/businessRequest'

import { chance } from '../../../sandbox/frame/chance'
import type { Page } from './readPages'
import { type Listed, useTicks } from './useTicks'

const service = () => Promise.reject(new Error('nobody answers'))
const rules = { idOf: (id: number) => id, service, whole: {} }
/**
 * A full answer has as many rows as `totalElements`. With 2 rows of 9 it is only a part and can't
 * prove that a row is gone.
 */
const answering = (content: number[], totalElements: number) => async () =>
  ({ code: 0, data: { content, totalElements } }) as ApiEnvelope<Page<number>>

test.each([
  ['all but it', answering([1, 3], 2), [3]],
  ['a part of the list', answering([1, 3], 9), [2, 3]],
  ['nothing', service, [2, 3]],
])('an action passes over a row that has left the list only when the server names %s', async (_, whole, acted) => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, service: whole, limit: 2 })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  for (const row of [2, 3]) await act(async () => result.current.toggle(row))
  // Row 2 is ticked but no longer shown, which makes `act` ask the server before it sends.
  rerender({ asked: '{}', list: [1, 3], total: 2 })
  const send = jest.fn()
  await act(() => result.current.act(send))
  expect(send.mock.calls).toEqual([[acted]])
  // The missing row doesn't keep others from being ticked either.
  await act(async () => result.current.toggle(1))
  // With a limit of 2, the untouched ticks [2, 3] leave no room for row 1. After row 2 was
  // dropped, [3] becomes [3, 1].
  expect(result.current.picked).toEqual(acted.length < 2 ? [...acted, 1] : acted)
})

test('an action that is pressed again passes over a row that is gone and still shows', async () => {
  const use = (rows: Listed<number>) => useTicks(rows, { ...rules, service: answering([1, 3], 2) })
  const { result } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  for (const row of [2, 3]) await act(async () => result.current.toggle(row))
  const send = jest.fn()
  // The first press sends [2, 3] unasked, as both rows show. The second finds the same ticks as
  // last time, so it asks, and learns that row 2 is gone.
  for (let press = 0; press < 2; press++) await act(() => result.current.act(send))
  expect(send.mock.calls).toEqual([[[2, 3]], [[3]]])
})

test.each([19, 31, 208, 328, 374, 428])('whatever the user does, that is ticked which they would say (seed %i)', async (seed) => {
  const next = chance(seed)
  // Needs `next()` to stay below 1: of three entries, 0.5 gives index 1.
  const pick = <T>(from: T[]) => from[Math.floor(next() * from.length)]!
  const [limit, isQuickBelow] = [pick([4, 12, Infinity]), pick([true, false])]
  const isBarred = (row: number) => row % 5 === 0
  let all = Array.from({ length: 20 }, (_, at) => at + 1)
  let [divisor, pages] = [1, 1]
  const found = () => all.filter((row) => row % divisor === 0)
  // The question is the divisor and a page has 3 rows: divisor 2 with 2 pages shows 2, 4, 6, 8, 10
  // and 12.
  const read = (): Listed<number> => ({ asked: String(divisor), list: found().slice(0, pages * 3), total: found().length })
  let rows = read()

  // What the user would say: what is ticked, and how far the quick selection has come while its mark is on.
  let ticked: number[] = []
  // The highest row passed so far. Rows are in rising order, so one number does the work of the
  // hook's set of passed ids.
  let come: number | undefined
  let isFull = false
  const add = (more: number[]) => {
    ticked = [...new Set([...ticked, ...more.filter((row) => !isBarred(row))])].slice(0, limit)
  }
  // Deleted rows lose their tick only when some ticked row isn't shown, since the hook doesn't ask
  // otherwise.
  const look = () => {
    if (ticked.every((row) => rows.list.includes(row))) return
    ticked = ticked.filter((row) => all.includes(row))
    if (!ticked.length) come = undefined
  }

  const whole = () => answering(all, all.length)()
  const use = (given: Listed<number>) => useTicks(given, { ...rules, service: whole, limit, isQuickBelow, isBarred })
  const { result, rerender } = renderHook(use, { initialProps: rows })
  await act(async () => {})
  const show = (shown: Listed<number>) => rerender((rows = shown))

  const steps: Record<string, () => unknown> = {
    press: async () => {
      if (!rows.list.length) return
      const row = pick(rows.list)
      await act(async () => result.current.toggle(row))
      if (ticked.includes(row)) return (ticked = ticked.filter((other) => other !== row))
      // A full selection is checked first, as a deleted row may free a place for this one.
      if (!isBarred(row) && ticked.length >= limit) look()
      add([row])
    },
    quick: async () => {
      await act(async () => result.current.pressQuick())
      if (come !== undefined) return ([ticked, come] = [[], undefined])
      if (!rows.list.length) return
      // Without a last tick in the list, `indexOf` gives -1 and the slice starts at 0, the top.
      add(rows.list.slice(isQuickBelow ? rows.list.indexOf(ticked.at(-1)!) + 1 : 0))
      ;[come, isFull] = [rows.list.at(-1)!, false]
    },
    search: () => {
      divisor = (divisor % 3) + 1
      pages = 1
      come = undefined
      // The empty list without a total stands for the wait for an answer. The ticks must survive
      // it.
      show({ asked: String(divisor), list: [] })
      show(read())
    },
    scroll: () => {
      if (rows.list.length >= rows.total!) return
      const before = rows.list
      pages += 1
      // Earlier rows stay although the server has dropped them: 1, 2, 3 joined with 1, 3, 4, 5, 6,
      // 7 still holds 2.
      show({ ...read(), list: [...new Set([...before, ...read().list])] })
      if (come !== undefined && !isFull) add(rows.list.filter((row) => row > come!))
      if (come !== undefined) come = Math.max(come, rows.list.at(-1)!)
      steps.reread!()
    },
    pull: () => {
      pages = 1
      steps.reread!()
    },
    reread: () => {
      show(read())
      // After row 2 is deleted, 1, 2, 3 becomes 1, 3, 4. Row 4 counts as passed without being
      // ticked, and a shorter list never lowers the mark.
      if (come !== undefined) come = Math.max(come, rows.list.at(-1) ?? 0)
    },
    remove: () => {
      // A colleague has deleted one row, or an action whose answer was lost has deleted all ticked ones.
      const gone = pick([ticked, [pick(all)], [pick(all)]])
      // Only the server's list changes here; the hook can learn of it from a later step.
      all = all.filter((row) => !gone.includes(row))
    },
    act: async () => {
      steps.reread!()
      const sent = jest.fn()
      await act(() => result.current.act(sent))
      look()
      expect(sent.mock.calls).toEqual(ticked.length ? [[ticked]] : [])
      // Leaving the ticks in place lets a later `act` go out with the same ones.
      if (next() < 0.5) return
      await act(async () => result.current.clear())
      ;[ticked, come] = [[], undefined]
    },
  }
  for (let step = 0; step < 40; step++) {
    await steps[pick([...Object.keys(steps), 'press', 'scroll', 'scroll'])]!()
    if (ticked.length >= limit) isFull = true
    // The order of the ticks counts too, because the quick selection may start below the last one.
    expect(result.current).toMatchObject({ picked: ticked, isQuick: come !== undefined })
  }
})
