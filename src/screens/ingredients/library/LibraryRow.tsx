/*
 * Draws one item of the merchant's library as a card: picture, name, tags and unit on the left, a
 * removal button on the right. The two handlers decide what the card can do. Without
 * onFeedingPress the left part is not pressable and shows no feeding tag, and without onRemove
 * there is no button. The row changes nothing itself and only hands the item back to the list that
 * owns it.
 */
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CARD, HINT_COLOR, LINK_COLOR, PAGE_COLOR, RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { translate } from '@/i18n/translate'
import type { LibraryIngredient } from '@/services/recipes/ingredients'

import { isOfficial } from '../choosing/marks'
import { autoEnumToChinese, ingredientStateEnumToChinese } from '../shared/ingredientLabels'

/**
 * The labels are kept as source text and translated when the row renders. An undefined icon leaves
 * the text alone in the button; the colour applies to both icon and text.
 */
const actions = {
  official: { label: '移除', icon: 'sort-delete', color: LINK_COLOR },
  own: { label: '删除', icon: 'delete', color: RED_COLOR },
  referenced: { label: '已引用', icon: undefined, color: HINT_COLOR },
} as const

/**
 * A value of customized that is neither official nor treated as the merchant's own; it selects the
 * referenced look below.
 */
const REFERENCED = 3

type Props = {
  row: LibraryIngredient
  /** Only seasonings have a feeding mode. */
  onFeedingPress?: (row: LibraryIngredient) => void
  /**
   * Left out when the user may not remove items, which hides the button.
   */
  onRemove?: (row: LibraryIngredient) => void
}

export function LibraryRow({ row, onFeedingPress, onRemove }: Props) {
  // With no address the placeholder is drawn at 32 inside the 48 tile; a real picture fills the
  // tile.
  const uri = usePictureUrl(row.ingredientImage)
  // The official test comes first, then the referenced one, and every other value falls to own. A
  // row with customized 3 thus gets the grey label without an icon. The case sets only the look: a
  // press calls onRemove in all three.
  const { label, icon, color } = actions[isOfficial(row) ? 'official' : row.customized === REFERENCED ? 'referenced' : 'own']
  // The element type follows the handler, so a row without a feeding mode is a plain View and is
  // not announced or tracked as a button. Spreading undefined below adds no props in that case.
  const Facts = onFeedingPress ? TrackedTouchable : View
  return (
    <View role="listitem" style={styles.row}>
      <Facts {...(onFeedingPress && { track: { eventName: '选择投料方式' }, onPress: () => onFeedingPress(row) })} style={styles.facts}>
        <View style={styles.tile}>
          <Picture
            source={uri ? { uri } : require('@/assets/pictures/ingredient_placeholder.png')}
            style={uri ? styles.picture : styles.placeholder}
          />
        </View>
        <View style={styles.texts}>
          <View style={styles.head}>
            <Text style={styles.name}>{row.ingredientName}</Text>
            {onFeedingPress && <Text style={[styles.tag, styles.feeding]}>{autoEnumToChinese(row.auto)}</Text>}
            <Text style={styles.tag}>{isOfficial(row) ? translate('官方') : translate('自定义')}</Text>
          </View>
          <Text style={styles.form}>{`${translate('克')}/${ingredientStateEnumToChinese(row.ingredientState)}`}</Text>
        </View>
      </Facts>
      {onRemove && (
        <TrackedTouchable onPress={() => onRemove(row)} style={styles.action}>
          {icon && <IconFont name={icon} size={16} color={color} />}
          <Text style={[styles.actionText, { color }]}>{translate(label)}</Text>
        </TrackedTouchable>
      )}
    </View>
  )
}

/**
 * The tags are Text elements with rounded corners, and iOS clips a Text background to its radius
 * only when overflow is hidden.
 */
const styles = StyleSheet.create({
  row: { ...CARD, flexDirection: 'row' },
  facts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  tile: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: PAGE_COLOR },
  picture: { width: 48, height: 48, borderRadius: 8 },
  placeholder: { width: 32, height: 32 },
  texts: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 2 },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: '600' },
  tag: {
    paddingHorizontal: 6,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: PAGE_COLOR,
    color: SECONDARY_COLOR,
    fontSize: 12,
    lineHeight: 17,
  },
  feeding: { backgroundColor: ACCENT_COLOR, color: '#fff' },
  form: { color: HINT_COLOR, fontSize: 13 },
  action: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingRight: 14, paddingLeft: 6 },
  actionText: { fontSize: 13 },
})
