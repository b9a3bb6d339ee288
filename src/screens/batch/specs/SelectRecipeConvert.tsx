/*
 * Lets the user pick recipes, starts their conversion and shows its progress in a modal. Filter
 * and search text form one query, which waits for the group options and feeds the paged list. Its
 * rows go to `useTicks`, which holds the choice, and `lookOf` combines a recipe with its tick into
 * what the row shows. Closing the modal leaves the screen.
 */
import { useState } from 'react'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { Button } from '@/components/buttons/Button'
import { usePagedList } from '@/components/lists/usePagedList'
import { tellLimit, useTicks } from '@/components/lists/useTicks'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { dayjs } from '@/core/dates'
import { EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE, EventBus } from '@/core/eventBus'
import { goBack, navigate, navigationRef, type ScreenProps } from '@/core/navigation'
import { asIs, translate } from '@/i18n/translate'
import { RecipeConvertProgressModal } from '@/screens/recipes/shared/RecipeConvertProgressModal'
import { everyRecipe, NO_FILTER, queryOf } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { RecipeListTitle } from '@/screens/recipes/shared/RecipeListTitle'
import { useRecipeConvertTask } from '@/screens/recipes/shared/useRecipeConvertTask'
import {
  CROSS_DEVICE_CONVERT_COMBINATION_CODE,
  type RecipeListItem,
  type RecipeListQuery,
  查询K5R28转换菜谱,
} from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { RecipeSearch } from '../choose/RecipeSearch'
import { barButton, SelectionBar } from '../choose/SelectionBar'
import { useGroupOptions } from '../shared/useGroupOptions'
import { type RecipeLook, SpecRecipeList } from './SpecRecipeList'

const LIMIT = 100

/**
 * One convertible spec is enough: `allowConv` values of false and true leave the recipe open to
 * choice, and `lookOf` merely marks the first spec. Absent `convInfo`, absent `specs` and an empty
 * list all bar it.
 */
const isBarred = ({ convInfo }: RecipeListItem) => !convInfo?.specs?.some(({ allowConv }) => allowConv)

function lookOf(recipe: RecipeListItem, isChosen: boolean): RecipeLook {
  const { convTime, specs } = recipe.convInfo ?? {}
  // `convTime` may be a timestamp, even as a string of digits, or date text. Digits become a
  // number, which dayjs reads as milliseconds; date text gives NaN and is passed on unchanged.
  // `allowConv` is taken out of each spec and replaced by `flaw`.
  return {
    isChosen,
    isBarred: isBarred(recipe),
    note: convTime ? `${dayjs(Number(convTime) || convTime).format('YYYY/MM/DD')} ${translate('转换过')}` : undefined,
    specs: (specs ?? []).map(({ allowConv, ...spec }) => ({ ...spec, flaw: allowConv ? undefined : translate('不可转换') })),
  }
}

/** The recipes of the one model line that can be converted for the other. */
export function SelectRecipeConvert({ route }: ScreenProps<'SelectRecipeConvert'>) {
  const merchantId = useMerchantId()
  // Stays undefined for accounts that aren't a store's, so that the query names no organisation
  // and no store groups are loaded.
  const storeId = useStore(({ user }) => (user.门店子账号 && user.storeId) || undefined)
  const { lists, isSettled } = useGroupOptions(storeId)
  const [filter, setFilter] = useState(NO_FILTER)
  const [recipeName, setRecipeName] = useState('')
  const { enabled, recipeStatusIn, groupIds } = queryOf(filter)
  const combinationCodes = [CROSS_DEVICE_CONVERT_COMBINATION_CODE]
  const query: RecipeListQuery = {
    ...{ merchantId, recipeName, enabled, recipeStatusIn, groupIds, combinationCodes },
    includeSpecs: true,
    hasConv: filter.marks.includes('转换过') || '',
    orgId: storeId,
  }

  const rows = usePagedList(查询K5R28转换菜谱, query, { uniqKey: 'recipeId', ready: isSettled })
  // `whole` starts from the current query and lets `everyRecipe()` override it. `combinationCodes`
  // and `hasConv` come last, so they hold whatever that call returns. The service is the one that
  // fills the list.
  const { picked, isTicked, isAsking, isQuick, toggle, pressQuick, act } = useTicks(rows, {
    idOf: ({ recipeId }) => recipeId,
    service: 查询K5R28转换菜谱,
    whole: { ...query, ...everyRecipe(), combinationCodes, hasConv: '' },
    limit: LIMIT,
    isBarred,
  })
  const onQuick = () => {
    // The limit is told only on a press that finds `isQuick` false, rows in the list and exactly
    // 100 picked; with 99 nothing is said. `pressQuick` follows in either case.
    if (!isQuick && rows.list.length && picked.length === LIMIT) tellLimit(LIMIT)
    pressQuick()
  }

  const task = useRecipeConvertTask()
  // `||` lets an empty string fall through to the next choice. A store account uses its own store
  // even if the route names an organisation; other accounts use the route's organisation, or else
  // the merchant.
  const orgId = storeId || route.params?.selectedAuthOrg?.key || merchantId
  const start = (recipes: RecipeListItem[]) => task.startConvert({ merchantId, orgId, recipes })
  // The task is closed and the event published before navigation. If there is no screen to go back
  // to, the user lands on `MyRecipe`.
  const leave = () => {
    task.close()
    EventBus.publish(EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE)
    if (navigationRef.canGoBack()) goBack()
    else navigate('Main', { screen: 'MyRecipe' })
  }

  const notice = [
    translate('仅支持"T90滚筒15kW主动搅拌版"转化成"K5标准版2.1"菜谱;'),
    translate('当规格近2周无完整烹饪不可转换，请烹饪完成后半小时再重试。'),
    translate('请确保设备系统为最新版本。'),
  ]
  // With nothing picked the bar gets `undefined` instead of a count of 0. The button also stays
  // disabled while `useTicks` is asking.
  const footer = (
    <SelectionBar count={picked.length || undefined} limit={LIMIT} isQuick={isQuick} onQuick={onQuick}>
      <Button
        title={translate('立即转换')}
        disabled={!picked.length || isAsking}
        loading={task.submitting}
        onPress={() => act(start)}
        wrapperStyle={barButton}
      />
    </SelectionBar>
  )
  // The loading view stands in until the groups have settled: the list isn't ready to ask before
  // then, and its empty text would wrongly say that no recipe can be converted.
  return (
    <Page background="#fff" footer={footer}>
      <NoticeBand text={asIs(notice.join(' '))} />
      <RecipeSearch keyword={recipeName} onChange={setRecipeName} onRepeat={rows.listBinding.onRefresh} />
      <RecipeFilterBar
        filter={filter}
        lists={lists}
        onChange={setFilter}
        chips={['启用', '正式', '转换过', 'groups', 'storeGroups']}
        drawerMarks={{}}
        drawerKinds={[]}
      />
      <RecipeListTitle total={rows.total} />
      {isSettled ? (
        <SpecRecipeList
          rows={rows}
          lookOf={(recipe) => lookOf(recipe, isTicked(recipe))}
          onPressRecipe={toggle}
          emptyText={translate('暂无可转换的菜谱')}
        />
      ) : (
        <EmptyView type="loading" />
      )}
      <RecipeConvertProgressModal {...task.sheet} onClose={leave} />
    </Page>
  )
}
