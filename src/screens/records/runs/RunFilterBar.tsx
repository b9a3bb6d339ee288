import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import type { FilterSection } from '@/components/basics/CollapsibleSection'
import { FilterBar } from '@/components/filters/FilterBar'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { productTypeOption } from '@/screens/devices/shared/productTypeOption'
import { FilterButton } from '@/screens/recipes/shared/FilterButton'
import type { CookTaskQuery } from '@/services/cookRecords'
import { getProductTypes } from '@/services/devices'

import { runStatuses } from './RunStatus'

export type RunFilter = Pick<CookTaskQuery, 'statusList' | 'productKeys'>

export const noRunFilter = (): RunFilter => ({ statusList: [], productKeys: [] })

/** Narrows the runs by their status and, in the drawer, by the type of their machine. */
export function RunFilterBar({ filter, onChange }: { filter: RunFilter; onChange: (filter: RunFilter) => void }) {
  const navigation = useNavigation()
  const { data: productTypes } = useLoad(getProductTypes, { auth: true, businessCategory: 'COOK_BUSINESS', filterToC: true } as const)
  const [drawer, setDrawer] = useState<{ isOpen: boolean; sections: FilterSection[] }>({ isOpen: false, sections: [] })

  const statusOptions = () => runStatuses.map(({ label }, id) => ({ id, name: translate(label), selected: filter.statusList.includes(id) }))
  const openDrawer = () => {
    const typeOptions = (productTypes ?? []).map((type) => productTypeOption(type, filter.productKeys))
    const sections = [
      { type: 'status', title: translate('状态'), listData: statusOptions() },
      { type: 'productType', title: translate('产品类型'), listData: typeOptions },
    ]
    setDrawer({ isOpen: true, sections })
  }
  const closeDrawer = (next?: RunFilter) => {
    setDrawer({ ...drawer, isOpen: false })
    if (next) onChange(next)
  }
  const applyDrawer = ([statuses, types]: FilterSection[]) =>
    closeDrawer({ statusList: statuses!.listData.map(({ id }) => Number(id)), productKeys: types!.listData.map(({ id }) => String(id)) })

  return (
    <>
      <FilterBar
        noShadow
        sourceData={[{ key: 'status', title: translate('状态'), type: 'select', data: statusOptions() }]}
        onConfirm={({ data }) => onChange({ ...filter, statusList: data.filter(({ selected }) => selected).map(({ id }) => id) })}
        onReset={() => onChange({ ...filter, statusList: [] })}
        rightButton={<FilterButton isActive={filter.statusList.length + filter.productKeys.length > 0} onPress={openDrawer} />}
      />
      <RecipeFilterDrawer
        visible={drawer.isOpen}
        sectionData={drawer.sections}
        onOK={applyDrawer}
        onReset={() => closeDrawer(noRunFilter())}
        onCancel={() => closeDrawer()}
        navigation={navigation}
      />
    </>
  )
}
