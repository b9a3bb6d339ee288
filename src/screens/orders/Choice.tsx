/*
 * Draws a captioned group of chips that assistive technology sees as radio buttons. Neither
 * component keeps state: the caller works out which chip is chosen, passes that in as a flag, and
 * changes its own state when a press is reported. Nothing here stops two chips from being marked
 * at once, so keeping the choice single is up to the caller.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, PAGE_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

/**
 * `style` is applied after the chosen look, so whatever the caller sets there wins over both.
 */
type Props = { isChosen: boolean; onPress: () => void; style?: StyleProp<ViewStyle>; children: ReactNode }

/** One of several chips of which one is chosen. Its children are text. */
export const Choice = ({ isChosen, onPress, style, children }: Props) => (
  <TrackedTouchable
    accessibilityRole="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.chip, isChosen && styles.chosen, style]}
  >
    <Text style={[styles.label, isChosen && styles.chosenLabel]}>{children}</Text>
    {isChosen && <Picture source={require('@/assets/pictures/selected_corner.png')} style={styles.corner} />}
  </TrackedTouchable>
)

/** Such chips in wrapping rows, under their caption. */
export const Choices = ({ caption, children }: { caption: string; children: ReactNode }) => (
  <View role="radiogroup" aria-label={caption} style={styles.group}>
    <Text style={styles.caption}>{caption}</Text>
    {children}
  </View>
)

/**
 * The caption takes the full width, so the chips wrap onto rows of their own below it. Three chips
 * take 3 × 31% = 93% of a row, which leaves 7% for two gaps of 10, enough once the group is about
 * 286 wide.
 */
const styles = StyleSheet.create({
  chip: {
    minWidth: '31%',
    maxWidth: '100%',
    minHeight: 40,
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: PAGE_COLOR,
    overflow: 'hidden',
  },
  chosen: { backgroundColor: ACCENT_TINT_COLOR },
  label: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22, textAlign: 'center' },
  chosenLabel: { color: ACCENT_COLOR, fontWeight: '500' },
  corner: { position: 'absolute', right: 0, bottom: 0, width: 18, height: 18 },
  group: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  caption: { width: '100%', color: SECONDARY_COLOR, fontSize: 14 },
})
