/*
 * Draws a dialog box that zooms in over a fading mask, with a one-line title above the buttons and
 * the message handed to them as their content. Its life is driven by `showing`: a button or the
 * back button calls `hide`, both animations then leave, and the end of the outer one leads to
 * `destroy`. A press on the mask does nothing, as no handler is attached to it.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import type { PopupControl, PopupOptions } from '@/core/popup'
import { keyboard } from '@/platform/device/keyboard'
import { asDialog } from '@/platform/views/asDialog'

import { Animation, CONSTANTS } from '../basics/Animation'
import { Text } from '../basics/Text'
import { FILL, MASK_COLOR, TITLE_COLOR, WIDTH } from '../basics/theme'
import { useBackButton } from '../hooks/useBackButton'
import { DialogMessage } from './Confirm'
import { DialogButtons } from './DialogButtons'

/** A plainer dialog that only its buttons, the back button and `hideModal` close. */
export function Modal({
  title,
  titleStyle,
  titleWrapperStyle,
  message,
  style,
  buttons = [],
  showing,
  hide,
  destroy,
}: PopupOptions['Modal'] & PopupControl) {
  // While the dialog is open the press is consumed and starts the closing; once it is leaving,
  // false lets the press go on to whatever listens next.
  useBackButton(() => {
    if (showing) hide()
    return showing
  })
  // The keyboard goes as soon as the closing begins, not when the dialog is finally removed.
  useEffect(() => {
    if (!showing) keyboard.dismiss()
  }, [showing])
  // An animation that ends while the dialog is showing must not remove it, hence the check;
  // `destroy` then runs 10 ms later, outside the animation's own callback.
  const onAnimationEnd = () => {
    if (!showing) setTimeout(destroy, 10)
  }
  return (
    <Animation showing={showing} enter={CONSTANTS.FADE_IN} leave={CONSTANTS.FADE_OUT} onAnimationEnd={onAnimationEnd} style={styles.area}>
      <Animation showing={showing} enter={CONSTANTS.ZOOM_IN} leave={CONSTANTS.ZOOM_OUT} style={[styles.box, style]}>
        <View {...asDialog} aria-label={title}>
          <View style={[styles.titleArea, titleWrapperStyle]}>
            <Text numberOfLines={1} style={[styles.title, titleStyle]}>
              {title}
            </Text>
          </View>
          <DialogButtons buttons={buttons} backgroundColor="#F5F5F5" close={hide}>
            <DialogMessage message={message} />
          </DialogButtons>
        </View>
      </Animation>
    </Animation>
  )
}

const styles = StyleSheet.create({
  area: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: MASK_COLOR },
  box: { width: WIDTH - 30, backgroundColor: '#fff' },
  titleArea: { height: 59, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 18 },
  title: { color: TITLE_COLOR, fontSize: 17, fontWeight: 'bold' },
})
