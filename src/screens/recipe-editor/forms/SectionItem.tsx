/*
 * Holds the pressable value row of the recipe forms together with the pieces that other rows are
 * built from: the title with its required mark, the chevron and the shared styles. `SectionItem`
 * puts these together itself, while input rows take the pieces and fill in their own middle. A
 * change to `sectionStyles` therefore shows in those rows too.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, MUTED_COLOR, PAGE_COLOR, RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

type Props = {
  title: string
  /** The value. */
  subtitle?: string | null
  /** The value stands in full below the title. */
  subtitleNextLine?: boolean
  /**
   * Replaces the prompt made from the title. An empty string counts as given and leaves the place
   * blank.
   */
  placeholder?: string
  isRequired?: boolean
  noIcon?: boolean
  disabled?: boolean
  onPress?: () => void
  /** Draws what stands at the right in place of the value. */
  renderCustomSub?: () => ReactNode
  /**
   * Stands after the chevron, not in its place; pass `noIcon` as well to show it alone.
   */
  customIcon?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** A row of a recipe's forms that shows a value and leads to where it is changed. */
export function SectionItem({ title, subtitle, subtitleNextLine = false, placeholder, isRequired, noIcon, ...row }: Props) {
  const { disabled, onPress, renderCustomSub, customIcon, style } = row
  // The prompt asks to fill in a value shown below the title and to choose one shown beside it. It
  // appears for an empty string as well as for null and undefined.
  const missing = placeholder ?? translate(subtitleNextLine ? '请填写{{title}}' : '请选择{{title}}', { title })
  // When the value stands below, the text at the right is left empty but still rendered: its
  // `flex: 1` keeps the chevron at the right edge. A `renderCustomSub` that returns null or
  // undefined falls back to the normal value.
  return (
    <TrackedTouchable activeOpacity={0.5} disabled={disabled} onPress={onPress} style={[sectionStyles.box, style]}>
      <View style={sectionStyles.row}>
        <SectionTitle title={title} isRequired={isRequired} />
        {renderCustomSub?.() ?? (
          <Text numberOfLines={2} style={[sectionStyles.value, !subtitle && sectionStyles.missing]}>
            {subtitle ? !subtitleNextLine && subtitle : missing}
          </Text>
        )}
        {!noIcon && <Chevron />}
        {customIcon}
      </View>
      {subtitleNextLine && subtitle ? <Text style={sectionStyles.below}>{subtitle}</Text> : null}
    </TrackedTouchable>
  )
}

/**
 * Hidden from screen readers, so the star alone doesn't tell their users that a value is required.
 */
export const RequiredMark = () => (
  <Text aria-hidden style={sectionStyles.required}>
    *
  </Text>
)

/**
 * The label takes at most 60% of the row, so a long title wraps and leaves room for the value.
 */
export const SectionTitle = ({ title, isRequired = false }: { title?: string; isRequired?: boolean }) => (
  <View style={sectionStyles.label}>
    {isRequired && <RequiredMark />}
    <Text style={sectionStyles.title}>{title}</Text>
  </View>
)

export const Chevron = ({ to = 'right' }: { to?: 'right' | 'down' }) => <Icon name={`angle-${to}`} size={16} color={CHEVRON_COLOR} />

/**
 * `value` has `flex: 1` and `minWidth: 0`, so it takes the space left by the label and may shrink
 * below the width of its text. `missing` only changes the colour and has to come after `value` in
 * a style list to take effect.
 */
export const sectionStyles = StyleSheet.create({
  box: { paddingHorizontal: 12, borderRadius: 8, backgroundColor: PAGE_COLOR },
  row: { flexDirection: 'row', minHeight: 46, alignItems: 'center', gap: 6 },
  label: { flexDirection: 'row', flexShrink: 1, maxWidth: '60%', gap: 3, paddingVertical: 8 },
  required: { color: RED_COLOR, fontSize: 15 },
  title: { flexShrink: 1, minWidth: 0, color: TEXT_COLOR, fontSize: 15, fontWeight: '600' },
  value: { flex: 1, minWidth: 0, color: TEXT_COLOR, fontSize: 15, textAlign: 'right' },
  /** A page of such rows. */
  form: { gap: 10, padding: 15 },
  input: { minHeight: 46, paddingVertical: 0 },
  missing: { color: MUTED_COLOR },
  below: { paddingBottom: 12, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 21 },
})
