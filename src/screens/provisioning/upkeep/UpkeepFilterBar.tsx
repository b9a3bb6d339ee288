/*
 * Offers the upkeep filters in two places: chips in a bar, and a drawer that has sections of its
 * own plus the product types. Both are drawn from the same chosen value, which the parent owns,
 * and report changes through onChange. A chip changes its own part and keeps the others, while the
 * drawer hands over a new selection made from its sections.
 */
import { useNavigation } from '@react-navigation/native'

import { FilterBar } from '@/components/filters/FilterBar'
import { FilterButton } from '@/components/filters/FilterButton'
import type { FilterOption } from '@/components/filters/filterOption'
import { chosenIds, withChosen } from '@/components/filters/filterOption'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useFilterDrawer } from '@/components/filters/useFilterDrawer'
import { useLoad } from '@/components/hooks/useLoad'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { productTypeOption } from '@/screens/devices/shared/productTypeOption'
import type { DictionaryEntry } from '@/services/catering'
import { getProductTypes } from '@/services/devices'

/** The ids that each filter sends; of timings there is at most one. */
export type UpkeepFilterSelection = {
  选中状态列表: number[]
  选中设备类型: string[]
  选中保养类型: FilterOption['id'][]
  选中任务类型: number[]
  selectedUpkeepTiming: FilterOption['id'][]
}

/** Of the filters that the user has touched. */
export type Chosen = Partial<UpkeepFilterSelection>

/**
 * The part names the field of the selection that the filter fills, and serves as its key in the
 * bar and as its type in the drawer.
 */
export type UpkeepFilter = {
  part: keyof UpkeepFilterSelection
  title: Translated
  options: Omit<FilterOption, 'selected'>[]
  single?: boolean
}

/** The names are source texts. */
export const filterOf = (part: UpkeepFilter['part'], title: Translated, options: UpkeepFilter['options']): UpkeepFilter => ({
  part,
  title,
  options: options.map(({ id, name }) => ({ id, name: translate(name) })),
})

/**
 * The entries' values are shown as they come, without translate, unlike the names in filterOf.
 * Being single is what lets the lists send just the first id.
 */
export const timingFilterOf = (timings: DictionaryEntry[]): UpkeepFilter => ({
  part: 'selectedUpkeepTiming',
  title: translate('保养时机'),
  options: timings.map(({ key, value }) => ({ id: key, name: value })),
  single: true,
})

type Props = {
  chips: UpkeepFilter[]
  /** Those of the drawer, which adds the product types. */
  sections: UpkeepFilter[]
  /**
   * Holds the touched filters alone. A preset of the list isn't in it, so preset ids don't appear
   * as selected.
   */
  chosen: Chosen
  isActive: boolean
  onChange: (chosen: Chosen) => void
}

export function UpkeepFilterBar({ chips, sections, chosen, isActive, onChange }: Props) {
  const navigation = useNavigation()
  const { data: productTypes } = useLoad(getProductTypes, { auth: true, businessCategory: 'COOK_BUSINESS', filterToC: true } as const)
  const drawer = useFilterDrawer(onChange)

  // Marks the chosen options anew at each render; a part that is missing from chosen has none
  // selected.
  const optionsOf = ({ part, options }: UpkeepFilter) => withChosen(options, chosen[part] ?? [])

  // The sections are a copy of the choice at the moment of opening. Picks in the drawer aren't
  // merged with chosen on OK, so a filter shown as a chip belongs among the sections too, or its
  // choice would be missing from the result.
  const openDrawer = () => {
    const own = sections.map((filter) => ({ type: filter.part, title: filter.title, single: filter.single, listData: optionsOf(filter) }))
    // Until the product types have loaded, this section opens empty.
    const listData = (productTypes ?? []).map((type) => productTypeOption(type, chosen.选中设备类型 ?? []))
    drawer.open([...own, { type: '选中设备类型' satisfies keyof Chosen, title: translate('产品类型'), listData }])
  }

  return (
    <>
      <FilterBar
        noShadow={chips.length === 1}
        sourceData={chips.map((filter) => ({
          key: filter.part,
          title: filter.title,
          type: 'select',
          single: filter.single,
          data: optionsOf(filter),
        }))}
        onConfirm={({ key, data }) => onChange({ ...chosen, [key]: chosenIds(data) })}
        onReset={({ key }) => onChange({ ...chosen, [key]: [] })}
        rightButton={<FilterButton isActive={isActive} onPress={openDrawer} />}
      />
      <RecipeFilterDrawer
        {...drawer.props}
        onOK={(picked) => drawer.close(Object.fromEntries(picked.map(({ type, listData }) => [type, chosenIds(listData)])))}
        onReset={() => drawer.close({})}
        navigation={navigation}
      />
    </>
  )
}
