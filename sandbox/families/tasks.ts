/*
 * Answers a single endpoint with the world's `runningTasks` number.
 */
import type { Family } from '../answers'

export const tasks: Family = {
  'POST /task-backend/merchant/task/countMyTask': ({ world }) => ({ taskCount: world.runningTasks }),
}
