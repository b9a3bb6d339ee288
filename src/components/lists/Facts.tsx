import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { isChinese, translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { BORDER2_COLOR, CARD, CHEVRON_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = { label: string; value?: string | number | null; color?: string; lines?: number }

/** A row of a card: what it is about at the left, the value at the right. */
export const Fact = ({ label, value, color = TEXT_COLOR, lines }: Props) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <Text numberOfLines={lines} style={[styles.value, styles.right, { color }]}>
      {value}
    </Text>
  </View>
)

/** For a label that ends in a colon: the value follows it. */
export const InlineFact = ({ label, value, color = SECONDARY_COLOR, lines = 1, children }: Props & { children?: ReactNode }) => (
  <View style={styles.inline}>
    <Text style={styles.label}>{label.trim()}</Text>
    {children ?? (
      <Text numberOfLines={lines} style={[styles.value, { color }]}>
        {value}
      </Text>
    )}
  </View>
)

type LineProps = {
  label: string
  value?: string | number | null
  /** Has room for a Chinese label of six characters. */
  isWide?: boolean
}

/** A value beside its label, which is a source text. */
export const FactLine = ({ label, value, isWide }: LineProps) => (
  <View style={styles.line}>
    <Text style={[styles.lineLabel, { width: isChinese() ? (isWide ? 84 : 64) : 104 }]}>{translate(label)}</Text>
    <Text style={styles.lineValue}>{value}</Text>
  </View>
)

type CardProps = { title: string; value?: ReactNode; onPress?: () => void; children: ReactNode }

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
  row: { flexDirection: 'row', gap: 16 },
  inline: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { maxWidth: '55%', color: HINT_COLOR, fontSize: 13, lineHeight: 20 },
  value: { flex: 1, fontSize: 13, lineHeight: 20 },
  line: { flexDirection: 'row', gap: 8, paddingVertical: 3 },
  lineLabel: { color: HINT_COLOR, fontSize: 13, lineHeight: 18 },
  lineValue: { flex: 1, color: TEXT_COLOR, fontSize: 13, lineHeight: 18 },
  right: { textAlign: 'right' },
})
