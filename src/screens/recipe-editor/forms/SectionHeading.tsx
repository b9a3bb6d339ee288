/*
 * Draws a section's title with an optional icon before it and optional content after it.
 */
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, TEXT_COLOR } from '@/components/basics/theme'

/**
 * `title` may be any node, but it is rendered inside a `Text`, so it should be something that can
 * stand there.
 */
type Props = {
  icon?: ComponentProps<typeof IconFont>['name']
  title: ReactNode
  /** At the right. */
  children?: ReactNode
}

export const SectionHeading = ({ icon, title, children }: Props) => (
  <View style={styles.row}>
    {icon && <IconFont name={icon} size={22} color={ACCENT_COLOR} />}
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {children}
  </View>
)

/**
 * The title grows to fill the row, which pushes the children to the right edge, and shrinks to
 * leave them room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', minHeight: 36, alignItems: 'center', gap: 8 },
  title: { flexGrow: 1, flexShrink: 1, color: TEXT_COLOR, fontSize: 17, fontWeight: '600' },
})
