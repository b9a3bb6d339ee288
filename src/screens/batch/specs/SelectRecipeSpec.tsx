/*
 * Lets the user tick specs across a paged list of recipes and has the ticked ones gathered into
 * one recipe. Account, organisation, name and filter are joined into one query, which drives the
 * list and is also given to the ticks. The ticks reach the rows through lookOf as isChosen, and a
 * pressed chip comes back through toggle. The footer's button passes the spec ids to save, whose
 * task ShareProgress then shows. The list is not ready until the group options and the source
 * organisation have settled and an organisation is known.
 */
import { useState } from 'react'

import { Button } from '@/components/buttons/Button'
import { usePagedList } from '@/components/lists/usePagedList'
import { useTicks } from '@/components/lists/useTicks'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { everyRecipe, NO_FILTER, queryOf } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { RecipeListTitle } from '@/screens/recipes/shared/RecipeListTitle'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { type RecipeListItem, type RecipeListQuery, 查询组织菜谱 } from '@/services/recipes/library'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { RecipeSearch } from '../choose/RecipeSearch'
import { barButton, SelectionBar } from '../choose/SelectionBar'
import { useGroupOptions } from '../shared/useGroupOptions'
import { useSourceOrg } from '../shared/useSourceOrg'
import { ShareProgress } from '../tasks/ShareProgress'
import { SpecRecipeList } from './SpecRecipeList'
import { useAggregation } from './useAggregation'

const specsOf = ({ specs }: RecipeListItem) => specs ?? []

/** The specs of other recipes for the same machines, of which some are gathered into one recipe. */
export function SelectRecipeSpec({ route }: ScreenProps<'SelectRecipeSpec'>) {
  const { maxNum } = route.params
  const merchantId = useMerchantId()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const isMainAccount = useStore(({ user }) => user.商家主账号)
  // The || turns false into undefined: the ?? that picks orgId would let false through and never
  // reach source.orgId.
  const storeId = useStore(({ user }) => (user.门店子账号 && user.storeId) || undefined)
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode) ?? ''
  const { isIsolated } = useIsolationMode()
  // The hook stands first so that it runs at every render; behind a short-circuit the order of
  // hooks could change.
  const hasOrgBar = !useIsPersonalSpace() && (isIsolated ? !isOfStore : isMainAccount)

  const source = useSourceOrg(route.params.orgId)
  const orgId = storeId ?? source.orgId
  const groups = useGroupOptions(storeId)
  const isSettled = groups.isSettled && source.isSettled
  // A failed source counts only while there is no organisation to list; an account with a storeId
  // has one already.
  const hasFailed = source.hasFailed && orgId === ''
  const [filter, setFilter] = useState(NO_FILTER)
  const [recipeName, setRecipeName] = useState('')
  const { enabled, recipeStatusIn, groupIds } = queryOf(filter)
  const combinationCodes = [combinationCode]
  const query: RecipeListQuery = {
    ...{ merchantId, orgId, storeId, recipeName, enabled, recipeStatusIn, groupIds, combinationCodes },
    includeSpecs: true,
  }
  const rows = usePagedList(查询组织菜谱, query, { uniqKey: 'recipeId', ready: isSettled && orgId !== '' })

  // Ticks belong to specs, not to recipes: partsOf opens a row into its specs and idOf tells them
  // apart. In whole, combinationCodes comes again after everyRecipe() so that nothing spread from
  // there can replace it.
  const { picked, isTicked, toggle, act } = useTicks(rows, {
    partsOf: specsOf,
    idOf: ({ specId }) => specId,
    service: 查询组织菜谱,
    whole: { ...query, ...everyRecipe(), combinationCodes },
    limit: maxNum,
    tellFull: () => tip(translate('最多选择{{maxNum}}个规格', { maxNum })),
  })
  // Makes new spec objects at each call, so a pressed spec can be matched only by its specId, not
  // by reference.
  const lookOf = (recipe: RecipeListItem) => ({ specs: specsOf(recipe).map((spec) => ({ ...spec, isChosen: isTicked(spec) })) })

  const { save, task } = useAggregation(route.params)
  // Loading blocks the button only while the list is empty; reading a further page leaves it
  // usable.
  const footer = (
    <SelectionBar count={picked.length} limit={maxNum}>
      <Button
        title={translate('下一步')}
        disabled={!picked.length || (rows.loading && !rows.list.length)}
        onPress={() => act((specs) => save(specs.map(({ specId }) => specId)))}
        wrapperStyle={barButton}
      />
    </SelectionBar>
  )
  // Where there is no list to show, hasFailed is asked before isSettled, so that a failed source
  // offers a reload instead of a loading or empty view.
  return (
    <Page background="#fff" footer={footer}>
      <RecipeSearch keyword={recipeName} onChange={setRecipeName} onRepeat={rows.listBinding.onRefresh} />
      {hasOrgBar && <OrgSelectorBar {...source.bar} disableMiddle={!isIsolated} />}
      <RecipeFilterBar filter={filter} lists={groups.lists} onChange={setFilter} drawerMarks={{}} drawerKinds={[]} />
      <RecipeListTitle total={rows.total} />
      {isSettled && orgId ? (
        <SpecRecipeList rows={rows} lookOf={lookOf} onPressSpec={toggle} />
      ) : (
        <EmptyView type={hasFailed ? 'reload' : isSettled ? 'empty' : 'loading'} onReloadPress={source.bar.onReload} />
      )}
      <ShareProgress title={translate('任务进度')} task={task} count={picked.length} />
    </Page>
  )
}
