/*
 * Takes a typed weight and offers it to the parent in grams through a ref, whichever unit is
 * chosen. The state is the raw text and the unit; the grams are worked out from both at each
 * render. Changing the unit rewrites the text, so that the weight stays the same.
 */
import { type RefObject, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { TextInput } from '@/components/forms/TextInput'
import { roundTo } from '@/core/numbers'
import { actionSheet2 } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

const UNITS = ['克', '千克'] as const
type Unit = (typeof UNITS)[number]

type Props = {
  /**
   * Counted in `defaultUnit`: 1.5 with kilograms stands for 1500 grams.
   */
  defaultWeight: number
  defaultUnit: Unit
  /** Always holds the weight in grams. */
  valueRef?: RefObject<number | null>
  onConfirm?: () => void
}

/** A weight that is typed in grams or in kilograms. No screen shows it yet. */
export function WeighInput({ defaultWeight, defaultUnit, valueRef, onConfirm }: Props) {
  const [text, setText] = useState(String(defaultWeight))
  const [unit, setUnit] = useState(defaultUnit)
  // A decimal comma counts as a point, so "1,5" in kilograms gives 1500. Empty or unreadable text
  // gives 0.
  const grams = (Number(text.replace(',', '.')) || 0) * (unit === '千克' ? 1000 : 1)
  // The ref holds the number itself, renewed when the grams change. React sets it to null on
  // unmounting, so it must be read before that.
  useImperativeHandle(valueRef, () => roundTo(grams, 1), [grams])

  function changeUnit(next: Unit) {
    // Choosing the same unit again must not reformat what was typed.
    if (next === unit) return
    // Four decimals of a kilogram are as fine as one of a gram: 1234.56 grams become "1.2346",
    // which is 1234.6 grams again.
    setText(next === '克' ? grams.toFixed(1) : (grams / 1000).toFixed(4))
    setUnit(next)
  }
  function chooseUnit() {
    keyboard.dismiss()
    const buttons = UNITS.map((offered) => ({ title: translate(offered), selected: offered === unit, onPress: () => changeUnit(offered) }))
    actionSheet2({ title: translate('选择单位'), hideMask: true, buttons })
  }

  return (
    <View style={styles.field}>
      <TextInput autoFocus inputMode="decimal" value={text} onChangeText={setText} onSubmitEditing={onConfirm} style={styles.input} />
      <TrackedTouchable onPress={chooseUnit} style={styles.unit}>
        <Text style={styles.unitName}>{translate(unit)}</Text>
        <Icon name="caret-down" size={12} color={ACCENT_COLOR} />
      </TrackedTouchable>
    </View>
  )
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', height: 44, borderRadius: 8, backgroundColor: PAGE_COLOR },
  input: { flex: 1, minWidth: 0, paddingHorizontal: 12, color: TEXT_COLOR, fontSize: 16 },
  unit: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 12 },
  unitName: { color: ACCENT_COLOR, fontSize: 16 },
})
