/*
 * Provides a titled card and the chips that go into it, together forming one radio group. The card
 * only lays out what it gets: the title with an optional aside, the wrapping chips, then an
 * optional footer. Which chip is chosen is up to the caller, who sets isChosen on each chip and
 * handles its press.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, CARD, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

type BoxProps = { title: string; /** At the right of the title. */ aside?: ReactNode; footer?: ReactNode; children: ReactNode }

/** A titled card of chips. */
export const ChipBox = ({ title, aside, footer, children }: BoxProps) => (
  <View role="radiogroup" aria-label={title} style={styles.box}>
    <View style={styles.head}>
      <Text style={styles.title}>{title}</Text>
      {aside}
    </View>
    <View style={styles.chips}>{children}</View>
    {footer}
  </View>
)

/**
 * marks follow the name inside the chip.
 */
type ChipProps = { name: string; isChosen: boolean; onPress: () => void; marks?: ReactNode; style?: StyleProp<ViewStyle> }

/**
 * The caller's style comes last in the array, so it wins over both the base look and the chosen
 * look.
 */
export const Chip = ({ name, isChosen, onPress, marks, style }: ChipProps) => (
  <TrackedTouchable
    accessibilityRole="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.chip, isChosen && styles.chosen, style]}
  >
    <Text numberOfLines={1} style={[styles.name, isChosen && styles.chosenName]}>
      {name}
    </Text>
    {marks}
  </TrackedTouchable>
)

/**
 * A chip is never wider than its card, and its name may shrink, so a long name is cut to one line.
 * A height of 32 with a radius of 16 gives fully rounded ends.
 */
const styles = StyleSheet.create({
  box: { ...CARD, gap: 12, padding: 14 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: '600' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    maxWidth: '100%',
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderColor: PAGE_COLOR,
    borderRadius: 16,
    backgroundColor: PAGE_COLOR,
  },
  chosen: { borderColor: ACCENT_COLOR, backgroundColor: ACCENT_TINT_COLOR },
  name: { flexShrink: 1, color: TEXT_COLOR, fontSize: 14 },
  chosenName: { color: ACCENT_COLOR },
})
