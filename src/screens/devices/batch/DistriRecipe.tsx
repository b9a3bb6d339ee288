/*
 * Lets the user search, filter and tick recipes and assign them to the current device. The search
 * text and the drawer's choices both end in `tabs.refreshData`, which merges them into one filter
 * for the two lists. Each therefore passes only its own fields and leaves those of the other in
 * force. On submit, `assignmentOf` builds the request from the ticks, or from the exceptions and
 * the filter under select-all.
 */
import { useState } from 'react'

import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { type DeviceRecipeFilter, distriRecipeCanAll, distriRecipeList } from '@/services/deviceRecipes'
import { dataOf } from '@/services/http/dataOf'
import { 获取商家菜谱列表分组, 获取门店菜谱分组列表 } from '@/services/recipes/groups'
import { useMerchantId } from '@/store/useMerchantId'

import { RecipeSearchBar } from '../RecipeSearchBar'
import { useCurrentDevice } from '../shared/currentDevice'
import { useOwnStoreId } from '../shared/useOwnStoreId'
import { BatchPage } from './BatchPage'
import { statusCodesOf, statusOptions } from './Item'
import { assignmentOf } from './recipeSelection'
import { type FilterValues, type OptionGroup, Sider } from './Sider'
import { useBatchTabs } from './useSelectableRecipes'

/** A status that is no longer chosen is passed on as `undefined`, which takes it out of the lists' filter. */
const getFilterParams = ({ 按商家分组 = [], 按门店分组 = [], 按菜谱状态 = [] }: FilterValues): DeviceRecipeFilter => ({
  recipeStatusIn: 按菜谱状态[0] ? statusCodesOf(按菜谱状态[0]) : undefined,
  groupIds: [...按门店分组, ...按商家分组],
})

/**
 * A request without data gives an empty group in the drawer instead of an error.
 */
const optionsOf = async (groups: ReturnType<typeof 获取商家菜谱列表分组>) =>
  (dataOf(await groups)?.content ?? []).map(({ id, groupName }) => ({ label: groupName, value: id }))

/** Assigns recipes of its store to the open device. */
export function DistriRecipe({ route }: ScreenProps<'DistriRecipe'>) {
  const { deviceCgid, bindStoreId } = useCurrentDevice()
  const merchantId = useMerchantId()
  // An empty store id is turned into `undefined`. `groupIds` starts as an empty list and is
  // replaced once a filter is confirmed, because the filter is spread over these parameters.
  const tabs = useBatchTabs(distriRecipeList, deviceCgid, { storeId: useOwnStoreId() || undefined, groupIds: [] })
  const [isFiltered, setFiltered] = useState(false)
  // What wasn't confirmed is still chosen when the drawer opens again.
  const [pending, setPending] = useState<FilterValues>({})
  const [isDrawerShown, setDrawerShown] = useState(false)

  // Built inside the component because two of the loaders need the merchant's and the store's id.
  // Each key serves as the title's source text and as the name under which `getFilterParams` finds
  // the choices, so the two must change together.
  const selectList: OptionGroup[] = [
    { key: '按商家分组', mutiple: true, getData: () => optionsOf(获取商家菜谱列表分组({ page: 1, size: 50, merchantId })) },
    { key: '按门店分组', mutiple: true, getData: () => optionsOf(获取门店菜谱分组列表({ page: 1, size: 50, storeId: bindStoreId ?? '' })) },
    { key: '按菜谱状态', getData: async () => statusOptions() },
  ]
  const filter = (values: FilterValues) => {
    // A group whose choices were all taken back stays in `values` as an empty list, so the lengths
    // are tested and not the keys.
    setFiltered(Object.values(values).some((chosen) => chosen?.length))
    // With 3 chosen in 按商家分组, 5 in 按门店分组 and 草稿 as the status, this passes `groupIds` [5, 3] and
    // `recipeStatusIn` [-1]. After a reset it passes an empty list and `undefined`, which lifts
    // both.
    tabs.refreshData(getFilterParams(values))
  }

  return (
    <BatchPage
      tabs={tabs}
      searchBar={<RecipeSearchBar onSearch={(recipeName) => tabs.refreshData({ recipeName })} />}
      texts={{
        action: translate('分配'),
        working: translate('正在为设备分配菜谱...'),
        done: translate('分配成功！'),
        refused: translate('分配失败'),
      }}
      send={({ target, selection, listed }) => distriRecipeCanAll(assignmentOf(target, selection, listed))}
      onDone={route.params?.refreshRecipeList}
      isFiltered={isFiltered}
      onFilterPress={() => setDrawerShown(true)}
    >
      <Sider
        显示={isDrawerShown}
        设置显示={setDrawerShown}
        selectList={selectList}
        pending={pending}
        setPending={setPending}
        onConfirm={filter}
      />
    </BatchPage>
  )
}
