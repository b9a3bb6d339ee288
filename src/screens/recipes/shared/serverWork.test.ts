/*
 * Checks that `beginWork` shares work under way and that `followTask` keeps reading until there is
 * a reason to stop. The reads of a task are mocked and run on fake timers, so minutes of waiting
 * pass at once. The list of work belongs to the module and outlives a test; a new session is what
 * empties it of older work.
 */
import { beginSession } from '@/services/http/session'
import { getProgress } from '@/services/tasks'

import { beginWork, endWork, followTask } from './serverWork'

jest.mock('@/services/tasks', () => ({ ...jest.requireActual('@/services/tasks'), getProgress: jest.fn() }))

test('what the server works on is not begun twice, until it has ended or failed to begin, or in another session', async () => {
  const copy = jest.fn(async (body: { recipeIds: number[] }) => body)
  const work = beginWork(copy, { recipeIds: [1, 2] })
  expect(beginWork(copy, { recipeIds: [2, 1] })).toBe(work)
  expect(beginWork(copy, { recipeIds: [1] })).not.toBe(work)
  endWork(work)
  beginWork(copy, { recipeIds: [1, 2] })
  // Three calls: [1, 2], then [1] as work of its own, and [1, 2] again after `endWork`. The
  // request for [2, 1] made none.
  expect(copy).toHaveBeenCalledTimes(3)

  beginSession()
  copy.mockRejectedValueOnce(new Error('refused'))
  // `beginWork` attached its own `catch` first, so the refused work is already off the list when
  // this await ends. The next request is then the fifth call.
  await beginWork(copy, { recipeIds: [1, 2] }).answer.catch(() => {})
  beginWork(copy, { recipeIds: [1, 2] })
  expect(copy).toHaveBeenCalledTimes(5)
})

describe('a task', () => {
  const [onRead, onFailure] = [jest.fn(), jest.fn()]
  const pass = (time: number) => jest.advanceTimersByTimeAsync(time)
  const reads = () => jest.mocked(getProgress).mock.calls.length
  const answer = (taskState: string) => ({ code: 0, data: { taskState }, headers: {} })
  beforeEach(() => {
    jest.useFakeTimers()
    jest.mocked(getProgress).mockReset().mockResolvedValue(answer('TASK_STATUS_DEALING'))
    onRead.mockClear()
    onFailure.mockClear()
  })
  afterEach(() => jest.useRealTimers())

  test('is followed through an outage, which is told once and asked through ever more rarely', async () => {
    followTask(0, 1500, { onRead, onFailure })
    await pass(0)
    jest.mocked(getProgress).mockRejectedValue(new Error('no network'))
    await pass(600_000)
    expect(onFailure).toHaveBeenCalledTimes(1)
    // After the read at 0 the failures come at 1.5 s, 4.5 s, 10.5 s and so on, with the pause
    // doubling up to 60 s. That makes 15 reads in ten minutes, where a steady 1.5 s would make
    // about 400.
    expect(reads()).toBeLessThan(20)

    jest.mocked(getProgress).mockResolvedValue(answer('TASK_STATUS_DONE'))
    await pass(60_000)
    expect(onRead.mock.calls).toEqual([[{ taskState: 'TASK_STATUS_DEALING' }], [{ taskState: 'TASK_STATUS_DONE' }]])
    const asked = reads()
    await pass(600_000)
    // The finished state has set no further timer, so ten more minutes add no read.
    expect(reads()).toBe(asked)
  })

  test.each([
    ['its follower stops', (stop: () => void) => stop()],
    ['the session ends', () => beginSession()],
  ])('is read no more when %s', async (_name, end) => {
    const stop = followTask(0, 1500, { onRead, onFailure })
    await pass(2000)
    end(stop)
    await pass(60_000)
    // The two reads are those at 0 and 1500 ms; the one due at 3000 ms must not happen.
    expect([reads(), onRead.mock.calls.length]).toEqual([2, 2])
  })
})
