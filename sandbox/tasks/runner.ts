import { type Caller, Refusal } from '../frame/answers'
import type { World } from '../frame/world'
import { membershipOf } from '../merchants/scope'

/** An item that has been worked on; with a `reason` it has failed. */
export type Outcome<Item> = { item: Item; reason?: string }

/** What makes a kind of task. */
export type Work<Item> = {
  taskName: string
  taskType?: string
  /** Goes out as `taskParam`. */
  param?: object
  items: Item[]
  /** Milliseconds for each item. */
  pace?: number
  /** By this name a test makes an item fail. */
  nameOf(item: Item): string
  /** Does one item when its time has come, or throws a `Refusal` with the reason. */
  run(item: Item): void
  /** What the task tells of its items so far, as `extend`. */
  extend?(outcomes: Outcome<Item>[]): object
}

export type Task = {
  id: number
  spaceId: string
  userUid: string
  startedAt: number
  work: Work<unknown>
  outcomes: Outcome<unknown>[]
  /** It breaks down, with this reason, once so many items are done. */
  breakdown?: { after: number; reason: string }
}

export type TaskService = {
  /** The newest first. */
  all: Task[]
  nextId: number
  /** The reasons for which items fail, by their names. */
  failing: Record<string, string>
  /** What the next task meets. */
  nextBreakdown?: Task['breakdown']
}

declare module '../frame/world' {
  interface Records {
    tasks: TaskService
  }
}

/** How long a task waits before it is taken up. */
const QUEUE_TIME = 500

export function startTask<Item>(caller: Caller, work: Work<Item>, startedAt = caller.world.now()): { merchantTaskId: number } {
  const { tasks } = caller.world
  const [id, breakdown] = [tasks.nextId++, tasks.nextBreakdown]
  tasks.nextBreakdown = undefined
  tasks.all.unshift({
    id,
    spaceId: membershipOf(caller).spaceId,
    userUid: caller.account.userUid,
    startedAt,
    work,
    outcomes: [],
    breakdown,
  })
  return { merchantTaskId: id }
}

const working = new WeakSet<World>()

/** Does the items whose time has come. Whoever reads what tasks change calls it first. */
export function runTasks(world: World) {
  if (working.has(world)) return
  working.add(world)
  try {
    for (const task of [...world.tasks.all].reverse()) {
      const { work, outcomes } = task
      const due = Math.min(turnsOf(world, task), task.breakdown?.after ?? Infinity)
      for (const item of work.items.slice(outcomes.length, due)) {
        outcomes.push({ item, reason: world.tasks.failing[work.nameOf(item)] ?? attempt(work, item) })
      }
    }
  } finally {
    working.delete(world)
  }
}

const turnsOf = (world: World, { startedAt, work }: Task) =>
  Math.max(0, Math.floor((world.now() - startedAt - QUEUE_TIME) / (work.pace ?? 1000)))

function attempt<Item>(work: Work<Item>, item: Item): string | undefined {
  try {
    work.run(item)
  } catch (error) {
    if (error instanceof Refusal) return error.message
    throw error
  }
}

export function stateOf(world: World, task: Task): string {
  if (world.now() < task.startedAt + QUEUE_TIME) return 'TASK_STATUS_SUBMIT'
  if (task.breakdown) return turnsOf(world, task) > task.breakdown.after ? 'TASK_STATUS_ERROR' : 'TASK_STATUS_DEALING'
  return task.outcomes.length < task.work.items.length ? 'TASK_STATUS_DEALING' : 'TASK_STATUS_DONE'
}
