/*
 * Shows the heading above a recipe list with its total and, if the caller handles sorting, a
 * drop-down of sort orders. The chosen order lives with the caller, which gets the whole
 * `SortChoice` back through `onSort`.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { DropDown } from '@/components/filters/DropDown'
import { translate } from '@/i18n/translate'
import type { RecipeListQuery } from '@/services/recipes/library'

/**
 * `Required` makes both query fields mandatory, so each choice says fully how to sort and no field
 * of an earlier one can linger when it is spread into a query.
 */
export type SortChoice = { key: string; name: string } & Required<Pick<RecipeListQuery, 'direction' | 'sortWord'>>

/**
 * The same object heads `sortChoices`, so a list that starts with it has a selection that is among
 * the entries offered.
 */
export const DEFAULT_SORT: SortChoice = { key: '按默认排序', name: '按默认排序', direction: '', sortWord: '' }
/** For the merchant's own recipes and an organisation's. */
const sortChoices: SortChoice[] = [
  DEFAULT_SORT,
  { key: '按创建时间顺序', name: '按创建时间顺序', direction: 'ASC', sortWord: 'createTime' },
  { key: '按创建时间倒序', name: '按创建时间倒序', direction: 'DESC', sortWord: 'createTime' },
]

/**
 * Without `onSort` there is no drop-down, even if `sort` is given. Until `total` is known its text
 * is simply empty.
 */
type Props = { total?: number; sort?: SortChoice; onSort?: (sort: SortChoice) => void }

/** The line above a list of recipes: how many there are, and in which order. */
export const RecipeListTitle = ({ total, sort, onSort }: Props) => (
  <View style={styles.line}>
    <View accessibilityRole="header" style={styles.heading}>
      <Text style={styles.title}>{translate('菜谱列表')}</Text>
      <Text style={styles.total}>{total}</Text>
    </View>
    {onSort && <DropDown selectedItem={sort} sourceData={sortChoices} onChange={onSort} containerStyle={styles.sort} />}
  </View>
)

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
    borderTopWidth: 6,
    borderTopColor: PAGE_COLOR,
    backgroundColor: '#fff',
  },
  heading: { flexDirection: 'row', gap: 3 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  total: { marginTop: -2, color: HINT_COLOR, fontSize: 11 },
  sort: { flexShrink: 1 },
})
