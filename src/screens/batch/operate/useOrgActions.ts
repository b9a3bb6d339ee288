/*
 * Lets the user choose organisations for the picked recipes and sends the change from the picker's
 * callback. Each action gives `send` a function rather than a running request, so nothing is sent
 * before the choice. Success tells the lists and, if the calling screen still exists, shows a tip
 * and returns to the top of the stack.
 */
import { useEffect, useRef } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { showFailure } from '@/components/popups/showFailure'
import { navigate, popToTop } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { surelyIsolated } from '@/screens/recipes/shared/useIsolationMode'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import { type RecipeListItem, 批量分配菜谱使用权给组织, 批量移除组织的菜谱使用权, 更新菜谱的修改权 } from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'

type Batch = { isIsolated?: boolean; refreshMyRecipeList?: () => void }
type Answer = Promise<ApiEnvelope<void>>

/** The actions for which the user first chooses organisations. The picker stays open until one has succeeded. */
export function useOrgActions({ isIsolated, refreshMyRecipeList }: Batch) {
  const merchantId = useMerchantId()
  // `ask` spans only the wait for the isolation mode and the opening of the picker; `run` covers
  // the page during the request that the picker starts later.
  const { run: ask } = useAction()
  const { run } = useAction({ cover: 'page' })

  // Whether this screen still exists. It isn't in front during the action, as the organisation picker lies over it.
  const isOpen = useRef(true)
  useEffect(() => {
    // Set again here because React can run the cleanup and then the effect on the same instance,
    // as Strict Mode does in development. The initial value alone would then leave it false.
    isOpen.current = true
    return () => void (isOpen.current = false)
  }, [])
  const send = (call: () => Answer, done: Translated) => {
    const finish = () => {
      refreshMyRecipeList?.()
      void dispatch({ type: 'home/rereadList' })
      if (!isOpen.current) return
      tip(done)
      popToTop()
    }
    // Both handlers belong to one `then`, so `showFailure` gets what the call or `dataOf` throws,
    // but not an error raised in `finish`.
    return run(() => call().then(dataOf).then(finish, showFailure))
  }

  /** Where organisations keep no recipes of their own, only stores are given any. */
  const chooseTargets = (call: (orgIds: string[]) => Answer, isRecall = false) =>
    ask(async (wait) => {
      const keepOwn = await wait(surelyIsolated(isIsolated))
      navigate('SelectMutiOrg', {
        级联: !keepOwn,
        isRecall,
        popN: 0,
        onChange: (keys, stores) => {
          // Without `keepOwn`, keys A, S1, S2 with stores S1, S2 send just S1 and S2. Key A with
          // no stores gives an empty list, so the tip appears and nothing is sent.
          const targets = keepOwn ? keys : stores
          return targets.length ? send(() => call(targets), translate('操作成功')) : tip(translate('未选中门店'))
        },
      })
    })

  const idsOf = (picked: RecipeListItem[]) => picked.map(({ recipeId }) => recipeId)
  return {
    assign: (picked: RecipeListItem[]) => {
      // Each recipe carries its own source, so one request can hold recipes of several
      // organisations.
      const recipes = picked.map(({ recipeId, orgId }) => ({ recipeId, sourceOrgId: orgId }))
      return chooseTargets((targetOrgIds) => 批量分配菜谱使用权给组织({ recipes, targetOrgIds, merchantId }))
    },
    recall: (picked: RecipeListItem[]) =>
      chooseTargets((orgIds) => 批量移除组织的菜谱使用权({ recipeIds: idsOf(picked), orgIds, merchantId }), true),
    giveEditRight: (picked: RecipeListItem[]) =>
      navigate('SelectRecipeAuth', {
        key: '',
        popN: 0,
        onChange: ({ key }) => send(() => 更新菜谱的修改权({ recipeIds: idsOf(picked), orgIds: [key], merchantId }), translate('修改成功')),
      }),
  }
}
