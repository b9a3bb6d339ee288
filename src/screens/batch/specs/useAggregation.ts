/*
 * Sends the chosen specs to the server and deals with the end of that work. save covers the screen
 * and starts gather through useServerWork, which reports to end; the task it holds meanwhile is
 * returned for the screen to show. With no recipeId in the route a new recipe is made, otherwise
 * the given one gets the specs, and this decides what is reread and where the user goes.
 */
import { coverLongWork } from '@/components/popups/coverLongWork'
import { showFailure } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { goBack, type ParamsOf, replace } from '@/core/navigation'
import { tip, toastGhost } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { useServerWork } from '@/screens/recipes/shared/useServerWork'
import { aggregateSpecs } from '@/services/recipes/library'
import { modifyRecord } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import type { MerchantTask } from '@/services/tasks'
import { useMerchantId } from '@/store/useMerchantId'

import { BATCH_PAUSE, endingOf } from '../tasks/batchTask'

/** Gives the recipe that gets the specs. */
async function gather(body: Parameters<typeof aggregateSpecs>[0]) {
  const answer = await aggregateSpecs(body)
  // An answer without an id is fine for an existing recipe, whose own id is used; for a new one
  // there would be nothing to open, so it fails.
  const madeId = answer?.recipeId || body.recipeId
  if (madeId === '') throw new Failure()
  // Not awaited, and its failure is dropped, so that the record can't hold up or spoil the
  // gathering.
  modifyRecord({ recipeId: madeId, modifyType: 24 }).catch(() => {})
  const merchantTaskId = answer?.merchantTaskId ?? ''
  // Without a task id there is nothing to follow, so the work counts as done at once.
  return { madeId, merchantTaskId, isDone: merchantTaskId === '' }
}

/** Has the server gather specs into a recipe, and then takes the user to that recipe's editor. */
export function useAggregation({ recipeId = '', recipeName = '', orgId = '' }: ParamsOf<'SelectRecipeSpec'>) {
  const merchantId = useMerchantId()
  const { begin, task } = useServerWork(BATCH_PAUSE)

  // When isSeen is false, success is told by a toast and the user is left where they are;
  // otherwise the change of screen is the sign.
  const end = (ended: MerchantTask, { madeId }: Awaited<ReturnType<typeof gather>>, isSeen: boolean) => {
    const { isBroken, fail } = endingOf(ended)
    if (isBroken || fail > 0) tip(translate('请求失败'))
    else if (!isSeen) toastGhost({ type: 'success', title: translate('保存成功') })

    if (recipeId === '') void dispatch({ type: 'home/rereadList' })
    else if (isSameId(getState().recipe?.recipeData.recipeId, recipeId)) dispatch({ type: 'recipe/initSpecList' }).catch(showFailure)
    if (!isSeen) return
    // replace puts the editor in the place of this screen, so going back from there doesn't lead
    // to the selection again.
    if (recipeId === '') replace('RecipeEdit', { recipeId: madeId })
    else goBack()
  }
  const save = (specIds: ServerId[]) => {
    // The cover comes first, so that a question to the user lies over it.
    const uncover = coverLongWork(translate('正在保存'))
    return begin(gather, { merchantId, recipeName, recipeId, orgId, specIds }, end).finally(uncover)
  }
  return { save, task }
}
