import { useRef, useState } from 'react'

import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { showFailure } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { payOwedWeights } from '@/screens/recipe-editor/shared/owedWeights'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { rereadShown } from '@/services/http/changes'
import type { Opened } from '@/services/http/dataOf'
import type { ServerId } from '@/services/recipes/ServerId'
import { type MerchantTask, type StartedTask, TASK_STATUS_DONE } from '@/services/tasks'

import { beginWork, endWork, followTask } from './serverWork'
import { isTaskCompleted, responseOf } from './taskProgress'

/** `isDone`: the server has done it at once, without a task. */
type Begun = { merchantTaskId?: NonNullable<StartedTask>['merchantTaskId']; isDone?: boolean }

/** All such work copies recipes, or specs. */
type Copied = { recipeIds?: ServerId[]; specIds?: ServerId[] }

/**
 * Long work that a screen has the server do. `task` is what there is to show of it. It is followed to its end, also when it
 * can't be read for a while or the user has left: `onEnd` learns whether the end is seen. Who asks for the same meanwhile sees
 * it again.
 */
export function useServerWork(every: number) {
  const { run, running, isInFront } = useAction()
  const [task, setTask] = useState<MerchantTask>()
  /** The newest work, until it is closed. */
  const shown = useRef<object>(undefined)
  const show = (work?: object) => {
    shown.current = work
    setTask(work && {})
  }

  const begin = <B extends Copied, A extends Begun | ApiEnvelope<StartedTask>>(
    call: (body: B) => Promise<A>,
    body: B,
    onEnd: (task: MerchantTask, answer: Opened<A>, isSeen: boolean) => void,
  ) =>
    run(async () => {
      const work = beginWork(call, body, async (asked) => {
        await payOwedWeights(...(body.recipeIds ?? []), ...(body.specIds ?? []))
        return askBeforeRepeat(asked, () => call(body))
      })
      const answer = await work.answer.catch((failure) => {
        // A user who has left the screen still counts on the work, and must hear that it has failed.
        if (!isInFront()) showFailure(failure)
        throw failure
      })
      const end = (ended: MerchantTask, isCovered = shown.current === work) => {
        endWork(work)
        if (Number(responseOf(ended).fail) > 0) rereadShown()
        onEnd(ended, answer, isCovered && isInFront())
      }
      const { merchantTaskId, isDone } = (answer ?? {}) as Begun
      if (isDone) return end({ taskState: TASK_STATUS_DONE }, true)
      if (merchantTaskId == null || merchantTaskId === '') {
        endWork(work)
        throw new Failure()
      }
      show(work)
      work.unfollow?.()
      work.unfollow = followTask(merchantTaskId, every, {
        onRead(read) {
          if (shown.current === work) setTask(read)
          if (isTaskCompleted(read.taskState)) end(read)
        },
        onFailure(failure) {
          if (shown.current === work) show()
          if (isInFront()) showFailure(failure)
        },
      })
    })

  return { begin, isStarting: running, isInFront, task, close: () => show() }
}
