/*
 * Draws a tinted band with an icon and a text, coloured by the kind of notice.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR } from '@/components/basics/theme'

/**
 * The keys are the permitted values of `kind`, so a new entry extends the prop by itself. `as
 * const` keeps the icon names literal instead of widening them to string.
 */
const kinds = {
  info: { icon: 'info-circle', color: ACCENT_COLOR, backgroundColor: ACCENT_TINT_COLOR },
  warning: { icon: 'exclamation-circle', color: '#FF2E2E', backgroundColor: '#FFE5E5' },
} as const

/** What the user should know before filling in the form below. */
export function NoticeBand({ text, kind = 'info' }: { text: string; kind?: keyof typeof kinds }) {
  const { icon, color, backgroundColor } = kinds[kind]
  return (
    <View style={[styles.band, { backgroundColor }]}>
      <Icon name={icon} size={14} color={color} style={styles.icon} />
      <Text style={[styles.text, { color }]}>{text}</Text>
    </View>
  )
}

/**
 * `flexShrink` makes a long text wrap beside the icon instead of running out of the band.
 */
const styles = StyleSheet.create({
  band: { flexDirection: 'row', justifyContent: 'center', gap: 6, paddingVertical: 10, paddingHorizontal: 15 },
  icon: { marginTop: 2 },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
})
