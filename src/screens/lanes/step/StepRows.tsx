/*
 * Draws the lines of the step editor and the chips below or between them. StepRow arranges an
 * icon, a label, its children and a value, and SwitchRow reuses it with a switch as the child.
 * Nothing here holds state: presses go straight to the callbacks that were passed in. The exported
 * rowStyles let rows built elsewhere share the same line and end column.
 */
import type { ComponentProps, ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import {
  ACCENT_COLOR,
  ACCENT_TINT_COLOR,
  BORDER2_COLOR,
  CHEVRON_COLOR,
  MUTED_COLOR,
  ONE_PIXEL,
  SECONDARY_COLOR,
  TEXT_COLOR,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Switch } from '@/components/forms/Switch'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

/**
 * Taken from the props of IconFont, so a glyph name it does not accept fails at type checking.
 */
type Glyph = ComponentProps<typeof IconFont>['name']
type Props = {
  icon?: Glyph
  label: string
  isTitle?: boolean
  /**
   * Also brings the chevron. An empty string counts as a value, since the check is against
   * undefined.
   */
  value?: string
  onPress?: () => void
  onRemove?: () => void
  children?: ReactNode
}

/** A line of the step editor. */
export function StepRow({ icon, label, isTitle, value, onPress, onRemove, children }: Props) {
  // Built once because the touchable and the plain variant below show the same content.
  const content = (
    <>
      {icon && <IconFont name={icon} size={18} color={SECONDARY_COLOR} />}
      <Text style={[styles.label, isTitle && styles.title]}>{label}</Text>
      {children}
      {value !== undefined && <Text style={styles.value}>{value}</Text>}
      {value !== undefined && <Icon name="angle-right" size={16} color={CHEVRON_COLOR} />}
    </>
  )
  // The remove button sits beside the touchable, not inside it, so pressing it does not also run
  // onPress. Its spoken label includes the row's label, which tells several remove buttons apart.
  return (
    <View role="group" aria-label={label} style={rowStyles.line}>
      {onPress ? (
        <TrackedTouchable onPress={onPress} style={styles.content}>
          {content}
        </TrackedTouchable>
      ) : (
        <View style={styles.content}>{content}</View>
      )}
      {onRemove && (
        <TrackedTouchable accessibilityLabel={joinPieces(translate('移除'), label)} onPress={onRemove} style={rowStyles.end}>
          <Icon name="times" size={18} color={MUTED_COLOR} />
        </TrackedTouchable>
      )}
    </View>
  )
}

/**
 * No onPress is given to the row, so it stays a plain view and just the switch reacts to a press.
 */
export const SwitchRow = ({ icon, label, ...state }: Pick<Props, 'icon' | 'label'> & ComponentProps<typeof Switch>) => (
  <StepRow icon={icon} label={label}>
    <Switch {...state} />
  </StepRow>
)

/** Things to add, as chips that scroll sideways. */
export const MaterialTags = ({ tags }: { tags: { text: string; onPress: () => void }[] }) =>
  tags.length > 0 && (
    <ScrollView horizontal keyboardShouldPersistTaps="handled" showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tags}>
      {tags.map(({ text, onPress }, index) => (
        <TrackedTouchable key={`${index} ${text}`} onPress={onPress} style={styles.tag}>
          <Icon name="plus" size={12} color={ACCENT_COLOR} />
          <Text style={styles.tagText}>{text}</Text>
        </TrackedTouchable>
      ))}
    </ScrollView>
  )

/**
 * The end column has no height of its own and stretches with its line unless a caller sets one.
 */
export const rowStyles = StyleSheet.create({
  line: { minHeight: 50, flexDirection: 'row', borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  end: { width: 48, alignItems: 'center', justifyContent: 'center' },
})

/**
 * The label takes the free space and so pushes children and value to the right edge. The value's
 * margin of -6 cuts the gap of 10 before the chevron to 4.
 */
const styles = StyleSheet.create({
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 8, paddingHorizontal: 16 },
  label: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  title: { fontSize: 16, fontWeight: '600' },
  value: { maxWidth: '55%', marginRight: -6, color: SECONDARY_COLOR, fontSize: 15 },
  tags: { gap: 8, paddingVertical: 10, paddingHorizontal: 16 },
  tag: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: ACCENT_TINT_COLOR,
  },
  tagText: { color: ACCENT_COLOR, fontSize: 13 },
})
