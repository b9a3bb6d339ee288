/*
 * Supplies the rows of a search result: one for a found item, with its name highlighted where it
 * matches the keyword, and one that offers to create the keyword. Both share the same row style,
 * so they line up in one list. The test for whether a row is the chosen item stands beside them,
 * for callers that hold a choice of their own.
 */
import { StyleSheet, View } from 'react-native'

import { HighLightText } from '@/components/basics/HighLightText'
import { Picture } from '@/components/basics/Picture'
import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, MUTED_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import type { LibraryIngredient } from '@/services/recipes/ingredients'

import type { Chosen } from '../routes'
import { Marks } from './marks'

/**
 * Code and name must both agree, so a choice with the same code under another name does not count.
 * With nothing chosen, the row's code is compared with undefined and the name is not looked at.
 */
export const isSameItem = (row: LibraryIngredient, chosen: Chosen | undefined) =>
  row.ingredientCode === chosen?.ingredientCode && row.ingredientName === chosen.ingredientName

type Props = {
  row: LibraryIngredient
  keyword: string
  isChosen: boolean
  /**
   * A brand tag appears only if the row also has a brand; an empty one draws nothing.
   */
  showsBrand?: boolean
  showsMarks?: boolean
  /**
   * Receives the row itself, so a state setter can be passed directly, as the name entry does with
   * setSelected.
   */
  onPress: (row: LibraryIngredient) => void
}

/** An item that a search has found. */
export const ResultRow = ({ row, keyword, isChosen, showsBrand, showsMarks, onPress }: Props) => (
  <TrackedTouchable accessibilityRole="radio" aria-checked={isChosen} onPress={() => onPress(row)} style={styles.row}>
    <Checkbox checked={isChosen} />
    <View style={styles.facts}>
      <Text numberOfLines={1} style={styles.name}>
        <HighLightText text={row.ingredientName} keyword={keyword} highLightStyle={styles.keyword} />
      </Text>
      {showsBrand && row.ingredientBrand ? <Tag text={row.ingredientBrand} /> : null}
      {showsMarks && <Marks row={row} />}
    </View>
  </TrackedTouchable>
)

/** Offers to take the keyword itself. */
export const CreateRow = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.row}>
    <Picture source={require('@/assets/pictures/search_click.png')} style={styles.plus} />
    <Text style={styles.create}>{text}</Text>
  </TrackedTouchable>
)

/**
 * The name may shrink and is held to one line, so a long one is cut and leaves room for the tag
 * and marks.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  facts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
  keyword: { color: MUTED_COLOR },
  plus: { width: 20, height: 20 },
  create: { flex: 1, color: ACCENT_COLOR, fontSize: 15 },
})
