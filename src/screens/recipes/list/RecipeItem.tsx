/*
 * Renders one row of the list: cover and facts inside a touchable that opens the recipe, with the
 * menu next to it.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { MenuButtons } from '@/core/popup'
import type { RecipeListItem } from '@/services/recipes/library'

import { RecipeCover } from '../shared/RecipeCover'
import { RecipeFacts } from '../shared/RecipeFacts'
import { RecipeMenu } from '../shared/RecipeMenu'

type Props = { item: RecipeListItem; onPress: (item: RecipeListItem) => void; menuOf: (item: RecipeListItem) => MenuButtons }

/**
 * `memo` skips a row only while `item`, `onPress` and `menuOf` are the same references, so a
 * handler created anew on each render would redraw the rows.
 */
export const RecipeItem = memo(function RecipeItem({ item, onPress, menuOf }: Props) {
  // The menu is a sibling of the touchable, so pressing it does not also call `onPress`. Its
  // buttons are computed when the row renders, not when the menu opens.
  return (
    <View role="listitem" style={styles.item}>
      <TrackedTouchable onPress={() => onPress(item)} style={styles.row}>
        <RecipeCover recipe={item} width={120} height={90} />
        <RecipeFacts recipe={item} />
      </TrackedTouchable>
      <RecipeMenu buttons={menuOf(item)} />
    </View>
  )
})

const styles = StyleSheet.create({
  item: { marginLeft: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12, paddingRight: 16 },
})
