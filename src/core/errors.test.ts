/*
 * Checks on fake timers that a fatal error reaches the platform once its report settles, or after
 * two seconds at the latest.
 */
import * as crashReports from '@/platform/vendors/crashReports'

import { initErrorHandler } from './errors'

const platformHandler = jest.fn()

// Runs once, as a second `initErrorHandler` does nothing; the mock must be in place before it.
beforeAll(() => {
  jest.useFakeTimers()
  ErrorUtils.setGlobalHandler(platformHandler)
  initErrorHandler()
})
afterAll(() => jest.useRealTimers())

test.each([
  { report: 'is safe', takes: 300, ends: 300 },
  { report: 'hangs', takes: 60_000, ends: 2000 },
])('a fatal error whose report $report ends the app after $ends ms', async ({ takes, ends }) => {
  platformHandler.mockClear()
  jest.spyOn(crashReports, 'sendCrashReport').mockReturnValue(new Promise((resolve) => setTimeout(resolve, takes)))
  const error = new Error('burnt')
  ErrorUtils.getGlobalHandler()(error, true)
  // One millisecond early nothing may have happened, which pins the exact moment.
  await jest.advanceTimersByTimeAsync(ends - 1)
  expect(platformHandler).not.toHaveBeenCalled()
  await jest.advanceTimersByTimeAsync(1)
  expect(platformHandler.mock.calls).toEqual([[error, true]])
})
