/*
 * Lays out a settings row from left to right: picture, label, value and chevron. Whether
 * `onItemPress` is given decides the rest: with it the row is a button with a chevron, without it
 * the touchable is disabled and has no role by default.
 */
import type { ComponentProps, ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import type { Translated } from '@/core/translated'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { TrackedTouchable } from '../basics/Tracked'

/**
 * `disabled` passed by an owner has no effect, as the row sets it after the spread; a role that is
 * passed does replace the default.
 */
type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'onPress' | 'style' | 'children'> & {
  /** A picture before the text. */
  left?: ReactNode
  leftText?: Translated
  /**
   * Only a string is put into a `Text` here; other content is placed as it is and has to bring its
   * own text element.
   */
  rightText?: ReactNode
  /** Without it the row only tells. */
  onItemPress?: () => void
  cusStyle?: StyleProp<ViewStyle>
}

/** A row of a settings list: what it is about at the left, its value at the right. */
export const ItemTouchView = ({ left, leftText, rightText, onItemPress, cusStyle, ...touchable }: Props) => (
  <TrackedTouchable
    accessibilityRole={onItemPress ? 'button' : 'none'}
    {...touchable}
    disabled={!onItemPress}
    onPress={onItemPress}
    style={[styles.row, cusStyle]}
  >
    {left}
    {leftText && <Text style={styles.label}>{leftText}</Text>}
    <View style={styles.value}>{typeof rightText === 'string' ? <Text style={styles.valueText}>{rightText}</Text> : rightText}</View>
    <View style={styles.end}>{onItemPress && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}</View>
  </TrackedTouchable>
)

/**
 * `end` is as wide as the chevron and is kept even without one, so the values of both kinds of
 * rows end at the same edge.
 */
const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8, paddingHorizontal: 16 },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
  value: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  end: { width: 14 },
  valueText: { flexShrink: 1, color: HINT_COLOR, fontSize: 14, textAlign: 'right' },
})
