/*
 * Lays out a page with a background, a back header or a bare gap for the status bar, and the
 * caller's fields in a scroll view. The keyboard's height drives the layout: it pads the page from
 * below, tightens the gap between fields from 20 to 12, and has the field revealed.
 */
import { useNavigation } from '@react-navigation/native'
import { type ReactNode, useEffect } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { CustomHeader } from '@/components/CustomHeader'
import { StatusBarHeight } from '@/components/theme'
import { useKeyboardHeight } from '@/components/useKeyboardHeight'
import { resetRoot } from '@/core/navigation'
import { keyboard } from '@/platform/keyboard'

import { LoginBgLayer } from './LoginBgLayer'

/** A form of the way into the app: it scrolls in the part of the screen that the keyboard leaves. */
export function FormPage({ hasBack = true, children }: { hasBack?: boolean; children: ReactNode }) {
  const navigation = useNavigation()
  const { bottom } = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  // Runs after the render that pads the page for the new height, so the field is revealed in the
  // smaller area. A height of 0 leaves nothing to reveal.
  useEffect(() => {
    if (keyboardHeight) keyboard.revealField()
  }, [keyboardHeight])
  // After a change of account nothing stands below.
  const leave = () => (navigation.canGoBack() ? navigation.goBack() : resetRoot({ index: 0, routes: [{ name: 'Main' }] }))
  return (
    <View style={[styles.page, { paddingBottom: keyboardHeight + bottom }]}>
      <LoginBgLayer />
      {hasBack ? <CustomHeader onBack={leave} /> : <View style={{ height: StatusBarHeight }} />}
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[styles.content, { gap: keyboardHeight ? 12 : 20 }]}>
        {children}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  content: { flexGrow: 1, paddingTop: 8, paddingHorizontal: 28, paddingBottom: 20 },
})
