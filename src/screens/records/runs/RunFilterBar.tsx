/*
 * Draws the filter of a list of runs in two places, a bar with the statuses and a drawer with
 * statuses and machine types. It keeps no copy of the filter: options are marked from the `filter`
 * prop, and a choice goes out as a whole new filter through `onChange`, directly from the bar and
 * by way of `useFilterDrawer` from the drawer.
 */
import { useNavigation } from '@react-navigation/native'

import type { FilterSection } from '@/components/basics/CollapsibleSection'
import { FilterBar } from '@/components/filters/FilterBar'
import { FilterButton } from '@/components/filters/FilterButton'
import { chosenIds } from '@/components/filters/filterOption'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useFilterDrawer } from '@/components/filters/useFilterDrawer'
import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { productTypeOption } from '@/screens/devices/shared/productTypeOption'
import type { CookTaskQuery } from '@/services/cookRecords'
import { getProductTypes } from '@/services/devices'

import { runStatuses } from './RunStatus'

type RunFilter = Pick<CookTaskQuery, 'statusList' | 'productKeys'>

/**
 * A function and not a constant, so that callers get fresh arrays instead of sharing two.
 */
export const noRunFilter = (): RunFilter => ({ statusList: [], productKeys: [] })

/** Narrows the runs by their status and, in the drawer, by the type of their machine. */
export function RunFilterBar({ filter, onChange }: { filter: RunFilter; onChange: (filter: RunFilter) => void }) {
  const navigation = useNavigation()
  const { data: productTypes } = useLoad(getProductTypes, { auth: true, businessCategory: 'COOK_BUSINESS', filterToC: true } as const)
  const drawer = useFilterDrawer(onChange)

  // The index in `runStatuses` serves as id: with a `statusList` of [1], the second entry, 烹饪中, is
  // selected.
  const statusOptions = () => runStatuses.map(({ label }, id) => ({ id, name: translate(label), selected: filter.statusList.includes(id) }))
  const openDrawer = () => {
    // Built at the press; if the types have not loaded by then, their section is empty.
    const typeOptions = (productTypes ?? []).map((type) => productTypeOption(type, filter.productKeys))
    const sections = [
      { type: 'status', title: translate('状态'), listData: statusOptions() },
      { type: 'productType', title: translate('产品类型'), listData: typeOptions },
    ]
    drawer.open(sections)
  }
  // Sections are taken by position, so their order here must match that in `openDrawer`. Whatever
  // `listData` holds counts as chosen; `selected` is not looked at.
  const applyDrawer = ([statuses, types]: FilterSection[]) =>
    drawer.close({ statusList: statuses!.listData.map(({ id }) => Number(id)), productKeys: types!.listData.map(({ id }) => String(id)) })

  // The bar spreads `filter` first, so its confirm and reset keep the machine types, while the
  // reset of the drawer clears both lists.
  return (
    <>
      <FilterBar
        noShadow
        sourceData={[{ key: 'status', title: translate('状态'), type: 'select', data: statusOptions() }]}
        onConfirm={({ data }) => onChange({ ...filter, statusList: chosenIds(data).map(Number) })}
        onReset={() => onChange({ ...filter, statusList: [] })}
        rightButton={<FilterButton isActive={filter.statusList.length + filter.productKeys.length > 0} onPress={openDrawer} />}
      />
      <RecipeFilterDrawer {...drawer.props} onOK={applyDrawer} onReset={() => drawer.close(noRunFilter())} navigation={navigation} />
    </>
  )
}
