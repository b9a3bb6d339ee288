/*
 * Shows a short text that fades in, waits for its timer and fades out, without taking any touches.
 * The timer calls `hide`, `showing` turns false, and the end of the fade reports to `onClose`
 * before the popup is destroyed.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { PopupControl, PopupOptions } from '@/core/popup'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { Animation, CONSTANTS } from '../basics/Animation'
import { Text } from '../basics/Text'
import { useCoveredHeight } from '../hooks/useCoveredHeight'
import { usePopupTimer } from './host/usePopupTimer'

/** One line of text low on the screen, or at mid-height; the screen below stays usable. */
export function Tip({ title, duration = 3, isTop = false, onClose, showing, hide, destroy }: PopupOptions['Tip'] & PopupControl) {
  usePopupTimer(duration, hide)
  const quarter = useWindowHeight() / 4
  // The text stands a quarter of the window up, or higher if something covers that place. In a
  // window of 800 with an inset of 34 that is 200, but with 300 covered it is 300 + 34 + 20 = 354.
  const bottom = Math.max(quarter, useCoveredHeight() + useSafeAreaInsets().bottom + 20)
  // The end of the fade-in must not close anything, so the callback acts only once `showing` is
  // false.
  const onAnimationEnd = () => {
    if (showing) return
    onClose?.()
    destroy()
  }
  // With `isTop` the row spans the middle half, 200 to 600 in a window of 800, and centres the
  // text there.
  return (
    <View pointerEvents="none" style={[styles.row, isTop ? [styles.middle, { top: quarter, bottom: quarter }] : { bottom }]}>
      <Animation showing={showing} enter={CONSTANTS.FADE_IN} leave={CONSTANTS.FADE_OUT} onAnimationEnd={onAnimationEnd}>
        {title ? (
          <View style={styles.box}>
            <Text accessibilityRole="alert" style={styles.text}>
              {title}
            </Text>
          </View>
        ) : null}
      </Animation>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 20, right: 20, alignItems: 'center', zIndex: 100, elevation: 100 },
  middle: { justifyContent: 'center' },
  box: { borderRadius: 4, paddingVertical: 10, paddingHorizontal: 16, backgroundColor: 'rgba(0,0,0,0.75)' },
  text: { color: '#fff', fontSize: 16, lineHeight: 20, textAlign: 'center' },
})
