/*
 * Shows a panel at the bottom of an `OverlayLayer`, with an optional header above the children.
 * Nothing here changes `show`: the cancel button, the back button and a press beside the panel all
 * end in `onCancel`, the right button ends in `onOk`, and the owner answers by passing a new
 * `show`. The header's props travel as one bundle, from which the panel itself needs just the
 * title and `onCancel`.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { CONSTANTS } from '../basics/Animation'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, MASK_COLOR, SECONDARY_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'
import { OverlayLayer } from './host/OverlayLayer'

/**
 * For both ends, leaving the prop out gives the standard button, a function replaces it, and
 * `false` blanks it.
 */
type HeaderProps = {
  title?: Translated
  /** Draws the header's left end; `false` leaves its button without text. */
  headerLeft?: false | (() => ReactNode)
  /** Draws the header's right end; `false` leaves its button without text. */
  headerRight?: false | (() => ReactNode)
  /** In place of "完成". */
  okText?: Translated
  /**
   * Its result is handed on to `run` of `useAction`, so an action that takes time should return
   * its promise.
   */
  onOk?: () => unknown
  /**
   * Also called for the back button and for a press beside the panel, so it is needed even with
   * `hideHeader`.
   */
  onCancel?: () => void
}

type Props = HeaderProps & {
  show: boolean
  /**
   * Takes away the dimming alone; a press beside the panel still cancels.
   */
  hideMask?: boolean
  hideHeader?: boolean
  /** Of the panel, such as its rounded top corners. */
  wrapperStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

/**
 * The two motions are staggered: on the way in the panel starts 100 after the layer, and on the
 * way out the layer waits 200 before it fades, so that the panel is seen sliding down first.
 */
const layerMotion = { enter: CONSTANTS.FADE_IN, leave: { ...CONSTANTS.FADE_OUT, delay: 200 } }
const panelMotion = { enter: { ...CONSTANTS.SLIDE_IN_UP_ALL, delay: 100 }, leave: CONSTANTS.SLIDE_OUT_DOWN_ALL }

/** A panel of the screen's own that slides up from the bottom edge. Its owner closes it, also after `onOk` and `onCancel`. */
export function BottomActionSheet({ show, hideMask = false, hideHeader = false, wrapperStyle, children, ...header }: Props) {
  const { title, onCancel } = header
  const { top, bottom } = useSafeAreaInsets()
  // Gives the layer a function even when there is no `onCancel`, and keeps the layer's arguments
  // from reaching it.
  const cancel = () => onCancel?.()
  return (
    <OverlayLayer
      show={show}
      title={title}
      onBack={cancel}
      onPressBeside={cancel}
      layerMotion={layerMotion}
      layerStyle={[styles.layer, { paddingTop: top }, !hideMask && styles.dim]}
      panelMotion={panelMotion}
      panelStyle={[styles.panel, { paddingBottom: bottom }, wrapperStyle]}
    >
      {!hideHeader && <Header {...header} />}
      {children}
    </OverlayLayer>
  )
}

/**
 * The two ends share the free width equally, which keeps the title in the middle whatever they
 * hold. Without a left button the title may take 70% of the width instead of 50%.
 */
function Header({ title, headerLeft, headerRight, okText, onOk, onCancel }: HeaderProps) {
  const { run } = useAction()
  return (
    <View style={styles.header}>
      <View style={styles.left}>
        {headerLeft ? (
          headerLeft()
        ) : (
          <HeaderButton title={translate('取消')} isHidden={headerLeft === false} color={SECONDARY_COLOR} onPress={() => onCancel?.()} />
        )}
      </View>
      <Text accessibilityRole="header" numberOfLines={2} style={[styles.title, headerLeft === false && styles.wideTitle]}>
        {title}
      </Text>
      <View style={styles.right}>
        {headerRight ? (
          headerRight()
        ) : (
          <HeaderButton
            title={okText ?? translate('完成')}
            isHidden={headerRight === false}
            color={ACCENT_COLOR}
            onPress={() => run(() => onOk?.())}
          />
        )}
      </View>
    </View>
  )
}

type ButtonProps = { title: Translated; isHidden: boolean; color: string; onPress: () => void }

/**
 * A hidden button is still laid out with its least width of 64, so the header keeps its shape, but
 * it has no text, takes no focus and is left out for screen readers.
 */
const HeaderButton = ({ title, isHidden, color, onPress }: ButtonProps) => (
  <TrackedTouchable aria-hidden={isHidden} focusable={!isHidden} onPress={onPress} style={styles.button}>
    <Text numberOfLines={1} style={[styles.buttonText, { color }]}>
      {isHidden ? '' : title}
    </Text>
  </TrackedTouchable>
)

/**
 * `flexShrink` lets a tall panel give way to the layer's top padding, so it stays below the safe
 * area's upper edge.
 */
const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-end' },
  dim: { backgroundColor: MASK_COLOR },
  panel: { width: WIDTH, flexShrink: 1, backgroundColor: '#fff', overflow: 'hidden' },
  header: { flexDirection: 'row', height: 52, alignItems: 'center' },
  left: { flex: 1, alignItems: 'flex-start' },
  right: { flex: 1, alignItems: 'flex-end' },
  title: { maxWidth: '50%', color: '#3C424D', fontSize: 16, fontWeight: 'bold', textAlign: 'center' },
  wideTitle: { maxWidth: '70%' },
  button: { minWidth: 64, height: 52, justifyContent: 'center', paddingHorizontal: 16 },
  buttonText: { fontSize: 15, fontWeight: 'bold' },
})
