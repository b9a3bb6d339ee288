import type { Ref } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { DoubleScrollPicker, type DoubleScrollPickerHandle } from '@/components/pickers/DoubleScrollPicker'
import { translate } from '@/i18n/translate'

/** The empty text stands for servings that are yet to be chosen. */
export type Servings = number | string

type Props = {
  ref: Ref<DoubleScrollPickerHandle>
  title: string
  hint?: string
  servings: Servings
  /** The largest whole part. */
  max: number
  onPick: (servings: number) => void
}

const halves = ['0', '5']

/** The two wheels on which servings are picked, in steps of a half. */
export function ServingsPicker({ ref, title, hint = translate('仅支持选择0.5的倍数'), servings, max, onPick }: Props) {
  const value = Number(servings) || 0
  const wholes = Array.from({ length: max + 1 }, (_, whole) => String(whole))
  return (
    <DoubleScrollPicker
      ref={ref}
      title={title}
      leftColumn={{ data: wholes, selectedIndex: Math.min(Math.max(Math.floor(value), 0), max) }}
      rightColumn={{ data: halves, selectedIndex: Number.isInteger(value) ? 0 : 1 }}
      middleContent={<Text style={styles.point}>.</Text>}
      bottomContent={<Text style={styles.hint}>{hint}</Text>}
      onConfirm={(whole, tenths) => onPick(Number(whole) + Number(tenths) / 10)}
    />
  )
}

const styles = StyleSheet.create({
  point: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  hint: { padding: 12, color: RED_COLOR, fontSize: 13, textAlign: 'center' },
})
