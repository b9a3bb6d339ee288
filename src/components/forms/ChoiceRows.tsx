/*
 * Lists choices as a scrolling card of radio rows and reports the value of the row that is
 * pressed. The tick follows `chosen` alone, so it moves only once the owner has passed the new
 * value back.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Checkbox } from './Checkbox'
import { Text } from '../basics/Text'
import { BORDER2_COLOR, ONE_PIXEL } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

import { Tag } from '../basics/Tag'

type Props = {
  /**
   * `value` is also the React key of its row, so it has to be unique in the list.
   */
  choices: { value: string; label: string; tag?: string }[]
  /**
   * Without it, or with a value that no choice has, no row is ticked.
   */
  chosen?: string
  /**
   * Also called for the row that is ticked already.
   */
  onChoose: (value: string) => void
}

/** A page of rows of which one is ticked. */
export const ChoiceRows = ({ choices, chosen, onChoose }: Props) => (
  <ScrollView style={styles.page} contentContainerStyle={styles.content}>
    <View role="radiogroup" style={styles.rows}>
      {choices.map(({ value, label, tag }, index) => (
        <TrackedTouchable
          key={value}
          accessibilityRole="radio"
          aria-checked={value === chosen}
          onPress={() => onChoose(value)}
          style={[styles.row, index > 0 && styles.parted]}
        >
          <Checkbox checked={value === chosen} />
          <Text style={styles.label}>{label}</Text>
          {tag && <Tag text={tag} />}
        </TrackedTouchable>
      ))}
    </View>
  </ScrollView>
)

/**
 * `parted` draws a line above each row but the first, so three rows get two lines.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  content: { padding: 12 },
  rows: { borderRadius: 12, backgroundColor: '#fff' },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  label: { flexShrink: 1, color: '#2C2F34', fontSize: 16, lineHeight: 22 },
})
