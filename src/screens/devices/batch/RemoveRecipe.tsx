import { useState } from 'react'

import { Drawer } from '@/components/filters/Drawer'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { deviceRecipeList, removeDeviceRecipe } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/calls'

import { RecipeSearchBar } from '../RecipeSearchBar'
import { useCurrentDevice } from '../shared/currentDevice'
import { statusCodesOf } from '../storeRecipes/deviceRecipeFilter'
import { BatchPage } from './BatchPage'
import { Item, statusOptions } from './Item'
import { removalOf } from './recipeSelection'
import { useBatchTabs } from './useSelectableRecipes'

/** Takes store recipes back from the open device. */
export function RemoveRecipe({ route }: ScreenProps<'RemoveRecipe'>) {
  const tabs = useBatchTabs(deviceRecipeList, useCurrentDevice().deviceCgid)
  const [typed, setTyped] = useState('')
  const [status, setStatus] = useState<ServerId>()
  const [pending, setPending] = useState<ServerId>()
  const [isDrawerShown, setDrawerShown] = useState(false)

  const find = (recipeName: string, wanted: ServerId | undefined) => {
    setTyped(recipeName)
    setStatus(wanted)
    tabs.refreshData({ recipeName, recipeStatusIn: wanted ? statusCodesOf(wanted) : null })
  }
  const openDrawer = () => {
    setPending(status)
    setDrawerShown(true)
  }
  const confirm = () => {
    setDrawerShown(false)
    find(typed, pending)
  }

  return (
    <BatchPage
      tabs={tabs}
      searchBar={<RecipeSearchBar onSearch={(text) => find(text, status)} onChangeText={setTyped} />}
      texts={{ action: translate('回收'), working: translate('正在处理'), done: translate('操作成功！'), refused: translate('操作失败') }}
      send={({ target, selection, listed }) => removeDeviceRecipe(removalOf(target, selection, listed))}
      onDone={route.params?.refreshRecipeList}
      isFiltered={status !== undefined}
      onFilterPress={openDrawer}
    >
      <Drawer
        show={isDrawerShown}
        onCancelText={translate('重置')}
        onCancelPress={() => setPending(undefined)}
        onCancel={() => setDrawerShown(false)}
        onOk={confirm}
      >
        <Item title={translate('按状态')} list={statusOptions()} chosen={pending ? [pending] : []} onPress={setPending} />
      </Drawer>
    </BatchPage>
  )
}
