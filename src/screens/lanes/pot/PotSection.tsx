/*
 * Supplies the shared look of the pot controls: a titled section, its heading, the line that names
 * a chosen value, and common row styles. PotSection builds on PotHeading, which can also stand
 * alone where a caller wants extra content beside the title.
 */
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

/**
 * Taken from the props of IconFont, so an icon name it doesn't accept fails the type check.
 */
export type Glyph = ComponentProps<typeof IconFont>['name']
/**
 * A null title is allowed, and PotSection turns it into undefined for aria-label.
 */
type Heading = { icon: Glyph; title?: string | null }

/** One group of the pot controls. */
export const PotSection = ({ icon, title, children }: Heading & { children: ReactNode }) => (
  <View role="group" aria-label={title ?? undefined} style={potStyles.section}>
    <PotHeading icon={icon} title={title} />
    {children}
  </View>
)

/**
 * The title takes all spare width, so children end up at the right edge of the row.
 */
export const PotHeading = ({ icon, title, children }: Heading & { children?: ReactNode }) => (
  <View style={[potStyles.row, styles.heading]}>
    <IconFont name={icon} size={18} color={SECONDARY_COLOR} />
    <Text style={styles.title}>{title}</Text>
    {children}
  </View>
)

/** Names the chosen value above the chips and a slider. */
export const renderSelectText = (text: string, { inline = false } = {}) => (
  <Text style={[styles.chosen, !inline && styles.line]}>
    {translate('已选择“')}
    <Text style={styles.value}>{text}</Text>”
  </Text>
)

/**
 * Used by the components above, which is fine as they read it when they render, after the module
 * has loaded. Other pot controls use these styles too, so a change here reaches them.
 */
export const potStyles = StyleSheet.create({
  section: { backgroundColor: '#fff' },
  row: { minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  label: { flex: 1, paddingVertical: 8, color: TEXT_COLOR, fontSize: 15 },
})

const styles = StyleSheet.create({
  heading: { borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  chosen: { color: SECONDARY_COLOR, fontSize: 13 },
  line: { marginTop: 16, marginHorizontal: 16 },
  value: { color: ACCENT_COLOR, fontWeight: '500' },
})
