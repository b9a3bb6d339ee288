import type { ReactNode } from 'react'
import { View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

const noInsets = { top: 0, left: 0, right: 0, bottom: 0 }

/** A browser keeps its page clear of the phone's bars, and each piece that takes gestures brings its own root, with the library. */
export const WindowRoot = ({ children }: { children: ReactNode }) => (
  <SafeAreaInsetsContext value={noInsets}>
    <View style={{ flex: 1 }}>{children}</View>
  </SafeAreaInsetsContext>
)
