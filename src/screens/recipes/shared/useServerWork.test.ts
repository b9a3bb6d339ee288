/*
 * Checks that a null answer ends `begin` as a failure and frees the same work: two presses both
 * reach the call, one tip is open at the end, and no task is shown.
 */
import { act, renderHook } from '@testing-library/react-native'

import { popups } from '@/core/popup'

import { useServerWork } from './useServerWork'

test('an answer that names no task is a failure, and the same can be begun anew', async () => {
  const copy = jest.fn(async (_body: object) => ({ code: 0, data: null, headers: {} }))
  const { result } = renderHook(() => useServerWork(1500))
  for (let press = 0; press < 2; press++) await act(async () => void (await result.current.begin(copy, { recipeIds: [1] }, jest.fn())))
  expect(copy).toHaveBeenCalledTimes(2)
  expect(popups.open()).toMatchObject([{ kind: 'Tip' }])
  expect(result.current.task).toBeUndefined()
})
