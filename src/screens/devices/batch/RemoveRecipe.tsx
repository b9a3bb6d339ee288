/*
 * Lets the user find and tick recipes that the current device holds and take them back. Text and
 * status are always applied together through `find`, whether the search bar or the drawer started
 * it. The status applied last is kept apart from the drawer's `pending` choice, which has no
 * effect until it is confirmed. `removalOf` then turns the ticks, or the exceptions under
 * select-all, into the request.
 */
import { useRef, useState } from 'react'

import type { SearchBarHandle } from '@/components/forms/SearchBar'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { deviceRecipeList, removeDeviceRecipe } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/ServerId'

import { RecipeSearchBar } from '../RecipeSearchBar'
import { useCurrentDevice } from '../shared/currentDevice'
import { BatchPage } from './BatchPage'
import { statusCodesOf, statusOptions } from './Item'
import { removalOf } from './recipeSelection'
import { type FilterValues, type OptionGroup, Sider } from './Sider'
import { useBatchTabs } from './useSelectableRecipes'

/**
 * With `isKept`, pressing the chosen status again doesn't lift it; the drawer's reset does. The
 * key must match the one read in `onConfirm` and written in `openDrawer`.
 */
const selectList: OptionGroup[] = [{ key: '按状态', isKept: true, getData: async () => statusOptions() }]

/** Takes store recipes back from the open device. */
export function RemoveRecipe({ route }: ScreenProps<'RemoveRecipe'>) {
  const tabs = useBatchTabs(deviceRecipeList, useCurrentDevice().deviceCgid)
  const field = useRef<SearchBarHandle>(null)
  // Follows the box at each change, so that confirming the drawer also searches for text that was
  // typed but not submitted.
  const [typed, setTyped] = useState('')
  const [status, setStatus] = useState<ServerId>()
  const [pending, setPending] = useState<FilterValues>({})
  const [isDrawerShown, setDrawerShown] = useState(false)

  // Both fields are passed each time, as `refreshData` would keep the old value of one left out.
  // `find('鸡', undefined)` asks for the name with `recipeStatusIn` null, and so drops an earlier
  // status.
  const find = (recipeName: string, wanted: ServerId | undefined) => {
    field.current?.setTextBox(recipeName)
    setTyped(recipeName)
    setStatus(wanted)
    tabs.refreshData({ recipeName, recipeStatusIn: wanted ? statusCodesOf(wanted) : null })
  }
  const openDrawer = () => {
    // Starts from the applied status, so a choice that was left unconfirmed is forgotten when the
    // drawer opens again.
    setPending({ 按状态: status === undefined ? [] : [status] })
    setDrawerShown(true)
  }

  return (
    <BatchPage
      tabs={tabs}
      searchBar={<RecipeSearchBar ref={field} onSearch={(text) => find(text, status)} onChangeText={setTyped} />}
      texts={{ action: translate('回收'), working: translate('正在处理'), done: translate('操作成功！'), refused: translate('操作失败') }}
      send={({ target, selection, listed }) => removeDeviceRecipe(removalOf(target, selection, listed))}
      onDone={route.params?.refreshRecipeList}
      isFiltered={status !== undefined}
      onFilterPress={openDrawer}
    >
      <Sider
        显示={isDrawerShown}
        设置显示={setDrawerShown}
        selectList={selectList}
        pending={pending}
        setPending={setPending}
        onConfirm={({ 按状态 }) => find(typed, 按状态?.[0])}
      />
    </BatchPage>
  )
}
