/*
 * Shows servings and weight side by side, the first picked on wheels and the second typed. A tap
 * on the servings opens ServingsPicker through a ref, and its texts return through servingsOf and
 * `pick` as a number. Typed text passes through `type`, which lets only well-formed text reach the
 * owner. Both values come from props, so an owner that ignores a change leaves the row as it was.
 */
import { useRef } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { DIVIDER_COLOR, MUTED_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { NumberInput } from '@/components/forms/NumberInput'
import type { DoubleScrollPickerHandle } from '@/components/pickers/DoubleScrollPicker'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { Chevron, RequiredMark, sectionStyles } from './SectionItem'
import { type Servings, servingsOf, ServingsPicker, wheelsOf } from './ServingsPicker'

/** Digits with at most one point, as they stand in a field while a number is typed. */
export const DECIMAL = /^\d*\.?\d*$/

type Props = {
  servings: Servings
  /**
   * Gets a number and never the empty text: a pick can't be taken back to no servings.
   */
  onServingsChange: (servings: number) => void
  /** Follows a pick, once its owner has taken the new value. */
  onServingsConfirm?: () => void
  servingsPlaceholder?: string
  servingsTitle?: Translated
  servingsHint?: string
  /**
   * The last row of the whole wheel. The half comes on top of it, so the default of 20 allows
   * picks up to 20.5.
   */
  maxServings?: number
  isServingsRequired?: boolean
  /**
   * Kept as text, because "1." has to stand in the field on the way to "1.5".
   */
  weight: string
  onWeightChange: (text: string) => void
  onWeightFocus?: () => void
  onWeightConfirm?: () => void
  weightPlaceholder?: string
  weightUnit?: string
  isWeightRequired?: boolean
  /**
   * Tested against the whole text after each change, so it must accept unfinished entries and the
   * empty text, or the field can't be cleared. It must not have the g flag, with which `test`
   * would carry its position over to the next call.
   */
  weightRegExp?: RegExp
  containerStyle?: StyleProp<ViewStyle>
  showDivider?: boolean
}

/** The servings and the output weight of a spec in one row. Its owner holds, checks and saves both. */
export function SpecValueAndUnit({ servings, maxServings = 20, weight, weightUnit = 'kg', weightRegExp = DECIMAL, ...props }: Props) {
  const { servingsPlaceholder = translate('选择份数'), servingsTitle = translate('选择份数'), showDivider = true } = props
  const picker = useRef<DoubleScrollPickerHandle>(null)

  const openPicker = () => {
    // The weight field may still have the focus, and its keyboard would share the screen with the
    // picker.
    keyboard.dismiss()
    picker.current?.show()
  }
  const pick = (picked: number) => {
    props.onServingsChange(picked)
    // The timer lets the owner's state update go first. The callback is still the one from the
    // render of the pick, so it should read the new value from a ref or a store, not from a
    // variable of that render.
    setTimeout(() => props.onServingsConfirm?.(), 0)
  }
  const type = (typed: string) => {
    // Some keyboards offer a comma as the decimal mark: "1,5" becomes "1.5". "1.5.2" then fails
    // DECIMAL and is dropped, which leaves the last accepted text in place.
    const text = typed.replaceAll(',', '.')
    if (weightRegExp.test(text)) props.onWeightChange(text)
  }

  return (
    <View style={[sectionStyles.box, sectionStyles.row, styles.halves, props.containerStyle]}>
      <TrackedTouchable onPress={openPicker} style={[sectionStyles.row, styles.servings]}>
        {props.isServingsRequired && <RequiredMark />}
        <Text numberOfLines={1} style={[sectionStyles.value, servings === '' && sectionStyles.missing]}>
          {servings === '' ? servingsPlaceholder : `${servings} ${translate('份')}`}
        </Text>
        <Chevron />
      </TrackedTouchable>
      {showDivider && <View style={styles.divider} />}
      <View style={[sectionStyles.row, styles.weight]}>
        {props.isWeightRequired && <RequiredMark />}
        <NumberInput
          aria-label={translate('出品量')}
          inputMode="decimal"
          value={weight}
          placeholder={props.weightPlaceholder ?? translate('填写出品重量')}
          placeholderTextColor={MUTED_COLOR}
          onChangeText={type}
          onFocus={props.onWeightFocus}
          onEndEditing={props.onWeightConfirm}
          style={[sectionStyles.value, sectionStyles.input]}
        />
        <Text style={styles.unit}>{weightUnit}</Text>
        <Chevron />
      </View>
      <ServingsPicker
        ref={picker}
        title={servingsTitle}
        hint={props.servingsHint}
        {...wheelsOf(servings, maxServings)}
        onChangeDoubleValue={(whole, tenths) => pick(servingsOf(whole, tenths))}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  halves: { gap: 10 },
  servings: { flex: 2 },
  weight: { flex: 3 },
  divider: { width: 1, height: 22, backgroundColor: DIVIDER_COLOR },
  unit: { color: SECONDARY_COLOR, fontSize: 15 },
})
