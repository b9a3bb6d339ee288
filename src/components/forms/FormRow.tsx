import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { TrackedPressable } from '@/components/basics/Tracked'
import type { TrackDescription } from '@/core/track'
import type { Translated } from '@/core/translated'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { BORDER2_COLOR, CHEVRON_COLOR, HINT_COLOR, ONE_PIXEL, RED_COLOR, TEXT_COLOR } from '../basics/theme'

type Props = {
  label: Translated
  isRequired?: boolean
  value?: string
  color?: string
  /** Asks for the value while there is none. */
  placeholder?: Translated
  /** Without it the row only tells. */
  onPress?: () => void
  /** Without it analytics don't count the press. */
  track?: TrackDescription
  /** In place of a value, such as a switch. */
  children?: ReactNode
}

/** A row of a form: what is asked at the left, the answer at the right. */
export function FormRow({ label, isRequired = false, value, color = TEXT_COLOR, placeholder, onPress, track, children }: Props) {
  const texts = (
    <>
      <Text style={styles.label}>
        {isRequired && <Text style={styles.star}>* </Text>}
        {label}
      </Text>
      <View style={styles.answer}>
        {children ?? <Text style={[styles.value, { color: value ? color : HINT_COLOR }]}>{value || placeholder}</Text>}
      </View>
    </>
  )
  if (!onPress) return <View style={styles.row}>{texts}</View>
  return (
    <TrackedPressable track={track ?? false} onPress={onPress} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
      {texts}
      <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
    </TrackedPressable>
  )
}

/** A group of such rows. */
export const FormRows = ({ children }: { children: ReactNode }) => <View style={styles.rows}>{children}</View>

const styles = StyleSheet.create({
  rows: { paddingHorizontal: 16, borderRadius: 12, backgroundColor: '#fff', overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    minHeight: 52,
    alignItems: 'center',
    gap: 10,
    marginTop: -ONE_PIXEL,
    paddingVertical: 10,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
  },
  pressed: { opacity: 0.6 },
  label: { maxWidth: '55%', color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
  star: { color: RED_COLOR },
  answer: { flex: 1, alignItems: 'flex-end' },
  value: { maxWidth: '100%', fontSize: 15, lineHeight: 20, textAlign: 'right' },
})
