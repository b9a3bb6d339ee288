import { extendOf, responseOf } from '@/screens/recipes/shared/taskProgress'
import { type MerchantTask, TASK_STATUS_ERROR } from '@/services/tasks'

/** Milliseconds from one answer about a task to the next read. */
export const BATCH_PAUSE = 1500

/** How a task has ended. One that broke down may not have counted a single failure. */
export type Ending = { isBroken: boolean; success: number; fail: number; failedNames: string[] }

/** Of a task that still runs, and was started with `count` items. */
export const percentOf = (task: MerchantTask, count: number) =>
  Math.min(99, Math.round(((Number(responseOf(task).execute) || 0) * 100) / count))

export function endingOf(task: MerchantTask): Ending {
  const { success, fail } = responseOf(task)
  return {
    isBroken: task.taskState === TASK_STATUS_ERROR,
    success: Number(success) || 0,
    fail: Number(fail) || 0,
    failedNames: extendOf(task).failRecipes?.flatMap(({ name }) => name || []) ?? [],
  }
}
