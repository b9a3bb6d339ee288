/*
 * Turns a number of servings into the rows and positions of two wheels, and the picked rows back
 * into a number. An owner spreads the result of wheelsOf into ServingsPicker and opens the picker
 * through the ref. A confirmed pick comes back as two texts, from which servingsOf makes the
 * number. No value is kept here, so the owner has to store the pick and pass it in again.
 */
import type { Ref } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { DoubleScrollPicker, type DoubleScrollPickerHandle } from '@/components/pickers/DoubleScrollPicker'
import { clamp } from '@/core/numbers'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

/** The empty text stands for servings that are yet to be chosen. */
export type Servings = number | ''

/**
 * For servings of 2.5 and a max of 20, wheelsOf gives the left rows "0" to "20", leftIndex 2 and
 * rightIndex 1. A fraction other than a half also lands on "5", and a whole part above the max on
 * the last row.
 */
export type Wheels = {
  leftColumn?: string[]
  rightColumn?: string[]
  middleText?: string
  /** Absent while there is no value. */
  selectedDoubleItem?: { leftIndex: number; rightIndex: number }
  onChangeDoubleValue?: (left: string, right: string, leftIndex: number, rightIndex: number) => void
}

/** Whole servings up to `max`, and halves. */
export const wheelsOf = (servings: Servings, max: number): Wheels => ({
  leftColumn: Array.from({ length: max + 1 }, (_, whole) => String(whole)),
  rightColumn: ['0', '5'],
  middleText: '.',
  selectedDoubleItem:
    servings === '' ? undefined : { leftIndex: clamp(Math.floor(servings), 0, max), rightIndex: Number.isInteger(servings) ? 0 : 1 },
})

/**
 * The right wheel counts tenths: "2" and "5" give 2 + 5 / 10 = 2.5. "0" with "0" gives 0, so a
 * minimum is the caller's to check.
 */
export const servingsOf = (whole: string, tenths: string) => Number(whole) + Number(tenths) / 10

type Props = Wheels & { ref: Ref<DoubleScrollPickerHandle>; title?: Translated; hint?: string }

/** The two wheels on which servings are picked. */
export function ServingsPicker({
  ref,
  title,
  hint,
  leftColumn = [],
  rightColumn = [],
  middleText,
  selectedDoubleItem,
  onChangeDoubleValue,
}: Props) {
  return (
    <DoubleScrollPicker
      ref={ref}
      title={title}
      leftColumn={{ data: leftColumn, selectedIndex: selectedDoubleItem?.leftIndex }}
      rightColumn={{ data: rightColumn, selectedIndex: selectedDoubleItem?.rightIndex }}
      middleContent={<Text style={styles.point}>{middleText}</Text>}
      bottomContent={<Text style={styles.hint}>{hint ?? translate('仅支持选择0.5的倍数')}</Text>}
      onConfirm={onChangeDoubleValue}
    />
  )
}

const styles = StyleSheet.create({
  point: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  hint: { padding: 12, color: RED_COLOR, fontSize: 13, textAlign: 'center' },
})
