/*
 * Starts a server-side conversion of chosen recipes and reports how it ended. `startConvert` keeps
 * the recipes for the sheet, then hands `convert` and `end` to `useServerWork`, which follows the
 * task and calls `end` when it is over.
 */
import { useState } from 'react'

import { toastGhost } from '@/core/popup'
import { dispatch } from '@/core/state'
import { asIs, translate } from '@/i18n/translate'
import { forceRefreshAccessToken } from '@/services/http/tokens'
import { type RecipeListItem, 批量K5R28转换菜谱 } from '@/services/recipes/library'
import { type MerchantTask, TASK_STATUS_DONE } from '@/services/tasks'

import { getTaskProgressInfo, TASK_POLLING_INTERVAL } from './taskProgress'
import { useServerWork } from './useServerWork'

type Conversion = { merchantId: string; orgId: string; recipes: RecipeListItem[] }

const convert = async (body: Parameters<typeof 批量K5R28转换菜谱>[0]) => {
  // Awaited first, so the conversion isn't sent if the renewal rejects.
  await forceRefreshAccessToken()
  return 批量K5R28转换菜谱(body)
}

/** Has the server convert recipes for another model line; `sheet` is for `RecipeConvertProgressModal`. */
export function useRecipeConvertTask() {
  const { begin, isStarting, task, close } = useServerWork(TASK_POLLING_INTERVAL)
  const [selected, setSelected] = useState<RecipeListItem[]>([])

  const end = (ended: MerchantTask, _answer: unknown, isSeen: boolean) => {
    // The list is reread even after a partial success, and whether or not the user saw the end.
    void dispatch({ type: 'home/rereadList' })
    if (isSeen) return
    const { success, total, taskState } = getTaskProgressInfo(ended)
    // A finished task may still have failed recipes: 3 of 5 gives the title with 3/5 and no
    // success look.
    const isAll = taskState === TASK_STATUS_DONE && success === total
    const title = translate('转换完成')
    toastGhost(isAll ? { type: 'success', title } : { title: asIs(`${title} ${success}/${total}`) })
  }
  const startConvert = async ({ recipes, ...owner }: Conversion) => {
    if (!recipes.length) return
    setSelected(recipes)
    await begin(convert, { ...owner, recipeIds: recipes.map(({ recipeId }) => recipeId) }, end)
  }
  return { startConvert, submitting: isStarting, sheet: { task, fallbackRecipes: selected }, close }
}
