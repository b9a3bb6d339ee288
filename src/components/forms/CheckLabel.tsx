/*
 * Draws a checkbox and its label as one touchable row, so that the words can be pressed as well as
 * the mark. It keeps no state: the owner passes `checked` and changes it in the press handler that
 * comes in with the other touchable props.
 */
import type { ComponentProps } from 'react'
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'

import type { Translated } from '@/core/translated'

import { Text } from '../basics/Text'
import { TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { Checkbox } from './Checkbox'

/**
 * Props of the touchable are spread after the checkbox role, so an owner can replace that; `style`
 * is merged behind the row's own.
 */
type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'children'> & {
  label: Translated
  checked: boolean
  /** Of the mark. */
  size?: number
  numberOfLines?: number
  labelStyle?: StyleProp<TextStyle>
}

/** A mark and its words, which take a press together, such as "全选". */
export const CheckLabel = ({ label, checked, size, numberOfLines, style, labelStyle, ...touchable }: Props) => (
  <TrackedTouchable accessibilityRole="checkbox" aria-checked={checked} {...touchable} style={[styles.row, style]}>
    <Checkbox checked={checked} size={size} />
    <Text numberOfLines={numberOfLines} style={[styles.label, labelStyle]}>
      {label}
    </Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
})
