import { useEffect } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'

import type { PopupControl, PopupOptions } from '@/core/popup'

import { FILL } from '../basics/theme'
import { useBackButton } from '../hooks/useBackButton'
import { useLock } from '../hooks/useLock'

/** Covers slow work of a whole page and takes all input; the back button still works, unless it is held. */
export function PageLoadingView({ holdsBack = false, keepsKeyboard, showing, destroy }: PopupOptions['PageLoadingView'] & PopupControl) {
  useBackButton(() => holdsBack)
  useLock(showing && !keepsKeyboard)
  useEffect(() => {
    if (!showing) destroy()
  }, [showing, destroy])
  return <LoadingCover />
}

/** The same over the view that it stands in, while the rest of the screen can still be used. */
export const LoadingCover = () => (
  <View style={styles.mask}>
    <View style={styles.box}>
      <ActivityIndicator size="large" color="#fff" />
    </View>
  </View>
)

const styles = StyleSheet.create({
  mask: { ...FILL, alignItems: 'center', justifyContent: 'center' },
  box: { width: 120, height: 120, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: '#333333' },
})
