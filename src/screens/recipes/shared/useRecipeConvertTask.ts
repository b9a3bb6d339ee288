import { useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { usePolling } from '@/components/hooks/usePolling'
import { showFailure } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { dataOf } from '@/services/http/dataOf'
import { forceRefreshAccessToken } from '@/services/http/tokens'
import { type RecipeListItem, 批量K5R28转换菜谱 } from '@/services/recipes/library'
import { getProgress, type MerchantTask } from '@/services/tasks'

import { createInitialProgressRecipes, getTaskProgressDetail, isTaskCompleted, TASK_POLLING_INTERVAL } from './taskProgress'

type Conversion = { merchantId: string; orgId: string; recipes: RecipeListItem[] }
type Followed = { taskId: string; selected: RecipeListItem[]; read?: MerchantTask; isPolling: boolean; visible: boolean }

/** Starts a conversion of recipes for another model line and follows it, for `RecipeConvertProgressModal` to show. */
export function useRecipeConvertTask() {
  const [followed, setFollowed] = useState<Followed>({ taskId: '', selected: [], isPolling: false, visible: false })
  const { taskId, selected, read, isPolling, visible } = followed
  const change = (fields: Partial<Followed>) => setFollowed((last) => ({ ...last, ...fields }))
  const stopPolling = () => change({ isPolling: false })
  const closeModal = () => change({ isPolling: false, visible: false })

  usePolling(getProgress, taskId, {
    every: TASK_POLLING_INTERVAL,
    ready: isPolling,
    onData: (task) => {
      const isOver = isTaskCompleted(task?.taskState)
      change({ read: task ?? {}, ...(isOver && { isPolling: false }) })
      return isOver
    },
    onFailure: (failure) => {
      closeModal()
      showFailure(failure)
    },
  })

  const { run, running: submitting } = useAction()
  // A picker may still cover the screen when it starts the task, so the start goes on whatever is in front.
  const startConvert = async ({ merchantId, orgId, recipes }: Conversion) =>
    recipes.length > 0 &&
    run(async () => {
      await forceRefreshAccessToken()
      const started = dataOf(await 批量K5R28转换菜谱({ merchantId, orgId, recipeIds: recipes.map(({ recipeId }) => recipeId) }))
      const taskId = String(started?.merchantTaskId ?? '')
      if (!taskId) throw new Failure()
      setFollowed({ taskId, selected: recipes, isPolling: true, visible: true })
    })

  const { progress, taskState, recipes } = read
    ? getTaskProgressDetail(read, selected)
    : { progress: 0, taskState: '', recipes: createInitialProgressRecipes(selected) }
  return { startConvert, stopPolling, collapseModal: closeModal, closeModal, visible, progress, taskState, recipes, submitting }
}
