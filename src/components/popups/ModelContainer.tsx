import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { type AnimationPreset, CONSTANTS } from '../basics/Animation'
import { OverlayLayer } from './host/OverlayLayer'

const animations = {
  fadeIn: { ...CONSTANTS.FADE_IN, duration: 300 },
  fadeOut: { ...CONSTANTS.FADE_OUT, duration: 300 },
  zoomIn: { ...CONSTANTS.ZOOM_IN, duration: 300 },
  zoomOut: { ...CONSTANTS.ZOOM_OUT, duration: 300 },
  fadeInUp: CONSTANTS.SLIDE_IN_UP_ALL,
  fadeOutDown: CONSTANTS.SLIDE_OUT_DOWN_ALL,
} satisfies Record<string, AnimationPreset>

type AnimationName = keyof typeof animations
type AnimationViewProps = { enter?: AnimationName | AnimationPreset; leave?: AnimationName | AnimationPreset }

type Props = {
  visible: boolean
  /** Lets a press beside the content, and the back button, call `onClose`; else both do nothing. */
  maskClosable?: boolean
  onClose?: () => void
  /** What the back button does instead. */
  onBack?: () => void
  /** Where the layer begins in the window; the screen stays pressable above it. */
  top?: number
  /** Of the layer: where the content stands, such as `justifyContent: 'flex-end'`. */
  maskStyle?: StyleProp<ViewStyle>
  /** Of the frame around the content. */
  wrapStyle?: StyleProp<ViewStyle>
  maskAnimationViewProps?: AnimationViewProps
  wrapAnimationViewProps?: AnimationViewProps
  children?: ReactNode
}

/** Any content over a dimmed screen, such as a dialog or a picker of the screen's own. */
export function ModelContainer({
  visible,
  maskClosable = false,
  onClose,
  onBack = () => maskClosable && onClose?.(),
  top,
  maskStyle,
  wrapStyle,
  maskAnimationViewProps: { enter: maskEnter = 'fadeIn', leave: maskLeave = 'fadeOut' } = {},
  wrapAnimationViewProps: { enter: wrapEnter = 'zoomIn', leave: wrapLeave = 'zoomOut' } = {},
  children,
}: Props) {
  return (
    <OverlayLayer
      show={visible}
      top={top}
      onBack={onBack}
      onPressBeside={maskClosable ? onClose : undefined}
      layerMotion={{ enter: presetOf(maskEnter), leave: presetOf(maskLeave) }}
      layerStyle={[styles.layer, maskStyle]}
      panelMotion={{ enter: presetOf(wrapEnter), leave: presetOf(wrapLeave) }}
      panelStyle={wrapStyle}
    >
      {children}
    </OverlayLayer>
  )
}

const presetOf = (animation: AnimationName | AnimationPreset) => (typeof animation === 'string' ? animations[animation] : animation)

const styles = StyleSheet.create({
  layer: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.45)' },
})
