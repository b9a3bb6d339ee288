/*
 * Draws options as the touching segments of one bar, exposed to accessibility tools as a radio
 * group. The caller holds the choice: a press only hands the option's value to onChoose, and the
 * highlight moves once the new value comes back in.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { DEEP_ORANGE_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { DefineOption } from '@/services/recipes/laneSteps'

/**
 * A value that is null, missing or equal to no option leaves every segment unchosen.
 */
type Props = { options: DefineOption[]; value?: string | null; onChoose: (value: string) => void; padding?: number }

/** A few choices as one bar. */
export const Segments = ({ options, value, onChoose, padding = 24 }: Props) => (
  <View role="radiogroup" style={styles.bar}>
    {options.map((option, index) => (
      <TrackedTouchable
        key={option.value}
        accessibilityRole="radio"
        aria-checked={option.value === value}
        onPress={() => onChoose(option.value)}
        style={[
          styles.segment,
          { paddingHorizontal: padding },
          index === 0 && styles.first,
          index === options.length - 1 && styles.last,
          option.value === value && styles.chosen,
        ]}
      >
        <Text style={[styles.text, option.value === value && styles.chosenText]}>{option.name}</Text>
      </TrackedTouchable>
    ))}
  </View>
)

/**
 * The negative margin makes neighbours share one border line. The chosen segment needs its zIndex
 * so that the neighbour drawn after it doesn't cover its coloured edge.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row' },
  segment: { height: 28, justifyContent: 'center', marginRight: -ONE_PIXEL, borderWidth: ONE_PIXEL, borderColor: '#CCCCCC' },
  first: { borderTopLeftRadius: 16, borderBottomLeftRadius: 16 },
  last: { borderTopRightRadius: 16, borderBottomRightRadius: 16 },
  chosen: { zIndex: 1, borderColor: DEEP_ORANGE_COLOR, backgroundColor: 'rgba(255, 76, 25, 0.1)' },
  text: { color: SECONDARY_COLOR, fontSize: 13 },
  chosenText: { color: DEEP_ORANGE_COLOR },
})
