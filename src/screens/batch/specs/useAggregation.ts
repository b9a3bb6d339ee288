import { useRef } from 'react'

import { useAction, type Wait } from '@/components/hooks/useAction'
import { showFailure } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { goBack, type ParamsOf, replace } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/calls'
import { aggregateSpecs } from '@/services/recipes/library'
import { modifyRecord } from '@/services/recipes/recipe'
import { useMerchantId } from '@/store/useMerchantId'

import type { Ending } from '../tasks/batchTask'
import { useBatchTask } from '../tasks/useBatchTask'

/** `taskId` is "" for work that was done at once. */
type Started = { specIds: ServerId[]; madeId: ServerId; taskId: ServerId }

const isSameChoice = (one: ServerId[], other: ServerId[]) => one.length === other.length && one.every((id) => other.includes(id))

/** Has the server gather specs into a recipe, and then takes the user to that recipe's editor. */
export function useAggregation({ recipeId = '', recipeName = '', orgId = '' }: ParamsOf<'SelectRecipeSpec'>) {
  const merchantId = useMerchantId()
  const task = useBatchTask()
  const { run } = useAction({ cover: 'toast', title: translate('正在保存') })
  /** A task goes on when it can't be read; started again, it would add its specs twice. */
  const last = useRef<Started>(undefined)

  const start = async (specIds: ServerId[], wait: Wait): Promise<Started> => {
    const answer = await wait(aggregateSpecs({ merchantId, recipeName, recipeId, orgId, specIds }))
    const madeId = answer?.recipeId || recipeId
    if (madeId === '') throw new Failure()
    modifyRecord({ recipeId: madeId, modifyType: 24 }).catch(() => {})
    return { specIds, madeId, taskId: answer?.merchantTaskId ?? '' }
  }

  const goOn = (madeId: ServerId) => {
    if (recipeId !== '') {
      dispatch({ type: 'recipe/initSpecList' }).catch(showFailure)
      return goBack()
    }
    void dispatch({ type: 'home/recipeList', payload: { type: 'refresh' } })
    replace('RecipeEdit', { recipeId: madeId })
  }

  const save = (specIds: ServerId[]) =>
    run(async (wait) => {
      if (!last.current || !isSameChoice(last.current.specIds, specIds)) last.current = await start(specIds, wait)
      const { madeId, taskId } = last.current
      if (taskId === '') return goOn(madeId)
      const onEnd = ({ isBroken, fail }: Ending) => {
        if (isBroken || fail > 0) tip(translate('请求失败'))
        goOn(madeId)
      }
      task.follow({ taskId, count: specIds.length, onEnd })
    })

  return { save, task }
}
