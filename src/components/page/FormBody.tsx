import { type ReactNode, useEffect } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useKeyboardHeight } from '../hooks/useKeyboardHeight'
import { keyboard } from '@/platform/device/keyboard'

/** What stands below the header of a form: it scrolls in the part of the screen that the keyboard leaves. */
export function FormBody({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  useEffect(() => {
    if (keyboardHeight) keyboard.revealField()
  }, [keyboardHeight])
  return (
    <View style={[styles.body, { paddingBottom: keyboardHeight + bottom }]}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[styles.content, { gap: keyboardHeight ? 12 : 20 }]}>
        {children}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  content: { flexGrow: 1, paddingTop: 8, paddingHorizontal: 28, paddingBottom: 20 },
})
