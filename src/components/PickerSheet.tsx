/*
 * Shows a picker's content in a panel that slides up over a dark mask. A press on the mask or the
 * back button calls `hide`; the owner then turns `showing` false, both animations play their
 * leaving run, and the end of the mask's run calls `destroy`.
 */
import { type ReactNode, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'

import type { PopupControl } from '@/core/popup'
import { keyboard } from '@/platform/keyboard'

import { Animation, type AnimationPreset, CONSTANTS } from './Animation'
import { FILL } from './theme'
import { TrackedPressable } from './Tracked'
import { useBackButton } from './useBackButton'

/**
 * The mask stays dark for the first half of the panel's 300 ms slide, then fades in 100, so
 * `destroy` comes after 250 ms.
 */
const maskLeave = { ...CONSTANTS.FADE_OUT, delay: 150 }
const quick = { ...CONSTANTS.SLIDE_IN_UP_ALL, duration: 200 }

type Props = PopupControl & { title: string; enter?: AnimationPreset; children: ReactNode }

/** The panel at the bottom edge in which a picker shows as a popup. */
export function PickerSheet({ title, enter = quick, showing, hide, destroy, children }: Props) {
  // A picker that is already leaving does not claim the press, which is then left to others.
  useBackButton(() => {
    if (showing) hide()
    return showing
  })
  // An open keyboard would cover the wheels.
  useEffect(() => keyboard.dismiss(), [])
  // The end of the entering run arrives here too, so `destroy` must depend on `showing`.
  return (
    <Animation
      showing={showing}
      enter={CONSTANTS.FADE_IN}
      leave={maskLeave}
      onAnimationEnd={() => !showing && destroy()}
      style={styles.area}
    >
      <TrackedPressable accessibilityRole="none" focusable={false} onPress={hide} style={styles.mask} />
      <Animation showing={showing} enter={enter} leave={CONSTANTS.SLIDE_OUT_DOWN_ALL} style={styles.panel}>
        <View accessibilityViewIsModal role="dialog" aria-label={title}>
          {children}
        </View>
      </Animation>
      {/* A second press on a leaving picker neither chooses again nor reaches the screen below. */}
      {!showing && <View style={FILL} />}
    </Animation>
  )
}

const styles = StyleSheet.create({
  area: { ...FILL, justifyContent: 'flex-end' },
  mask: { ...FILL, backgroundColor: 'rgba(0,0,0,0.5)' },
  panel: {
    paddingBottom: initialWindowMetrics?.insets.bottom,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '#fff',
    overflow: 'hidden',
  },
})
