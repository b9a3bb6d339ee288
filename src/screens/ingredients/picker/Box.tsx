/*
 * Shows a group of library items as chips in a titled card, for instance with a button that clears
 * the group or a footer that loads more. The optional props switch these parts on: onDelete brings
 * the clear button, onMore the paging footer. The box keeps no state; the caller owns the rows,
 * the chosen code and the loading flags.
 */
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Spin } from '@/components/basics/Spin'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, HITSLOP, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import type { LibraryIngredient } from '@/services/recipes/ingredients'

import { Chip, ChipBox } from '../choosing/ChipBox'
import { Marks } from '../choosing/marks'

type Props = {
  title: string
  data: LibraryIngredient[]
  /** The code of the chosen item. */
  value?: string | null
  onPress: (row: LibraryIngredient) => void
  onDelete?: () => void
  /**
   * Shown only while data is empty; without it an empty box has just its title and any footer.
   */
  emptyText?: string
  loading?: boolean
  /**
   * Matters only together with onMore, since the footer that reads it is not drawn otherwise.
   */
  isLast?: boolean
  /** With it the box pages. */
  onMore?: () => void
}

export function Box({ title, data, value, onPress, onDelete, emptyText, loading, isLast, onMore }: Props) {
  // Undefined without onDelete, and the card then shows nothing beside its title.
  const clear = onDelete && (
    <TrackedTouchable
      accessibilityLabel={translate('清空最近使用')}
      track={{ eventName: '清空最近使用' }}
      hitSlop={HITSLOP}
      onPress={onDelete}
    >
      <IconFont name="delete" size={18} color={HINT_COLOR} />
    </TrackedTouchable>
  )
  return (
    <ChipBox title={title} aside={clear} footer={onMore && <Paging loading={loading} isLast={isLast} onMore={onMore} />}>
      {!data.length && emptyText ? <Text style={styles.hint}>{emptyText}</Text> : null}
      {data.map((row) => (
        <ItemChip key={row.ingredientCode} row={row} isChosen={row.ingredientCode === value} onPress={onPress} />
      ))}
    </ChipBox>
  )
}

/**
 * Binds the row to the press, so the caller gets the whole item and not only its code.
 */
const ItemChip = ({ row, isChosen, onPress }: { row: LibraryIngredient; isChosen: boolean } & Pick<Props, 'onPress'>) => (
  <Chip name={row.ingredientName} isChosen={isChosen} marks={<Marks row={row} />} onPress={() => onPress(row)} />
)

/**
 * Has three states: a spinner while loading, a closing text after the last page, and otherwise a
 * button for the next page.
 */
function Paging({ loading, isLast, onMore }: Pick<Props, 'loading' | 'isLast' | 'onMore'>) {
  // Neither state can be pressed, so no further page is asked for while one is loading or after
  // the last. Loading wins if both flags are set.
  if (loading || isLast) {
    return (
      <View style={styles.paging}>
        {loading ? <Spin size={20} color={ACCENT_COLOR} /> : <Text style={styles.hint}>{translate('暂无更多数据')}</Text>}
      </View>
    )
  }
  return (
    <TrackedTouchable hitSlop={HITSLOP} onPress={onMore} style={styles.paging}>
      <Text style={styles.more}>{translate('加载更多')}</Text>
      <Icon name="chevron-right" size={12} color={SECONDARY_COLOR} />
    </TrackedTouchable>
  )
}

/**
 * The hint's line height equals the least height of the footer, 28, so swapping the button,
 * spinner and text keeps the height at normal font size.
 */
const styles = StyleSheet.create({
  hint: { flex: 1, color: HINT_COLOR, fontSize: 13, lineHeight: 28, textAlign: 'center' },
  paging: { minHeight: 28, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  more: { color: SECONDARY_COLOR, fontSize: 13 },
})
