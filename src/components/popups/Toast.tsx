/*
 * Shows a mark and a text in a box over a mask that fills the screen, either for running work or
 * for a result. It ends through its timer or a `hide` from elsewhere; the box then zooms out, and
 * the end of that animation calls `onClose` and `destroy` in this order. Back presses go through
 * `onBack`, whose answer decides whether they stop here.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { PopupControl, PopupOptions } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { pressBackButton } from '@/platform/device/backButton'

import { Animation, CONSTANTS } from '../basics/Animation'
import { Icon } from '../basics/Icon'
import { LoadingDots } from '../basics/LoadingDots'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, FILL, SECONDARY_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useBackButton } from '../hooks/useBackButton'
import { useLock } from '../hooks/useLock'
import { usePopupTimer } from './host/usePopupTimer'

/**
 * Keyed by the toast's `type`, so a new type needs its mark here.
 */
const marks = {
  loading: <LoadingDots />,
  success: <Icon name="check" size={20} color={ACCENT_COLOR} />,
  failed: <Icon name="exclamation-circle" size={20} color={ACCENT_COLOR} />,
}

/** A busy sign or a result in the middle of the screen, which takes every press meanwhile. */
export function Toast(props: PopupOptions['Toast'] & PopupControl) {
  // A toast without a type is a loading one, and a duration of 0 sets no time limit.
  const { type = 'loading', title, duration = 0, onClose, onBack, keepsKeyboard = false, showing, hide, destroy } = props
  const { top } = useSafeAreaInsets()
  usePopupTimer(duration, hide)
  // Without `onBack` the result is undefined, which is not false, so the press is consumed. Only
  // an `onBack` that returns false, or a toast that is already leaving, lets it through.
  useBackButton(() => showing && onBack?.() !== false)
  // A result toast never takes this lock, and a loading one gives it up as soon as it starts to
  // leave.
  useLock(showing && type === 'loading' && !keepsKeyboard)
  // Ignores the end of the entrance; `onClose` runs once the box has left, not when the hiding
  // begins.
  const onAnimationEnd = () => {
    if (showing) return
    onClose?.()
    destroy()
  }
  return (
    <Animation showing={showing} style={styles.mask}>
      {/* Over the arrow of the screen's header. */}
      {showing && onBack && (
        <TrackedTouchable
          accessibilityRole="none"
          focusable={false}
          track={false}
          onPress={pressBackButton}
          style={[styles.back, { top }]}
        />
      )}
      <Animation showing={showing} enter={CONSTANTS.ZOOM_IN} leave={CONSTANTS.ZOOM_OUT} onAnimationEnd={onAnimationEnd} style={styles.box}>
        <View>{marks[type]}</View>
        <Text accessibilityRole="alert" numberOfLines={5} style={styles.text}>
          {title ?? translate('正在加载')}
        </Text>
      </Animation>
    </Animation>
  )
}

/**
 * `back` has no colour, so it is an unseen area of 60 by 48 below the top inset.
 */
const styles = StyleSheet.create({
  mask: { ...FILL, alignItems: 'center', justifyContent: 'center', padding: 10, backgroundColor: 'rgba(0,0,0,0.1)' },
  back: { position: 'absolute', left: 0, width: 60, height: 48 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 4,
    backgroundColor: '#F5F5F5',
  },
  text: { flexShrink: 1, minWidth: 60, paddingVertical: 12, color: SECONDARY_COLOR, fontSize: 14, textAlign: 'center' },
})
