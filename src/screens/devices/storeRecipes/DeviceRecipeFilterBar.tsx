import { useState } from 'react'

import type { FilterSection } from '@/components/basics/CollapsibleSection'
import { FilterBar, type FilterItem } from '@/components/filters/FilterBar'
import type { FilterOption } from '@/components/filters/filterOption'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { translate } from '@/i18n/translate'
import { FilterButton } from '@/screens/recipes/shared/FilterButton'
import { type Mark, markName } from '@/screens/recipes/shared/recipeFilter'
import type { GroupRow } from '@/services/recipes/groups'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { type Choices, FIRST_CHOICES, STATUSES } from './deviceRecipeFilter'

type Props = { choices: Choices; merchantGroups: GroupRow[]; storeGroups: GroupRow[]; onChange: (choices: Choices) => void }
type Key = keyof Choices

const named = (marks: readonly Mark[]) => marks.map((id) => ({ id, name: markName(id) }))
const ofGroups = (groups: GroupRow[]) => groups.map(({ id, groupName }) => ({ id, name: groupName }))
const chosenIds = (options: FilterOption[]) => options.filter(({ selected }) => selected).map(({ id }) => id)

export function DeviceRecipeFilterBar({ choices, merchantGroups, storeGroups, onChange }: Props) {
  const sections = {
    merchantGroups: { title: useIsPersonalSpace() ? '菜谱分组' : '商家菜谱分组', options: ofGroups(merchantGroups) },
    storeGroups: { title: '门店菜谱分组', options: ofGroups(storeGroups) },
    states: { title: '启用状态', options: named(['启用', '停用']) },
    statuses: { title: '菜谱状态', options: named(STATUSES) },
  }
  const optionsOf = (key: Key) => sections[key].options.map((option) => ({ ...option, selected: choices[key].includes(option.id) }))

  // A tag stands for the first choice of its section, and leaves the other as it is.
  const tag = (key: Key): FilterItem => ({ key, type: 'tag', title: sections[key].options[0]!.name, data: optionsOf(key).slice(0, 1) })
  const select = (key: Key): FilterItem => ({ key, type: 'select', title: translate(sections[key].title), data: optionsOf(key) })
  const choose = ({ key, data }: { key: string; data: FilterOption[] }) => {
    const others = choices[key as Key].filter((chosen) => !data.some(({ id }) => id === chosen))
    onChange({ ...choices, [key]: [...chosenIds(data), ...others] })
  }

  const [drawer, setDrawer] = useState({ visible: false, copies: [] as FilterSection[] })
  const open = () => {
    const copies = (Object.keys(sections) as Key[]).map((type) => ({ type, title: sections[type].title, listData: optionsOf(type) }))
    setDrawer({ visible: true, copies })
  }
  const close = (next?: Choices) => {
    setDrawer({ ...drawer, visible: false })
    if (next) onChange(next)
  }
  if (!useIsInFront() && drawer.visible) close()

  return (
    <>
      <FilterBar
        sourceData={[tag('states'), tag('statuses'), select('merchantGroups'), select('storeGroups')]}
        onConfirm={choose}
        onReset={({ key }) => onChange({ ...choices, [key]: [] })}
        rightButton={<FilterButton isActive={Object.values(choices).some((ids) => ids.length)} onPress={open} />}
      />
      <RecipeFilterDrawer
        visible={drawer.visible}
        sectionData={drawer.copies}
        onOK={(chosen) => close({ ...choices, ...Object.fromEntries(chosen.map(({ type, listData }) => [type, chosenIds(listData)])) })}
        onReset={() => close(FIRST_CHOICES)}
        onCancel={() => close()}
      />
    </>
  )
}
