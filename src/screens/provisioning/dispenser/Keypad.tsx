/*
 * Draws the number pad and the seasoning keys of the dispenser screens and keeps no state. A press
 * goes to the caller as a single character or as a slot, so this code doesn't judge whether an
 * amount may take the key; withKey does that. The pad and the slot keys share one Key component,
 * and their styles decide its size and colour.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { WIDTH } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { isChinese, translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { SeasoningSlot } from '@/services/dispenser'

import { DARK } from './darkPage'

type KeypadProps = {
  onKey: (key: string) => void
  onClearLine: () => void
  onClearAmount: () => void
  /** The tall button at the bottom right. */
  children: ReactNode
}

/**
 * Each string is one row and is split into its characters. The last row has just two keys, so the
 * 0 is made two keys wide to fill the three columns.
 */
const keyRows = ['789', '456', '123', '0.']

export function Keypad({ onKey, onClearLine, onClearAmount, children }: KeypadProps) {
  // Both columns come out equally high, because the tall button spans two keys and the gap between
  // them. With 62, the digits take 4 * 62 + 3 * 8 = 272 and the right column takes 62 + 8 + 62 + 8
  // + 132 = 272.
  const height = useWindowHeight() < 700 ? 48 : 62
  return (
    <View style={styles.row}>
      <View style={styles.column}>
        {keyRows.map((keys) => (
          <View key={keys} style={styles.row}>
            {[...keys].map((key) => (
              <Key
                key={key}
                title={key}
                size={26}
                onPress={() => onKey(key)}
                style={[styles.key, { height }, key === '0' && styles.wide]}
              />
            ))}
          </View>
        ))}
      </View>
      <View style={styles.column}>
        <Key title={translate('清行')} onPress={onClearLine} style={[styles.key, { height }, styles.clearing]} />
        <Key title={translate('清数')} onPress={onClearAmount} style={[styles.key, { height }, styles.clearing]} />
        <View style={{ width: KEY_WIDTH, height: 2 * height + GAP }}>{children}</View>
      </View>
    </View>
  )
}

/**
 * With three slots or fewer the second row is empty, yet it keeps its height of 46.
 */
type SlotsProps = { slots: SeasoningSlot[]; isChosen: (slot: SeasoningSlot) => boolean; onPress: (slot: SeasoningSlot) => void }

/** The first three slots in one row, and all others in a second. */
export const SlotKeys = ({ slots, isChosen, onPress }: SlotsProps) =>
  [slots.slice(0, 3), slots.slice(3)].map((row, index) => (
    <View key={index} style={[styles.row, styles.slots]}>
      {row.map((slot) => (
        <Key key={slot.slot} title={slot.igreName ?? ''} isOn={isChosen(slot)} onPress={() => onPress(slot)} style={styles.slot} />
      ))}
    </View>
  ))

type KeyProps = { title: string; size?: number; isOn?: boolean; onPress: () => void; style: StyleProp<ViewStyle> }

/**
 * The default size is worked out at each render, so it follows the current language. Later styles
 * win: the blue of a chosen key covers the background that the caller passed.
 */
const Key = ({ title, size = isChinese() ? 16 : 13, isOn, onPress, style }: KeyProps) => (
  <TrackedPressable
    takesEveryTap
    aria-pressed={isOn}
    onPress={onPress}
    style={({ pressed }) => [styles.face, style, isOn && styles.on, pressed && styles.pressed]}
  >
    <Text numberOfLines={2} selectable={false} style={[styles.title, { fontSize: size }]}>
      {title}
    </Text>
  </TrackedPressable>
)

const GAP = 8
/**
 * Four columns and three gaps share what is left of the width after 24. A WIDTH of 375 would give
 * (375 - 24 - 24) / 4 = 81.75.
 */
const KEY_WIDTH = (WIDTH - 24 - 3 * GAP) / 4

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP },
  column: { gap: GAP },
  face: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 2, borderRadius: 12, backgroundColor: DARK.key },
  key: { width: KEY_WIDTH },
  wide: { width: 2 * KEY_WIDTH + GAP },
  clearing: { backgroundColor: '#4A4A4A' },
  slots: { height: 46 },
  slot: { flex: 1, backgroundColor: DARK.panel },
  on: { backgroundColor: DARK.blue },
  pressed: { opacity: 0.6 },
  title: { maxWidth: '100%', color: '#fff', textAlign: 'center' },
})
