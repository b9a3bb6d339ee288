import { useState } from 'react'

import { usePagedList } from '@/components/lists/usePagedList'
import { useTicks } from '@/components/lists/useTicks'
import type { DeviceRecipeFilter, distriRecipeList, StoreDeviceRecipe } from '@/services/deviceRecipes'

import { type BatchTarget, countOf, isAllSelected, type Listed, mayBeFoundBy, type Selection } from './recipeSelection'

export type SelectableRecipes = ReturnType<typeof useSelectableRecipes>

const idOf = ({ recipeId }: StoreDeviceRecipe) => recipeId

/** One tab of a batch screen: its rows and what is ticked. */
export function useSelectableRecipes(
  service: typeof distriRecipeList,
  target: BatchTarget,
  initParams?: DeviceRecipeFilter & { storeId?: string },
) {
  const [filter, setFilter] = useState<DeviceRecipeFilter>({})
  const whole = { ...target, ...initParams }
  const rows = usePagedList(service, { ...whole, ...filter }, { uniqKey: 'recipeId' })
  const { picked, isAsking, toggle, clear, act } = useTicks(rows, { idOf, service, whole })
  /** "全选" is on: all is ticked but what was pressed since. Pressed under a search or a filter, it ends with that question. */
  const [all, setAll] = useState<{ asked?: string }>()
  const endAll = () => {
    setAll(undefined)
    clear()
  }
  if (all?.asked !== undefined && all.asked !== rows.asked) endAll()
  const selectionOf = (recipes: StoreDeviceRecipe[]): Selection => ({ isAll: Boolean(all), ids: recipes.map(idOf) })
  const selection = selectionOf(picked)
  const listed: Listed = { ids: rows.list.map(idOf), total: rows.total ?? 0, filter }
  const counted = all ? selectionOf(picked.filter(mayBeFoundBy(filter))) : selection
  return {
    target,
    rows,
    listed,
    selection,
    isAsking,
    count: countOf(counted, listed),
    isAllSelected: isAllSelected(counted, listed),
    toggle,
    onAllToogleChecked: (isOn: boolean) => {
      if (!rows.list.length) return
      endAll()
      const isNarrowed = Object.values(filter).some((value) => value?.length)
      if (isOn) setAll({ asked: isNarrowed ? rows.asked : undefined })
    },
    clear: endAll,
    /** Under "全选" no recipe is named, so none has to be looked for before it is sent. */
    act: (send: (selection: Selection) => unknown) => (all ? send(selection) : act((recipes) => send(selectionOf(recipes)))),
    /** The fields join those of earlier calls. */
    refreshData: (fields?: DeviceRecipeFilter) => rows.asking(setFilter)((last) => ({ ...last, ...fields })),
  }
}

/** Both tabs of a batch screen. */
export function useBatchTabs(service: typeof distriRecipeList, cgid: string, initParams?: DeviceRecipeFilter & { storeId?: string }) {
  const enabled = useSelectableRecipes(service, { cgid, enabled: true }, initParams)
  const disabled = useSelectableRecipes(service, { cgid, enabled: false }, initParams)
  const refreshData = (fields?: DeviceRecipeFilter) => [enabled, disabled].forEach((tab) => tab.refreshData(fields))
  return { enabled, disabled, refreshData }
}
