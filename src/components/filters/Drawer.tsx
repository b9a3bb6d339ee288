/*
 * Shows a panel at the right edge over a layer that can dim the screen, with scrolling content
 * above a footer of two buttons. `Drawer` keeps no open state: each way out calls back to the
 * owner, who then changes `show`. The back button, a press beside the panel, a lost focus and the
 * footer can each lead to a different callback, so an owner has to choose which ones to pass.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native'
import { type ReactNode, useEffect, useEffectEvent } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { AccentGradient } from '../basics/AccentGradient'
import { CONSTANTS } from '../basics/Animation'
import { Text } from '../basics/Text'
import { MASK_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'
import { OverlayLayer } from '../popups/host/OverlayLayer'

type FooterProps = {
  okText?: Translated
  onCancelText?: Translated
  /** Stands in the place of the cancel button. */
  CancelButton?: ReactNode
  /**
   * Its result is handed to `run` of `useAction`, so return the promise of work that takes time.
   */
  onOk?: () => unknown
  /** Also what the back button does. */
  onCancel?: () => void
  /** What the cancel button does where that is not what the back button does. */
  onCancelPress?: () => void
}

type Props = FooterProps & {
  show: boolean
  hideMask?: boolean
  /** The content fills the drawer, without the scroll area and the footer. */
  custom?: boolean
  /** Called by a press beside the drawer (else `onCancel` is) and, with `navigation`, when the screen loses the focus. */
  onHide?: () => void
  /**
   * Needed only to hear of a lost focus; without it the drawer stays as `show` says.
   */
  navigation?: Pick<NavigationProp<ParamListBase>, 'addListener'>
  children?: ReactNode
}

/**
 * Worked out once, when the module loads. The panel's style and both of its motions use it, so
 * that it starts and ends exactly outside the edge.
 */
const DRAWER_WIDTH = WIDTH * 0.768
/**
 * The delay equals the 200 ms that the panel takes to leave, so the layer fades only after the
 * panel has slid out. Change the two together.
 */
const layerMotion = { enter: CONSTANTS.FADE_IN, leave: { ...CONSTANTS.FADE_OUT, delay: 200 } }
const panelMotion = {
  enter: { animation: { 0: { translateX: DRAWER_WIDTH }, 1: { translateX: 0 } }, duration: 380 },
  leave: { animation: { 0: { translateX: 0 }, 1: { translateX: DRAWER_WIDTH } }, duration: 200 },
}

/** A panel that slides in from the right edge. Its owner closes it, whatever the user pressed. */
export function Drawer({ show, hideMask = false, custom = false, onHide, navigation, children, ...footer }: Props) {
  // Read here for the back button, yet left in `footer`, because the cancel button falls back to
  // it as well.
  const { onCancel } = footer
  const { top, bottom } = useSafeAreaInsets()
  // Calls the `onHide` of the latest render, so a new function from the owner doesn't renew the
  // subscription.
  const lostFocus = useEffectEvent(() => onHide?.())
  // `addListener` returns the function that unsubscribes, which serves as the clean-up: a closed
  // drawer doesn't listen.
  useEffect(() => (show ? navigation?.addListener('blur', () => lostFocus()) : undefined), [show, navigation])

  // In `RecipeFilterDrawer`, for example, `onCancel` resets and `onHide` cancels: the back button
  // resets there, while a press beside the panel leaves without a reset.
  return (
    <OverlayLayer
      show={show}
      onBack={() => onCancel?.()}
      onPressBeside={() => (onHide ?? onCancel)?.()}
      layerMotion={layerMotion}
      layerStyle={[styles.layer, !hideMask && styles.dim]}
      panelMotion={panelMotion}
      panelStyle={[styles.panel, { paddingTop: top, paddingBottom: bottom }]}
    >
      {custom ? (
        children
      ) : (
        <>
          <ScrollView style={styles.content}>{children}</ScrollView>
          <Footer {...footer} />
        </>
      )}
    </OverlayLayer>
  )
}

/**
 * `onCancelPress` has to come after `onCancel`, whose value is its default. A `CancelButton` of
 * null or undefined leaves the standard button in place.
 */
function Footer({
  okText = translate('确定'),
  onCancelText = translate('取消'),
  CancelButton,
  onOk,
  onCancel,
  onCancelPress = onCancel,
}: FooterProps) {
  const { run } = useAction()
  return (
    <View style={styles.footer}>
      {CancelButton ?? (
        <TrackedTouchable onPress={() => onCancelPress?.()} style={[styles.button, styles.cancel]}>
          <Text numberOfLines={1} style={styles.cancelText}>
            {onCancelText}
          </Text>
        </TrackedTouchable>
      )}
      <TrackedTouchable onPress={() => run(() => onOk?.())} style={styles.button}>
        <AccentGradient style={styles.ok}>
          <Text numberOfLines={1} style={styles.okText}>
            {okText}
          </Text>
        </AccentGradient>
      </TrackedTouchable>
    </View>
  )
}

const styles = StyleSheet.create({
  layer: { alignItems: 'flex-end' },
  dim: { backgroundColor: MASK_COLOR },
  panel: { flex: 1, width: DRAWER_WIDTH, backgroundColor: '#fff' },
  content: { flex: 1 },
  footer: { flexDirection: 'row', gap: 6, margin: 12 },
  button: { flex: 1, height: 48 },
  cancel: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#EEEEEE',
    borderRadius: 6,
    backgroundColor: '#fff',
  },
  cancelText: { color: '#222222', fontSize: 16 },
  ok: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
  okText: { color: '#fff', fontSize: 16 },
})
