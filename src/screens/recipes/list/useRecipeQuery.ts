import { useDeferredValue, useEffect, useEffectEvent, useRef, useState } from 'react'

import { useDebounce } from '@/components/hooks/useDebounce'
import { useNews } from '@/components/hooks/useNews'
import { useSteady } from '@/components/hooks/useSteady'
import { EVENT_BACK_ONLINE } from '@/core/eventBus'
import { dispatch, getState } from '@/core/state'
import { useAppStateChange } from '@/core/useAppStateChange'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { NO_FILTER, offeredOf, queryOf, type RecipeFilter } from '../shared/recipeFilter'
import { DEFAULT_SORT } from '../shared/RecipeListTitle'
import { useFilterOptions } from '../shared/useFilterOptions'
import { useIsolationMode } from '../shared/useIsolationMode'

export const FIRST_FILTER: RecipeFilter = { ...NO_FILTER, marks: ['启用'] }

/** By the last answer: another visit may find one. */
const hasNoDevice = () => getState().home?.showRecipePage === false

/**
 * The search, filters and order of the user's recipes. The `home` model keeps them and the rows, and loads when it is told: once
 * for a burst of changes.
 */
export function useRecipeQuery(isVisible: boolean, onToTop: () => void) {
  const [choice, setChoice] = useState({ filter: FIRST_FILTER, keyword: '', sort: DEFAULT_SORT })
  // Every choice loads the list, also one that is the same as before.
  const choose = (change: Partial<typeof choice>) => setChoice((last) => ({ ...last, ...change }))
  const askAgain = () => choose({})

  const orgId = useStore(({ org }) => org.appTreeSelectedKeys[0] ?? '')
  // The filters' options and the isolation mode are asked for only after the rows.
  const isDrawn = useDeferredValue(isVisible, false)
  const lists = useFilterOptions({ isVisible: isDrawn, onChange: askAgain })
  const { isIsolated, isSettled } = useIsolationMode(isDrawn, askAgain)
  useNews(EVENT_BACK_ONLINE, () => void (getState().home?.listLoadError && askAgain()))

  const { keyword, sort } = choice
  const filter = offeredOf(choice.filter, lists)
  const filterSet = { ...queryOf(filter), recipeName: keyword, orgId, direction: sort.direction, sortWord: sort.sortWord }
  const asked = JSON.stringify(filterSet)
  // Other screens call it long after it was handed to them.
  const refreshData = useSteady(() => {
    onToTop()
    void dispatch({ type: 'home/recipeList', payload: { type: 'refresh', ...filterSet } })
  })
  const refreshSoon = useDebounce(refreshData, 300)

  // Of the effects below, the one that keeps the question stands first: it clears what the one that asks then fills.
  const hasAsked = useRef(false)
  const keepQuestion = useEffectEvent(() => {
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
        // Nothing of another question stays while this one waits for its turn.
        ...(hasAsked.current && { recipeList: [], recipeListTotal: undefined, recipeListLoading: true }),
      },
    })
  })
  useEffect(() => keepQuestion(), [asked])

  const isUsable = useMerchantId() !== '' && isVisible
  const ask = useEffectEvent(() => {
    if (hasAsked.current) return refreshSoon.call()
    // The first load waits for nothing but the merchant.
    if (isUsable) refreshData()
    hasAsked.current = isUsable
  })
  useEffect(() => ask(), [asked, choice])
  useEffect(() => {
    if (isUsable && (!hasAsked.current || hasNoDevice())) ask()
  }, [isUsable])
  // Without a device a notice sends the user to one to bind it, so the list is asked for again when they come back.
  useAppStateChange({ onActive: () => void (isUsable && hasNoDevice() && askAgain()) })

  const isMainAccount = useStore(({ user }) => user.商家主账号)
  const followAccount = useEffectEvent(() => void (isSettled && refreshSoon.call()))
  useEffect(() => followAccount(), [isMainAccount])

  return { filter, keyword, sort, choose, lists, filterSet, refreshData, isIsolated }
}
