/*
 * Slides a panel up from the bottom edge over a mask and holds whatever choices the caller passes
 * as children. A press on the mask or the back button calls `hide`, which turns `showing` off and
 * starts both leaving animations. The outer animation, which carries the mask, reports the end,
 * and only then is `destroy` called.
 */
import { type ReactNode, useEffect } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { PopupControl } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { keyboard } from '@/platform/device/keyboard'
import { asDialog } from '@/platform/views/asDialog'

import { Animation, CONSTANTS } from '../basics/Animation'
import { FILL, MASK_COLOR } from '../basics/theme'
import { TrackedPressable } from '../basics/Tracked'
import { useBackButton } from '../hooks/useBackButton'

/**
 * The mask waits 150 ms before it fades, so the panel is already sliding away by then.
 */
const maskLeave = { ...CONSTANTS.FADE_OUT, delay: 150 }
/**
 * The panel starts 100 ms after the mask; the quick variant below adds no such delay and takes 200
 * ms.
 */
const panelEnter = { ...CONSTANTS.SLIDE_IN_UP_ALL, delay: 100 }
const quickEnter = { ...CONSTANTS.SLIDE_IN_UP_ALL, duration: 200 }

type Props = PopupControl & {
  /**
   * Read out as the dialog's label but never drawn, so a visible heading has to be among the
   * children.
   */
  title?: Translated
  /** The panel comes together with the mask. */
  isQuick?: boolean
  /**
   * Removes only the dark colour: the area beside the panel still takes presses and closes the
   * sheet.
   */
  hideMask?: boolean
  /** Of the panel. */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** The panel at the bottom edge in which a popup offers its choices. */
export function PopupSheet({ title, isQuick = false, hideMask = false, style, showing, hide, destroy, children }: Props) {
  const { bottom } = useSafeAreaInsets()
  // True consumes the press while the sheet is open; a sheet that is already leaving passes it on.
  useBackButton(() => {
    if (showing) hide()
    return showing
  })
  // An open keyboard would cover the panel.
  useEffect(() => keyboard.dismiss(), [])
  return (
    <Animation
      showing={showing}
      enter={CONSTANTS.FADE_IN}
      leave={maskLeave}
      onAnimationEnd={() => !showing && destroy()}
      style={styles.area}
    >
      <TrackedPressable accessibilityRole="none" focusable={false} onPress={hide} style={[FILL, !hideMask && styles.dim]} />
      <Animation
        showing={showing}
        enter={isQuick ? quickEnter : panelEnter}
        leave={CONSTANTS.SLIDE_OUT_DOWN_ALL}
        style={[styles.panel, { paddingBottom: bottom }, style]}
      >
        <View {...asDialog} aria-label={title} style={styles.content}>
          {children}
        </View>
      </Animation>
      {/* A second press on a leaving panel neither chooses again nor reaches the screen below. */}
      {!showing && <View style={FILL} />}
    </Animation>
  )
}

/**
 * The area pushes the panel to the bottom edge, and `overflow` clips the children to its rounded
 * top corners.
 */
const styles = StyleSheet.create({
  area: { ...FILL, justifyContent: 'flex-end' },
  dim: { backgroundColor: MASK_COLOR },
  panel: { borderTopLeftRadius: 12, borderTopRightRadius: 12, backgroundColor: '#fff', overflow: 'hidden' },
  content: { flexShrink: 1 },
})
