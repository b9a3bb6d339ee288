/*
 * Lays out a row with a close button before a one-line title, and leaves the closing itself to the
 * caller's `onClose`.
 */
import { StyleSheet, View } from 'react-native'

import type { Translated } from '@/core/translated'

import { Text } from '../basics/Text'
import { TEXT_COLOR } from '../basics/theme'
import { CloseButton } from '../buttons/CloseButton'

/** The head of a panel that comes from the top of the screen. */
export const PanelHeader = ({ title, onClose }: { title: Translated; onClose: () => void }) => (
  <View style={styles.header}>
    <CloseButton color={TEXT_COLOR} onPress={onClose} />
    <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
      {title}
    </Text>
  </View>
)

/**
 * Without the 48 at the right, the title would be centred in the space after the button, 24
 * further right.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingRight: 48 },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 17, fontWeight: '500', textAlign: 'center' },
})
