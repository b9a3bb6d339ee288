/*
 * Floats a message, with a tick for a success, over a screen that keeps receiving touches. Its
 * position is worked out from the window, the covered height and its own measured height, so it
 * moves when one of these changes. The timer starts the leaving, and the end of that animation
 * calls `onClose` and then `destroy`.
 */
import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import type { PopupControl, PopupOptions } from '@/core/popup'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { Animation, CONSTANTS } from '../basics/Animation'
import { Text } from '../basics/Text'
import { useCoveredHeight } from '../hooks/useCoveredHeight'
import { usePopupTimer } from './host/usePopupTimer'

/** A light message near the middle, clear of the keyboard; the screen below stays usable. */
export function ToastGhost({ type, title, duration = 3, onClose, showing, hide, destroy }: PopupOptions['ToastGhost'] & PopupControl) {
  usePopupTimer(duration, hide)
  // A first guess, replaced by the real height as soon as the row has been laid out.
  const [height, setHeight] = useState(60)
  const keyboardHeight = useCoveredHeight()
  const windowHeight = useWindowHeight()
  // Takes the higher of two places. In a window of 800 with a height of 60 and no keyboard, 340
  // wins over 690; a keyboard of 400 gives 800 - 400 - 50 - 60 = 290, which leaves a gap of 50
  // above it.
  const top = Math.min(windowHeight / 2 - 60, windowHeight - keyboardHeight - 50 - height)
  // Also called when the entrance ends, where `showing` is still true and nothing may be closed.
  const onAnimationEnd = () => {
    if (showing) return
    onClose?.()
    destroy()
  }
  return (
    <View pointerEvents="none" onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)} style={[styles.row, { top }]}>
      <Animation
        showing={showing}
        enter={CONSTANTS.ZOOM_IN}
        leave={CONSTANTS.ZOOM_OUT}
        onAnimationEnd={onAnimationEnd}
        style={[styles.box, type === 'success' && styles.successBox]}
      >
        {type === 'success' && <Image source={require('@/assets/pictures/success_white.png')} style={styles.tick} />}
        <Text accessibilityRole="alert" style={styles.text}>
          {title}
        </Text>
      </Animation>
    </View>
  )
}

/**
 * `successBox` is applied after `box` and so replaces its radius and vertical padding.
 */
const styles = StyleSheet.create({
  row: { position: 'absolute', left: 20, right: 20, alignItems: 'center', zIndex: 100 },
  box: { alignItems: 'center', paddingVertical: 12, paddingHorizontal: 20, borderRadius: 4, backgroundColor: 'rgba(0,0,0,0.6)' },
  successBox: { borderRadius: 8, paddingVertical: 20 },
  tick: { width: 50, height: 50, marginBottom: 15 },
  text: { color: '#fff', fontSize: 15, fontWeight: '500', lineHeight: 16, textAlign: 'center' },
})
