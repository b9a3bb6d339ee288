/*
 * Plays the polling through on fake timers, with a service that takes 2000 ms to answer.
 */
import { act, renderHook } from '@testing-library/react-native'

import { usePolling } from './usePolling'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))

test('asks again a while after each answer, until it is done or its screen is left', async () => {
  let step = 0
  const read = jest.fn(() => new Promise<number>((resolve) => setTimeout(() => resolve(++step), 2000)))
  const { result, unmount } = renderHook(() => usePolling(read, undefined, { every: 3000, onData: (reached) => reached === 2 }))
  // The answer comes at 2000 and the next request 3000 later, at 5000, so at 4900 there is still
  // one. The second answer, 2, ends the asking.
  await pass(4900)
  expect(read).toHaveBeenCalledTimes(1)
  await pass(60_000)
  expect(read).toHaveBeenCalledTimes(2)

  act(() => result.current.restart())
  unmount()
  await pass(60_000)
  expect(read).toHaveBeenCalledTimes(3)
})
