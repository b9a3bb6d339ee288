/*
 * Provides the two lists between which the organisation screen switches: one to look at an
 * organisation's recipes and share a single one, the other to tick recipes and assign or recall
 * them together. Both get their query from the parent and report the total back to it. In the
 * second, the loaded rows go from the list into `useTicks`, whose picked rows return to the list
 * as ticks; the bar's button sends them off, and success leads back through `onLeave`.
 */
import { type RefObject, useState } from 'react'

import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { type Listed, NOT_LISTED, useTicks } from '@/components/lists/useTicks'
import { Page } from '@/components/page/Page'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { shareWith } from '@/screens/recipes/shared/recipeActions'
import { everyRecipe } from '@/screens/recipes/shared/recipeFilter'
import { ShareTo } from '@/screens/recipes/shared/ShareTo'
import {
  type RecipeListItem,
  type RecipeListQuery,
  批量分配菜谱使用权给组织,
  批量移除组织的菜谱使用权,
  查询组织菜谱,
} from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import { useMerchantId } from '@/store/useMerchantId'

import { barButton, SelectionBar } from '../choose/SelectionBar'
import { MyRecipeList, type MyRecipeListHandle } from '../shared/MyRecipeList'

/**
 * The parent owns the ref and the query, so it can refresh whichever of the two lists is mounted
 * and keep one total above them.
 */
type ListProps = { list: RefObject<MyRecipeListHandle | null>; query: RecipeListQuery; onTotalChange: (total: number | undefined) => void }

/** What an organisation may cook, each recipe with its menu. */
export function OwnRecipes({ list, query, isIsolated, onTotalChange }: ListProps & { isIsolated?: boolean }) {
  // The recipe whose share sheet is open; undefined means that the sheet is closed.
  const [toShare, setToShare] = useState<ServerId>()
  // The sheet closes before the sharing starts. `toShare` still has its value after the reset,
  // since the setter changes the next render and not this closure.
  const share = (spaceId: string) => {
    setToShare(undefined)
    if (toShare !== undefined) void shareWith(spaceId, toShare)
  }
  return (
    <>
      <MyRecipeList
        ref={list}
        service={查询组织菜谱}
        query={query}
        isSettling
        showDetail
        showCreator
        展示仅使用
        操作后刷新
        隔离={isIsolated}
        onShare={setToShare}
        onTotalChange={onTotalChange}
      />
      <ShareTo visible={toShare !== undefined} onCancel={() => setToShare(undefined)} onConfirm={share} />
    </>
  )
}

type ChoiceProps = ListProps & { mode: 'Assign' | 'Remove'; orgId: string; onLeave: () => void }

/** The recipes that the organisation `orgId` is to get or to lose, with the bar that does it. */
export function RecipeChoice({ list, mode, orgId, query, onTotalChange, onLeave }: ChoiceProps) {
  const merchantId = useMerchantId()
  // Filled by the list's `onRows` and read by `useTicks`, which thus works on the rows that the
  // list really shows.
  const [rows, setRows] = useState<Listed<RecipeListItem>>(NOT_LISTED)
  // `whole` describes everything that the quick selection may reach, not just the loaded pages.
  // Its order counts: `everyRecipe()` and `editableAuth: 2` come after the query and override what
  // that says. 2 is also what `narrowedQuery` sends when neither or both of its two marks are on,
  // that is, when it doesn't narrow by this right.
  const { picked, isAsking, isQuick, toggle, pressQuick, act } = useTicks(rows, {
    idOf: ({ recipeId }) => recipeId,
    service: 查询组织菜谱,
    whole: { ...query, ...everyRecipe(), editableAuth: 2 },
    limit: 50,
    // Only recalling is restricted: a row with `editableAuth` 1 can't be ticked there, and a press
    // on it shows the refusal. While assigning, the same row can be ticked.
    isBarred: ({ editableAuth }) => mode === 'Remove' && editableAuth === 1,
    refusal: translate('抱歉，可编辑菜谱无法移除'),
  })

  // Each recipe travels with the organisation that it comes from. The row's `orgId` is renamed so
  // that it doesn't hide the prop of the same name, which is the organisation that receives.
  const assign = (chosen: RecipeListItem[]) => {
    const recipes = chosen.map(({ recipeId, orgId: sourceOrgId }) => ({ recipeId, sourceOrgId }))
    return 批量分配菜谱使用权给组织({ targetOrgIds: [orgId], merchantId, recipes })
  }
  const recall = (chosen: RecipeListItem[]) =>
    批量移除组织的菜谱使用权({ recipeIds: chosen.map(({ recipeId }) => recipeId), merchantId, orgIds: [orgId] })
  const { run } = useAction({ cover: 'toast' })
  const send = (chosen: RecipeListItem[]) =>
    run(async (wait) => {
      // `finally` has the home list read again after a failure too, as a request that failed may
      // still have changed something. Leaving and the success message come after the `await`, so a
      // rejected request skips both and the ticks stay for another try.
      await wait((mode === 'Assign' ? assign : recall)(chosen).finally(() => dispatch({ type: 'home/rereadList' })))
      onLeave()
      tip(translate('操作成功'))
    })

  const title = translate(mode === 'Assign' ? '分配' : '回收')
  // The button waits for at least one tick and for the end of any asking. It goes through `act`,
  // which hands `send` the chosen recipes.
  const footer = (
    <SelectionBar count={picked.length} isQuick={isQuick} onQuick={pressQuick}>
      <Button type="ghost" title={translate('取消')} onPress={onLeave} wrapperStyle={barButton} />
      <Button
        title={title}
        track={{ eventName: title }}
        disabled={!picked.length || isAsking}
        onPress={() => act(send)}
        wrapperStyle={barButton}
      />
    </SelectionBar>
  )
  // An empty `orgId` means that the parent doesn't know yet whose recipes to offer, so the list is
  // told that it isn't ready.
  return (
    <Page background="#fff" footer={footer}>
      <MyRecipeList
        ref={list}
        service={查询组织菜谱}
        query={query}
        isSettling
        ready={query.orgId !== ''}
        showCheckbox
        hideMore
        showCreator
        展示仅使用
        selected={picked}
        onSelectItem={toggle}
        onRows={setRows}
        onTotalChange={onTotalChange}
      />
    </Page>
  )
}
