/*
 * Draws a question over a mask and closes it once, whichever way it is answered. The mask, the
 * back button, the dialog's buttons and a `showing` that turns false all lead to `close`, which
 * tells the owner through `onHide` and then removes the dialog with `destroy`. There is an
 * entering motion but no leaving one. The keyboard is dismissed when the dialog is taken off the
 * screen, not when `close` is called.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import type { PopupControl, PopupOptions } from '@/core/popup'
import { keyboard } from '@/platform/device/keyboard'
import { asDialog } from '@/platform/views/asDialog'

import { Animation, CONSTANTS } from '../basics/Animation'
import { Text } from '../basics/Text'
import { DIALOG_BUTTON_COLOR, FILL, MASK_COLOR, SECONDARY_COLOR, TITLE_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useBackButton } from '../hooks/useBackButton'
import { DialogButtons } from './DialogButtons'

/** The app's question dialog; it goes at once when it is answered. */
export function Confirm({
  title,
  titleStyle,
  message,
  style,
  buttons = [],
  maskClosable = true,
  backCancelable = true,
  onHide,
  showing,
  destroy,
}: PopupOptions['Confirm'] & PopupControl) {
  // The answer of a slow action may come when the dialog has long been closed another way.
  const isClosed = useRef(false)
  const close = () => {
    if (isClosed.current) return
    // Set before `onHide` runs, so that an `onHide` which leads back here finds the dialog closed
    // and can't start a second round.
    isClosed.current = true
    onHide?.()
    destroy()
  }
  // Not later: what an answer opens may have a field of its own.
  useLayoutEffect(() => () => keyboard.dismiss(), [])
  // An effect event sees the latest `onHide` and `destroy`, so the effect below can depend on
  // `showing` alone.
  const leave = useEffectEvent(close)
  useEffect(() => {
    if (!showing) leave()
  }, [showing])
  // Returns true even if the dialog may not be cancelled: the press is used up here and doesn't
  // reach the screen beneath.
  useBackButton(() => {
    if (backCancelable) close()
    return true
  })

  // The mask comes before the box, so the box lies over it and a press on the box doesn't count as
  // one on the mask.
  return (
    <Animation enter={CONSTANTS.FADE_IN} style={styles.area}>
      <TrackedTouchable
        accessibilityRole="none"
        focusable={false}
        activeOpacity={1}
        onPress={() => maskClosable && close()}
        style={styles.mask}
      />
      <View {...asDialog} aria-label={title} style={[styles.box, style]}>
        <Text numberOfLines={1} style={[styles.title, titleStyle]}>
          {title}
        </Text>
        {buttons.length > 0 ? (
          <DialogButtons buttons={buttons} color={DIALOG_BUTTON_COLOR} close={close}>
            <DialogMessage message={message} />
          </DialogButtons>
        ) : (
          <View style={styles.end}>
            <DialogMessage message={message} />
          </View>
        )}
      </View>
    </Animation>
  )
}

/**
 * A string gets the dialog's own text style; an element is drawn as it is and brings its own
 * margins.
 */
export const DialogMessage = ({ message }: Pick<PopupOptions['Confirm'], 'message'>) =>
  typeof message === 'string' ? <Text style={styles.message}>{message}</Text> : message

const styles = StyleSheet.create({
  area: { ...FILL, alignItems: 'center', justifyContent: 'center' },
  mask: { ...FILL, backgroundColor: MASK_COLOR },
  box: { width: WIDTH - 48, borderRadius: 16, backgroundColor: '#fff', overflow: 'hidden' },
  title: { marginTop: 20, marginHorizontal: 18, color: TITLE_COLOR, fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  message: { marginTop: 20, marginHorizontal: 18, color: SECONDARY_COLOR, fontSize: 15, lineHeight: 20, textAlign: 'center' },
  end: { paddingBottom: 20 },
})
