import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useBackOnline } from '@/components/hooks/useBackOnline'
import { useDebounce } from '@/components/hooks/useDebounce'
import { isEqual } from '@/core/isEqual'
import { dispatch, getState } from '@/core/state'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { NO_FILTER, offeredOf, queryOf, type RecipeFilter } from '../shared/recipeFilter'
import { DEFAULT_SORT } from '../shared/RecipeListTitle'
import { useFilterOptions } from '../shared/useFilterOptions'
import { useIsolationMode } from '../shared/useIsolationMode'

export const FIRST_FILTER: RecipeFilter = { ...NO_FILTER, marks: ['启用'] }

/** The search, filters and order of the user's recipes. The `home` model follows them, with one load for a burst of changes. */
export function useRecipeQuery(isVisible: boolean, onToTop: () => void) {
  const [choice, setChoice] = useState({ filter: FIRST_FILTER, keyword: '', sort: DEFAULT_SORT })
  const orgId = useStore(({ org }) => org.appTreeSelectedKeys[0] ?? '')
  const isMainAccount = useStore(({ user }) => user.商家主账号)
  const { isIsolated, isSettled } = useIsolationMode(isVisible)
  const [optionChanges, setOptionChanges] = useState(0)
  const lists = useFilterOptions({ isVisible, onChange: () => setOptionChanges((count) => count + 1) })

  const { keyword, sort } = choice
  const filter = offeredOf(choice.filter, lists)
  const filterSet = { ...queryOf(filter), recipeName: keyword, orgId, direction: sort.direction, sortWord: sort.sortWord }

  const refreshData = () => {
    onToTop()
    void dispatch({ type: 'home/recipeList', payload: { type: 'refresh', ...filterSet } })
  }
  const reload = useDebounce(refreshData, 300)
  useBackOnline(() => {
    if (getState().home?.listLoadError) reload.call()
  })

  const asked = JSON.stringify(filterSet)
  const shown = useRef(asked)
  const isStarted = useRef(false)
  const follow = useEffectEvent(() => {
    dispatch({
      type: 'home/updateState',
      payload: {
        selectedGroupIds: filter.groups,
        selectedStoreGroupIds: filter.storeGroups,
        selectedCombinationCodes: filterSet.combinationCodes,
        selectedRecipeStatus: filterSet.recipeStatusIn,
        selectedEnabled: filterSet.enabled,
        selectedCreateUserUuids: filterSet.createUserUuids,
        selectedOrgId: orgId,
        selectedDirection: sort.direction,
        selectedSortWord: sort.sortWord,
        keyword,
      },
    })
    if (!isStarted.current) return
    // Nothing of another question stays while this one waits for its turn.
    if (asked !== shown.current) {
      dispatch({ type: 'home/updateState', payload: { recipeList: [], recipeListTotal: undefined, recipeListLoading: true } })
    }
    shown.current = asked
    reload.call()
  })
  useEffect(() => follow(), [asked, choice, optionChanges])

  // The list waits for nothing but the merchant.
  const isUsable = useMerchantId() !== '' && isVisible
  const start = useEffectEvent(() => {
    if (!isStarted.current) refreshData()
    isStarted.current = true
  })
  useEffect(() => {
    if (isUsable) start()
  }, [isUsable])

  const known = useRef<{ isIsolated: boolean; isMainAccount: boolean }>(undefined)
  const followRights = useEffectEvent(() => {
    const now = { isIsolated, isMainAccount }
    if (known.current && !isEqual(known.current, now)) reload.call()
    known.current = now
  })
  useEffect(() => {
    if (isSettled) followRights()
  }, [isSettled, isIsolated, isMainAccount])

  const choose = (change: Partial<typeof choice>) => setChoice((last) => ({ ...last, ...change }))
  return { filter, keyword, sort, choose, lists, filterSet, refreshData, isIsolated }
}
