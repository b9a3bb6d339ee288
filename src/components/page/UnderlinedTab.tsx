/*
 * Draws a single pressable tab with a title, an optional count and, while it is current, a short
 * gradient line below. It keeps no state, so the strip around it decides which tab is current and
 * what a press does.
 */
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'

import { AccentGradient } from '../basics/AccentGradient'
import { fitWords } from '../basics/fitWords'
import { Text } from '../basics/Text'
import { HINT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = {
  title: Translated
  /**
   * 0 is shown as a count; only null or undefined leaves it out.
   */
  count?: number | null
  isCurrent: boolean
  /** A long title takes two lines or shrinks; else it is cut. */
  fitsTitle?: boolean
  onPress: () => void
  style?: StyleProp<ViewStyle>
  /**
   * Applied last, so it also overrides the colour and weight of the current tab.
   */
  titleStyle?: StyleProp<TextStyle>
}

/** One tab of a strip that a screen lays out itself. */
export const UnderlinedTab = ({ title, count, isCurrent, fitsTitle, onPress, style, titleStyle }: Props) => (
  <TrackedTouchable accessibilityRole="tab" aria-selected={isCurrent} onPress={onPress} style={[styles.tab, style]}>
    <Text {...(fitsTitle ? fitWords(title) : { numberOfLines: 1 })} style={[styles.title, isCurrent && styles.current, titleStyle]}>
      {title}
      {count != null && <Text style={styles.count}> {count}</Text>}
    </Text>
    {isCurrent && <AccentGradient style={styles.line} />}
  </TrackedTouchable>
)

/**
 * The line is positioned absolutely, so the title does not move when a tab becomes current. The
 * count sets its own weight because nested text would otherwise inherit the bold.
 */
const styles = StyleSheet.create({
  tab: { flexShrink: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  title: { maxWidth: '100%', color: SECONDARY_COLOR, fontSize: 15, textAlign: 'center' },
  current: { color: TEXT_COLOR, fontWeight: 'bold' },
  count: { color: HINT_COLOR, fontSize: 11, fontWeight: 'normal' },
  line: { position: 'absolute', bottom: 3, width: 22, height: 3, borderRadius: 2 },
})
