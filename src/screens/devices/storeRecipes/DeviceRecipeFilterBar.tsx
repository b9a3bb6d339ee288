/*
 * Shows quick filters for a device's store recipes and opens a drawer that holds the same four
 * sections. The choices belong to the parent: a tap in the bar or a confirmation in the drawer
 * builds a complete new `Choices` object for `onChange`, and nothing chosen is stored here.
 * `sections` supplies titles and options to both, under the keys of `Choices`, so a section has to
 * carry the same key in both places.
 */
import { FilterBar, type FilterItem } from '@/components/filters/FilterBar'
import { FilterButton } from '@/components/filters/FilterButton'
import type { FilterOption } from '@/components/filters/filterOption'
import { chosenIds, withChosen } from '@/components/filters/filterOption'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useFilterDrawer } from '@/components/filters/useFilterDrawer'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { asIs } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { type Mark, markName } from '@/screens/recipes/shared/recipeFilter'
import type { GroupRow } from '@/services/recipes/groups'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { type Choices, FIRST_CHOICES, STATUSES } from './deviceRecipeFilter'

type Props = { choices: Choices; merchantGroups: GroupRow[]; storeGroups: GroupRow[]; onChange: (choices: Choices) => void }
type Key = keyof Choices

const named = (marks: readonly Mark[]) => marks.map((id) => ({ id, name: markName(id) }))
const ofGroups = (groups: GroupRow[]) => groups.map(({ id, groupName }) => ({ id, name: groupName }))

export function DeviceRecipeFilterBar({ choices, merchantGroups, storeGroups, onChange }: Props) {
  const sections = {
    merchantGroups: { title: translate(useIsPersonalSpace() ? '菜谱分组' : '商家菜谱分组'), options: ofGroups(merchantGroups) },
    storeGroups: { title: translate('门店菜谱分组'), options: ofGroups(storeGroups) },
    states: { title: translate('启用状态'), options: named(['启用', '停用']) },
    statuses: { title: translate('菜谱状态'), options: named(STATUSES) },
  }
  const optionsOf = (key: Key) => withChosen(sections[key].options, choices[key])

  // A tag stands for the first choice of its section, and leaves the other as it is.
  const tag = (key: Key): FilterItem => ({
    key,
    type: 'tag',
    title: asIs(sections[key].options[0]!.name),
    data: optionsOf(key).slice(0, 1),
  })
  const select = (key: Key): FilterItem => ({ key, type: 'select', title: sections[key].title, data: optionsOf(key) })
  // `data` may cover just part of a section, since a tag brings only its first option. Ids that
  // `data` doesn't mention are therefore kept: with '停用' chosen, switching on the '启用' tag gives
  // ['启用', '停用'], which `queryOf` treats as no restriction.
  const choose = ({ key, data }: { key: string; data: FilterOption[] }) => {
    const others = choices[key as Key].filter((chosen) => !data.some(({ id }) => id === chosen))
    onChange({ ...choices, [key]: [...chosenIds(data), ...others] })
  }

  const drawer = useFilterDrawer(onChange)
  // The order of the keys in `sections` is the order in the drawer. Each key travels as `type` and
  // comes back in `onOK`, where it names the section that receives the chosen ids.
  const open = () =>
    drawer.open((Object.keys(sections) as Key[]).map((type) => ({ type, title: sections[type].title, listData: optionsOf(type) })))
  // The hook has to stand first in this condition; behind `visible` it would be skipped in some
  // renders, which React forbids.
  if (!useIsInFront() && drawer.props.visible) drawer.close()

  return (
    <>
      <FilterBar
        sourceData={[tag('states'), tag('statuses'), select('merchantGroups'), select('storeGroups')]}
        onConfirm={choose}
        onReset={({ key }) => onChange({ ...choices, [key]: [] })}
        rightButton={<FilterButton isActive={Object.values(choices).some((ids) => ids.length)} onPress={open} />}
      />
      <RecipeFilterDrawer
        {...drawer.props}
        onOK={(chosen) =>
          drawer.close({ ...choices, ...Object.fromEntries(chosen.map(({ type, listData }) => [type, chosenIds(listData)])) })
        }
        onReset={() => drawer.close(FIRST_CHOICES)}
      />
    </>
  )
}
