/*
 * Answers the calls that list, count and follow a merchant's long-running tasks. Nothing works on
 * tasks in the background here: `tasksOf` lets the runner catch up with the clock, and the
 * handlers then filter, page and convert what it returns. `merchantTaskOf` turns a task into the
 * answer's form.
 */
import type { countMyTask, getProgress, MerchantTask, queryMyTask, TaskQuery } from '@/services/tasks'

import { answers, type Call, Refusal } from '../frame/answers'
import type { Family } from '../frame/family'
import { pageFrom1 } from '../frame/paging'
import { membershipOf } from '../merchants/scope'
import { runTasks, stateOf, type Task } from './runner'
import { sampleTasks } from './samples'

/**
 * The runner goes first, because outcomes are added only when it runs; without it a finished task
 * would still look unfinished.
 */
export function tasksOf(call: Call): Task[] {
  runTasks(call.world)
  return call.world.tasks.all.filter(({ spaceId }) => spaceId === membershipOf(call).spaceId)
}

const typeOf = ({ work }: Task) => work.taskType ?? 'BATCH'

/**
 * Narrows the space's tasks to the caller's own, which the lookup of a single task doesn't do. An
 * omitted filter lets all pass, and both time limits are inclusive. Names match by their
 * beginning, so `merchant-recipe-batch-buy` also finds `merchant-recipe-batch-buy-app`.
 */
function matching(call: Call<TaskQuery>): Task[] {
  const { taskStates, taskType, taskNames, fromTime = 0, toTime = Infinity } = call.body
  return tasksOf(call).filter(
    (task) =>
      task.userUid === call.account.userUid &&
      task.startedAt >= fromTime &&
      task.startedAt <= toTime &&
      (!taskType || typeOf(task) === taskType) &&
      (!taskStates?.length || taskStates.includes(stateOf(call.world, task))) &&
      (!taskNames?.length || taskNames.some((name) => task.work.taskName.startsWith(name))),
  )
}

export function merchantTaskOf({ world, say }: Call, task: Task): MerchantTask {
  const { id, startedAt, work } = task
  const outcomes = task.outcomes.map(({ item, reason }) => ({ item, reason: reason && say(reason) }))
  const fail = outcomes.filter(({ reason }) => reason !== undefined).length
  // An outcome without a reason is a success. Three items of which two failed give execute 3,
  // success 1, fail 2, total 3.
  const counts = { execute: outcomes.length, success: outcomes.length - fail, fail, total: work.items.length }
  return {
    merchantTaskId: id,
    taskId: `T${startedAt}${id}`,
    taskName: work.taskName,
    taskType: typeOf(task),
    taskState: stateOf(world, task),
    operationTime: startedAt,
    taskParam: JSON.stringify(work.param ?? {}),
    taskResponse: outcomes.length ? JSON.stringify({ ...counts, extend: JSON.stringify(work.extend?.(outcomes) ?? {}) }) : null,
  }
}

export const tasks: Family = {
  records: { tasks: (world) => ({ all: sampleTasks(world), nextId: 7001, failing: {} }) },
  business: {
    'GET /task-backend/merchant/task/get': answers<typeof getProgress, { merchantTaskId: string }>((call) => {
      const task = tasksOf(call).find(({ id }) => String(id) === call.query.merchantTaskId)
      if (!task) throw new Refusal(4040, '任务不存在')
      return merchantTaskOf(call, task)
    }),
    'POST /task-backend/merchant/task/countMyTask': answers<typeof countMyTask>((call) => ({ taskCount: matching(call).length })),
    'POST /task-backend/merchant/task/queryMyTask': answers<typeof queryMyTask>((call) => {
      const page = pageFrom1(matching(call), call.body)
      return { ...page, content: page.content.map((task) => merchantTaskOf(call, task)) }
    }),
  },
  english: {
    菜谱已下架: 'The recipe is no longer on sale',
    账户余额不足: 'The balance is too low',
    任务不存在: 'This task does not exist',
  },
}
