/*
 * Draws a spec's name as a chip that behaves as a radio button and passes a press on to its owner.
 * It keeps no state: isChosen alone decides the colours, the corner mark and what a screen reader
 * is told.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { LINK_COLOR, PAGE_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { keyboard } from '@/platform/device/keyboard'

type Props = { name?: string | null; isChosen: boolean; onPress: () => void }

/** One of a recipe's specs, to be opened. */
export const SpecChip = ({ name, isChosen, onPress }: Props) => (
  <TrackedPressable
    {...keyboard.keepOpen}
    accessibilityRole="radio"
    aria-checked={isChosen}
    onPress={onPress}
    style={[styles.chip, isChosen && styles.chosen]}
  >
    {isChosen && <View style={styles.corner} />}
    <Text numberOfLines={1} style={[styles.name, isChosen && styles.chosenName]}>
      {name}
    </Text>
  </TrackedPressable>
)

/**
 * The corner mark is a 12 by 12 square centred on the chip's inner top left corner and turned by
 * 45 degrees. The chip's hidden overflow cuts it down to a small triangle, so both must stay
 * together.
 */
const styles = StyleSheet.create({
  chip: {
    maxWidth: 280,
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderWidth: 1,
    borderColor: PAGE_COLOR,
    borderRadius: 4,
    backgroundColor: PAGE_COLOR,
    overflow: 'hidden',
  },
  chosen: { borderColor: LINK_COLOR, backgroundColor: 'rgba(26, 115, 232, 0.15)' },
  corner: { position: 'absolute', top: -6, left: -6, width: 12, height: 12, backgroundColor: LINK_COLOR, transform: [{ rotate: '45deg' }] },
  name: { color: SECONDARY_COLOR, fontSize: 15 },
  chosenName: { color: LINK_COLOR, fontWeight: '500' },
})
