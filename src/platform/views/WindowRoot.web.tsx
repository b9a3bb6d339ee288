import { type ReactNode, useEffect } from 'react'
import { View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { scrollByMouse } from '../browser/mouseDrag.web'
import { pressWhatWasTouched } from '../browser/touchedPress.web'

/** The played phone has a status bar and no bar below. */
const insets = { top: 24, left: 0, right: 0, bottom: 0 }

/** Each piece that takes gestures brings its own root, with the library. */
export function WindowRoot({ children }: { children: ReactNode }) {
  useEffect(() => pressWhatWasTouched(), [])
  useEffect(() => scrollByMouse(), [])
  return (
    <SafeAreaInsetsContext value={insets}>
      <View style={{ flex: 1 }}>{children}</View>
    </SafeAreaInsetsContext>
  )
}
