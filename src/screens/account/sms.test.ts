/*
 * Drives the shared SMS countdown through the store on fake timers, so no real time passes.
 */
import { store } from '@/app/store'
import { dispatch } from '@/core/state'

test('the wait counts down whole seconds from 60, and begins again with the next code', () => {
  jest.useFakeTimers()
  const wait = () => store.getState().sms
  void dispatch({ type: 'sms/start' })
  expect(wait()).toEqual({ counting: true, countTime: 60 })
  // 29.5 s are left, and rounding up shows 30.
  jest.advanceTimersByTime(30_500)
  expect(wait().countTime).toBe(30)
  void dispatch({ type: 'sms/start' })
  jest.advanceTimersByTime(59_500)
  expect(wait()).toEqual({ counting: true, countTime: 1 })
  jest.advanceTimersByTime(600)
  expect(wait()).toEqual({ counting: false, countTime: 0 })
})
