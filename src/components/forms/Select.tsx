/*
 * Draws the options as a card of radio rows and hands the value of a pressed row to the owner. It
 * keeps no choice of its own: the mark is worked out from `value` and `initValue` on each render,
 * so it stays where it is until the owner passes a new value.
 */
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'

import { Tag } from '../basics/Tag'
import { Text } from '../basics/Text'
import { BORDER2_COLOR, CARD, ONE_PIXEL, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { Checkbox } from './Checkbox'

/**
 * `value` identifies the option and is the key of its row, so no two may share one.
 */
type Option = { value: string; name: string; icon?: ImageSourcePropType; tag?: string }
type Props = {
  data: Option[]
  value?: string
  /** Marked while there is no value. */
  initValue?: string
  /**
   * Called on presses only. That `initValue` is marked is never reported, so the owner has to
   * count it as the choice itself.
   */
  onChange: (value: string) => void
}

/** A card of rows of which one is chosen, such as the languages or the ways to pay. */
export const Select = ({ data, value, initValue, onChange }: Props) => (
  <View role="radiogroup" style={CARD}>
    {data.map((option, index) => {
      // An empty `value` counts as none: with `value` '' and `initValue` 'b', row 'b' is marked.
      // Once `value` is 'a', only 'a' is.
      const isMarked = option.value === (value || initValue)
      return (
        <TrackedTouchable
          key={option.value}
          accessibilityRole="radio"
          aria-checked={isMarked}
          onPress={() => onChange(option.value)}
          style={[styles.row, index > 0 && styles.parted]}
        >
          {option.icon && <Image source={option.icon} style={styles.picture} />}
          <View style={styles.texts}>
            <Text numberOfLines={2} style={styles.name}>
              {option.name}
            </Text>
            {option.tag && <Tag text={option.tag} />}
          </View>
          <Checkbox checked={isMarked} />
        </TrackedTouchable>
      )
    })}
  </View>
)

/**
 * `texts` takes the free width, which keeps the marks at the right edge however long the names
 * are.
 */
const styles = StyleSheet.create({
  row: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10, paddingHorizontal: 16 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  picture: { width: 20, height: 20, resizeMode: 'contain' },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 21 },
})
