import { useState } from 'react'

import { useStateOf } from '@/components/hooks/useStateOf'
import { usePagedList } from '@/components/lists/usePagedList'
import type { DeviceRecipeFacts, DeviceRecipeFilter, distriRecipeList } from '@/services/deviceRecipes'

import { type BatchTarget, countOf, EVERYTHING, isAllSelected, type Listed, NOTHING, toggled } from './recipeSelection'

export type SelectableRecipes = ReturnType<typeof useSelectableRecipes>

/** One tab of a batch screen: its rows and what is ticked. Another search or filter starts without ticks. */
export function useSelectableRecipes(service: typeof distriRecipeList, target: BatchTarget, initParams?: { storeId?: string }) {
  const [filter, setFilter] = useState<DeviceRecipeFilter>({})
  const question = { ...target, ...initParams, ...filter }
  const rows = usePagedList(service, question, { uniqKey: 'recipeId' })
  const [selection, setSelection] = useStateOf(question, NOTHING)
  const toggle = ({ recipeId }: DeviceRecipeFacts) => setSelection((last) => toggled(last, recipeId))

  const listed: Listed = { ids: rows.list.map(({ recipeId }) => recipeId), total: rows.total ?? 0, filter }
  return {
    target,
    rows,
    listed,
    selection,
    count: countOf(selection, listed),
    isAllSelected: isAllSelected(selection, listed),
    toggle,
    onAllToogleChecked: (isOn: boolean) => {
      if (rows.list.length) setSelection(isOn ? EVERYTHING : NOTHING)
    },
    clear: () => setSelection(NOTHING),
    /** The fields join those of earlier calls. */
    refreshData: (fields?: DeviceRecipeFilter) => rows.asking(setFilter)((last) => ({ ...last, ...fields })),
  }
}

/** Both tabs of a batch screen. */
export function useBatchTabs(service: typeof distriRecipeList, cgid: string, initParams?: { storeId?: string }) {
  const enabled = useSelectableRecipes(service, { cgid, enabled: true }, initParams)
  const disabled = useSelectableRecipes(service, { cgid, enabled: false }, initParams)
  const refreshData = (fields?: DeviceRecipeFilter) => [enabled, disabled].forEach((tab) => tab.refreshData(fields))
  return { enabled, disabled, refreshData }
}
