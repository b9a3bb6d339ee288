/*
 * Draws an option as a chip that, once selected, changes its colours and gets a picture in its
 * lower right corner. The owner holds `selected` and changes it on a press.
 */
import { Image, StyleSheet } from 'react-native'

import { Text } from '../basics/Text'
import { ACCENT_COLOR, GREY_COLOR, MUTED_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

/**
 * Without `numberOfLines` a long name wraps and the chip grows with it. The tips are part of the
 * same text, so a limit cuts both as one; empty tips show no brackets.
 */
type Props = { name: string; tips?: string; selected: boolean; numberOfLines?: number; onPress: () => void }

/** One option of a filter; `tips` stands behind its name, in brackets. */
export const OptionChip = ({ name, tips, selected, numberOfLines, onPress }: Props) => (
  <TrackedTouchable
    accessibilityRole="checkbox"
    aria-checked={selected}
    hitSlop={4}
    onPress={onPress}
    style={[styles.chip, selected && styles.selectedChip]}
  >
    <Text numberOfLines={numberOfLines} style={[styles.name, selected && styles.selectedName]}>
      {name}
      {tips ? <Text style={styles.tips}>（{tips}）</Text> : null}
    </Text>
    {selected && <Image source={require('@/assets/pictures/selected_corner.png')} style={styles.corner} />}
  </TrackedTouchable>
)

/**
 * `overflow` clips the corner picture to the rounded edge. The tips set their own weight, or they
 * would take on the 500 of a selected name.
 */
const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    minHeight: 32,
    justifyContent: 'center',
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 4,
    backgroundColor: '#F8F8F8',
    overflow: 'hidden',
  },
  selectedChip: { backgroundColor: '#FFEAE1' },
  name: { color: GREY_COLOR, fontSize: 12 },
  selectedName: { color: ACCENT_COLOR, fontWeight: '500' },
  tips: { color: MUTED_COLOR, fontSize: 12, fontWeight: '400' },
  corner: { position: 'absolute', right: 0, bottom: 0, width: 16, height: 16 },
})
