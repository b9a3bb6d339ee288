import { useState } from 'react'

import { usePagedList } from '@/components/lists/usePagedList'
import { useTicks } from '@/components/lists/useTicks'
import type { DeviceRecipeFilter, distriRecipeList, StoreDeviceRecipe } from '@/services/deviceRecipes'

import { type BatchTarget, countOf, isAllSelected, type Listed, type Selection } from './recipeSelection'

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
  const { picked, leftOut, isQuick, isAsking, toggle, startQuick, clear, act } = useTicks(rows, { idOf, service, whole })
  const selection: Selection = { isAll: isQuick, ids: (isQuick ? leftOut : picked).map(idOf) }
  const listed: Listed = { ids: rows.list.map(idOf), total: rows.total ?? 0, filter }
  return {
    target,
    rows,
    listed,
    selection,
    isAsking,
    count: countOf(selection, listed),
    isAllSelected: isAllSelected(selection, listed),
    toggle,
    onAllToogleChecked: (isOn: boolean) => {
      if (isOn) startQuick()
      else if (rows.list.length) clear()
    },
    clear,
    /** "全选" names nothing that could be gone. */
    act: (send: (selection: Selection) => unknown) =>
      isQuick ? send(selection) : act((recipes) => send({ isAll: false, ids: recipes.map(idOf) })),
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
