import type { ReactNode } from 'react'
import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { isChinese } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { BORDER2_COLOR, CARD, CHEVRON_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

/** How a value stands to its label. */
const looks = {
  /** At the right edge. */
  spread: { row: { gap: 16 }, label: { maxWidth: '55%' }, value: { textAlign: 'right' } },
  /** Right behind it, on one line; for a label that ends in a colon. */
  inline: { row: { alignItems: 'center', gap: 4 }, label: { maxWidth: '55%' }, value: { color: SECONDARY_COLOR } },
  /** Below the values of the facts above; the label has room for four Chinese characters. */
  column: { row: { gap: 8, paddingVertical: 2 }, label: { width: 64 }, value: {} },
  /** The same with room for six. */
  wideColumn: { row: { gap: 8, paddingVertical: 2 }, label: { width: 84 }, value: {} },
} satisfies Record<string, { row: ViewStyle; label: TextStyle; value: TextStyle }>

type Props = {
  label: Translated
  value?: string | number | null
  look?: keyof typeof looks
  color?: string
  /** How many lines the value may take. */
  lines?: number
  /** In place of a value. */
  children?: ReactNode
}

/** A value with a label that says what it is. */
export function Fact({ label, value, look = 'spread', color, lines = look === 'inline' ? 1 : undefined, children }: Props) {
  const styleOf = looks[look]
  const hasOwnWidth = 'width' in styleOf.label && !isChinese()
  return (
    <View style={[styles.row, styleOf.row]}>
      <Text style={[styles.label, styleOf.label, hasOwnWidth && styles.longLabel]}>{label.trim()}</Text>
      {children ?? (
        <Text numberOfLines={lines} style={[styles.value, styleOf.value, color ? { color } : null]}>
          {value}
        </Text>
      )}
    </View>
  )
}

type CardProps = { title: Translated; value?: ReactNode; onPress?: () => void; children: ReactNode }

/** Facts under a title line; with `onPress` the card leads on. */
export function FactCard({ title, value, onPress, children }: CardProps) {
  const content = (
    <>
      <View style={styles.head}>
        <Text style={[styles.title, styles.subject]}>{title}</Text>
        <Text numberOfLines={1} style={[styles.title, styles.headValue]}>
          {value}
        </Text>
        {onPress && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
      </View>
      {children}
    </>
  )
  if (!onPress) return <View style={styles.card}>{content}</View>
  return (
    <TrackedTouchable onPress={onPress} style={styles.card}>
      {content}
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  card: { ...CARD, gap: 8, paddingHorizontal: 16, paddingBottom: 14 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginBottom: 4,
    paddingVertical: 12,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  subject: { flex: 1 },
  headValue: { maxWidth: '70%' },
  row: { flexDirection: 'row' },
  label: { color: HINT_COLOR, fontSize: 13, lineHeight: 20 },
  longLabel: { width: 104 },
  value: { flex: 1, minWidth: 0, color: TEXT_COLOR, fontSize: 13, lineHeight: 20 },
})
