/*
 * Draws options as chips, of which either one or several can be chosen. TagList keeps no choice of
 * its own: it works out from the value it is given which chips are active, and a press hands the
 * new choice to handleSelect. The chips change only when the parent passes a new value. Tag draws
 * a single chip and can be used without the list.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { DEEP_ORANGE_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

export const TagMarginRight = 6
export const TagContentPaddingHorizontal = 12

type Value = string | number
/**
 * The value is also the React key of the chip, so it must be unique within one list, even among
 * options with a range.
 */
type TagOption = { name?: string | null; value: Value; range?: [number, number] | null; disable?: boolean | null }

type Props<Option extends TagOption> = { data?: Option[] | null; style?: StyleProp<ViewStyle> } & (
  | {
      Multiple?: false
      /** An option that stands for a band is chosen only by itself, not by a value within it. */
      value?: Value | TagOption | null
      /** Gives the action of a press. The choice is the whole option when that has a band, else its value. */
      handleSelect: (choice: Option | Option['value']) => () => void
    }
  | { Multiple: true; value?: Option['value'][] | null; handleSelect: (values: Option['value'][]) => () => void }
)

/**
 * Takes a bare value or a whole option and brings both to the form of an option before comparing.
 */
function isChosen(option: TagOption, value: Value | TagOption | null | undefined): boolean {
  // The type of null is 'object' too, so without this check null would be taken for an option and
  // reading its range or value would throw.
  if (value === null || value === undefined) return false
  const chosen: TagOption = typeof value === 'object' ? value : { value }
  // Both ends must agree: [1, 3] matches a chosen [1, 3], but neither [1, 4] nor the bare value 2,
  // which has no range.
  if (option.range) return option.range.every((end, index) => end === chosen.range?.[index])
  // Compared as numbers, so a stored '3' chooses the option 3.
  return Number(chosen.value) === Number(option.value)
}

/** Options as a wrapping row of chips. */
export function TagList<Option extends TagOption>(props: Props<Option>) {
  function chipOf(option: Option) {
    if (!props.Multiple) {
      return { active: isChosen(option, props.value), onPress: () => props.handleSelect(option.range ? option : option.value)() }
    }
    // Unlike the single choice, this compares strictly: '3' does not choose 3.
    const chosen = props.value ?? []
    const active = chosen.includes(option.value)
    return {
      active,
      // Passes on a new array and leaves the given one untouched: with [1, 2] chosen, pressing 1
      // gives [2] and pressing 3 gives [1, 2, 3].
      onPress: () => props.handleSelect(active ? chosen.filter((value) => value !== option.value) : [...chosen, option.value])(),
    }
  }
  return (
    <View style={[styles.row, props.style]}>
      {props.data?.map((option) => (
        <Tag key={option.value} text={option.name ?? ''} disable={Boolean(option.disable)} {...chipOf(option)} />
      ))}
    </View>
  )
}

type TagProps = { text: string; active?: boolean; disable?: boolean; onPress?: () => void; style?: StyleProp<ViewStyle> }

const looks = {
  normal: { borderColor: '#CCCCCC', backgroundColor: 'transparent', color: SECONDARY_COLOR },
  active: { borderColor: DEEP_ORANGE_COLOR, backgroundColor: 'rgba(255, 76, 25, 0.1)', color: DEEP_ORANGE_COLOR },
  disabled: { borderColor: 'rgba(204, 204, 204, 0.6)', backgroundColor: 'transparent', color: 'rgba(93, 110, 127, 0.4)' },
}

export function Tag({ text, active = false, disable = false, onPress, style }: TagProps) {
  // Disabled wins over active in the look, while aria-checked still reports the choice. The colour
  // is split off because a text does not inherit it from the box around it.
  const { color, ...frame } = looks[disable ? 'disabled' : active ? 'active' : 'normal']
  return (
    <TrackedTouchable
      accessibilityRole="radio"
      aria-checked={active}
      disabled={disable}
      onPress={onPress}
      style={[styles.tag, frame, style]}
    >
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {text}
      </Text>
    </TrackedTouchable>
  )
}

/**
 * The row's 7 and a chip's own top margin of 8 make 15 above the first line, as much as the
 * padding below the last.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', paddingTop: 7, paddingBottom: 15, paddingHorizontal: TagContentPaddingHorizontal },
  tag: {
    height: 28,
    minWidth: 75,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 8,
    marginRight: TagMarginRight,
    paddingHorizontal: 17,
    borderWidth: ONE_PIXEL,
    borderRadius: 16,
  },
  text: { fontSize: 13 },
})
