import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'

import type { Translated } from '@/core/translated'

import { Icon } from '../basics/Icon'
import { BUTTON_LINEAR_GRADIENT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

/** The round plus at the bottom right of a list. */
export const FloatingButton = ({ label, onPress }: { label: Translated; onPress: () => void }) => (
  <TrackedTouchable accessibilityLabel={label} onPress={onPress} style={styles.place}>
    <PlusDisc />
  </TrackedTouchable>
)

/** Its face, for a floating button that opens a menu. */
export const PlusDisc = () => (
  <LinearGradient colors={BUTTON_LINEAR_GRADIENT_COLOR} style={styles.disc}>
    <Icon name="plus" size={22} color="#fff" />
  </LinearGradient>
)

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 30, bottom: 20, borderRadius: 24, boxShadow: '0 3px 10px rgba(255, 76, 25, 0.35)' },
  disc: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
})
