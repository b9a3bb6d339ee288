/*
 * Connects the chip bar and the drawer to one `RecipeFilter` that the owner holds. Options are
 * built from `lists` and the current filter, and a choice comes back as a whole new filter: from a
 * chip through `choose`, from the drawer through `applyDrawer`. A filter has two sorts of content,
 * lists of ids under their kind and a single array of marks shared by the chips and the drawer's
 * sections. `isKind` tells them apart, and `withMarks` keeps a change to some marks from dropping
 * the others.
 */
import type { FilterSection } from '@/components/basics/CollapsibleSection'
import { FilterBar, type FilterItem } from '@/components/filters/FilterBar'
import { FilterButton } from '@/components/filters/FilterButton'
import { chosenIds, withChosen } from '@/components/filters/filterOption'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useFilterDrawer } from '@/components/filters/useFilterDrawer'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/ServerId'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { type Mark, markName, MARKS, NO_FILTER, type OptionKind, type OptionLists, type RecipeFilter } from './recipeFilter'

type Props = {
  filter: RecipeFilter
  lists: OptionLists
  onChange: (filter: RecipeFilter) => void
  /** What the drawer's "重置" goes back to. */
  initial?: RecipeFilter
  /** The marks and the lists that have a chip in the bar. */
  chips?: readonly (Mark | OptionKind)[]
  /** What the drawer offers: lists, and marks by the title of their section. Without any there is no drawer. */
  drawerKinds?: readonly OptionKind[]
  drawerMarks?: Record<string, readonly Mark[]>
  /** The drawer closes when it turns false. */
  isVisible?: boolean
}

const CHIPS = ['启用', '正式', 'groups', 'storeGroups', 'creators', 'devices'] as const

/**
 * A mark serves as its own id, so marks can go through the same `withChosen` and `chosenIds` as
 * ids from the server.
 */
const markOptions = (marks: readonly Mark[]) => marks.map((mark) => ({ id: mark, name: markName(mark) }))

/** The quick filters above a list of recipes, and the drawer with all of them. */
export function RecipeFilterBar(props: Props) {
  const { filter, lists, onChange, initial = NO_FILTER, chips = CHIPS, drawerMarks = { 其他: MARKS }, isVisible = true } = props
  const isOfStore = useStore(({ user }) => user.门店子账号)
  // Read apart from the other props because its default depends on the kind of account.
  const { drawerKinds = ['devices', isOfStore ? 'storeGroups' : 'groups', 'creators'] } = props
  // `drawerMarks` has a section by default, so an empty `drawerKinds` alone does not remove the
  // drawer; an empty `drawerMarks` is needed too.
  const hasDrawer = drawerKinds.length + Object.keys(drawerMarks).length > 0
  // `useIsPersonalSpace` is a hook, so this object has to be built on every render and not behind
  // a condition.
  const titles: Record<OptionKind, Translated> = {
    groups: translate(useIsPersonalSpace() ? '菜谱分组' : '商家菜谱分组'),
    storeGroups: translate('门店菜谱分组'),
    creators: translate('添加者'),
    devices: translate('适用设备'),
  }
  const drawer = useFilterDrawer(onChange)
  // Closes during render; the check on `visible` is what keeps this from repeating once the drawer
  // is closed.
  if (drawer.props.visible && !isVisible) drawer.close()

  // Replaces only the marks that were on offer. With 启用 and 正式 set, clearing the chip for 启用
  // offers just that one and chooses none, which leaves 正式.
  const withMarks = (offered: readonly ServerId[], chosen: ServerId[]) => [
    ...filter.marks.filter((mark) => !offered.includes(mark)),
    ...chosen,
  ]

  // Whatever is not a key of `lists` is taken for a mark or a section of marks, so a title in
  // `drawerMarks` must not equal the name of a kind.
  const isKind = (key: string): key is OptionKind => key in lists
  const chipOf = (key: Mark | OptionKind): FilterItem =>
    isKind(key)
      ? { key, title: titles[key], type: 'select', data: withChosen(lists[key], filter[key]) }
      : { key, title: markName(key), type: 'tag', data: withChosen(markOptions([key]), filter.marks) }
  const choose = (key: string, ids: ServerId[]) =>
    onChange({ ...filter, ...(isKind(key) ? { [key]: ids } : { marks: withMarks([key], ids) }) })

  // The sections are built at the moment of opening, from the filter as it then stands.
  const openDrawer = () =>
    drawer.open([
      ...drawerKinds.map((kind) => ({
        type: kind,
        title: titles[kind],
        listData: withChosen(lists[kind], filter[kind]),
      })),
      ...Object.entries(drawerMarks).map(([title, marks]) => ({
        type: title,
        title: translate(title),
        listData: withChosen(markOptions(marks), filter.marks),
      })),
    ])
  // Kinds that the drawer did not offer keep their ids from `filter`, as only the returned kinds
  // are spread over it. The marks of all sections are joined into one array before they are
  // merged.
  const applyDrawer = (chosen: FilterSection[]) => {
    const kinds = chosen.filter(({ type }) => isKind(type)).map(({ type, listData }) => [type, chosenIds(listData)])
    const marks = chosen.filter(({ type }) => !isKind(type)).flatMap(({ listData }) => chosenIds(listData))
    drawer.close({ ...filter, ...Object.fromEntries(kinds), marks: withMarks(Object.values(drawerMarks).flat(), marks) })
  }

  return (
    <>
      <FilterBar
        sourceData={chips.map(chipOf)}
        onConfirm={({ key, data }) => choose(key, chosenIds(data))}
        onReset={({ key }) => choose(key, [])}
        noShadow={!hasDrawer}
        rightButton={
          hasDrawer && <FilterButton isActive={Object.values(filter).some((chosen) => chosen.length > 0)} onPress={openDrawer} />
        }
      />
      <RecipeFilterDrawer {...drawer.props} onOK={applyDrawer} onReset={() => drawer.close(initial)} />
    </>
  )
}
