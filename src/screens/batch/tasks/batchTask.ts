import { extendOf, responseOf } from '@/screens/recipes/shared/taskProgress'
import { type MerchantTask, TASK_STATUS_ERROR } from '@/services/tasks'

/** Milliseconds from one answer about a task to the next read. */
export const BATCH_PAUSE = 1500

/** How a task has ended. One that broke down may not have counted a single failure. */
export type Ending = { isBroken: boolean; success: number; fail: number; failedNames: string[] }

/** Of a task that still runs, and was started with `count` items. */
export const percentOf = (task: MerchantTask, count: number) =>
  Math.min(99, Math.round(((Number(responseOf(task).execute) || 0) * 100) / count))

/** Of a task that was started with `count` items: those that it didn't come to before it broke down have failed like the others. */
export function endingOf(task: MerchantTask, count = 0): Ending {
  const response = responseOf(task)
  const [success, failed] = [Number(response.success) || 0, Number(response.fail) || 0]
  const isBroken = task.taskState === TASK_STATUS_ERROR
  return {
    isBroken,
    success,
    fail: isBroken && success + failed > 0 ? Math.max(failed, count - success) : failed,
    failedNames: extendOf(task).failRecipes?.flatMap(({ name }) => name || []) ?? [],
  }
}
