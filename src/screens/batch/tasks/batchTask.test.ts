/*
 * Pins down how progress and endings are read from a task's response, above all when that is
 * missing, cut short or incomplete.
 */
import { endingOf, percentOf } from './batchTask'

// The share is taken of the three items and not of the response's total, and stays at 99 even for
// 3 of 3.
test.each([
  [null, 0],
  ['', 0],
  ['{"execute":', 0],
  ['{"execute":1,"total":100}', 33],
  ['{"execute":2,"success":0}', 67],
  ['{"execute":3}', 99],
])('a running task of three items that answers %j stands at %i', (taskResponse, percent) => {
  expect(percentOf({ taskResponse }, 3)).toBe(percent)
})

// With 2 of 5 through, the other 3 count as failed although only 1 was reported. Without any
// counts, fail stays 0 and only isBroken tells.
test.each([
  ['{"success":2,"fail":1}', { success: 2, fail: 3 }],
  ['{"success":5}', { success: 5, fail: 0 }],
  [null, { success: 0, fail: 0 }],
])('a task of five items that breaks down after %j ends with %j', (taskResponse, counts) => {
  expect(endingOf({ taskState: 'TASK_STATUS_ERROR', taskResponse }, 5)).toMatchObject({ isBroken: true, ...counts })
})

test('failures are counted also when the task does not name them', () => {
  const task = { taskState: 'TASK_STATUS_DONE', taskResponse: '{"fail":2,"extend":"?"}' }
  expect(endingOf(task)).toEqual({ isBroken: false, success: 0, fail: 2, failedNames: [] })
})
