import type { ReactNode } from 'react'
import { View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

/** The played phone has a status bar and no bar below. */
const insets = { top: 24, left: 0, right: 0, bottom: 0 }

/** Each piece that takes gestures brings its own root, with the library. */
export const WindowRoot = ({ children }: { children: ReactNode }) => (
  <SafeAreaInsetsContext value={insets}>
    <View style={{ flex: 1 }}>{children}</View>
  </SafeAreaInsetsContext>
)
