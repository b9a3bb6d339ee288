import { useState } from 'react'

import { usePolling } from '@/components/hooks/usePolling'
import { showFailure } from '@/components/popups/showFailure'
import { isTaskCompleted } from '@/screens/recipes/shared/taskProgress'
import type { ServerId } from '@/services/recipes/calls'
import { getProgress } from '@/services/tasks'

import { type Ending, endingOf, percentOf } from './batchTask'

/** Milliseconds from one answer to the next read. */
const PAUSE = 1500

type Followed = { taskId: ServerId; count: number; onEnd: (ending: Ending) => void }

/** Follows a task of `count` items to its end, for `ShareProgress` to show. A read that fails is told, and has no `onEnd`. */
export function useBatchTask() {
  const [followed, setFollowed] = useState<Followed>()
  const [progress, setProgress] = useState(0)

  usePolling(getProgress, followed?.taskId ?? '', {
    every: PAUSE,
    ready: followed !== undefined,
    onData: (task) => {
      if (!task || !followed) return false
      if (!isTaskCompleted(task.taskState)) return setProgress(percentOf(task, followed.count))
      setProgress(100)
      setFollowed(undefined)
      followed.onEnd(endingOf(task))
      return true
    },
    onFailure: (failure) => {
      setFollowed(undefined)
      showFailure(failure)
    },
  })

  const follow = (task: Followed) => {
    setProgress(0)
    setFollowed(task)
  }
  return { follow, visible: followed !== undefined, progress }
}
