import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Animation, type AnimationPreset } from '@/components/basics/Animation'
import { FILL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import type { Translated } from '@/core/translated'
import { onBackButton } from '@/platform/device/backButton'
import { keyboard } from '@/platform/device/keyboard'
import { asDialog } from '@/platform/views/asDialog'

import { SiblingsWrapper } from './SiblingsWrapper'

type Motion = { enter: AnimationPreset; leave: AnimationPreset }

type Props = {
  show: boolean
  /** Read out when the layer opens. */
  title?: Translated
  /** The layer's upper edge in the window; what lies above it stays the screen's. */
  top?: number
  onBack: () => void
  /** Without it a press beside the panel does nothing. */
  onPressBeside?: () => void
  /** The layer goes when its own leaving animation has ended. */
  layerMotion: Motion
  layerStyle: StyleProp<ViewStyle>
  panelMotion: Motion
  panelStyle: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A panel on a layer over all screens: it comes and goes as its owner's flag says and never closes itself. */
export function OverlayLayer(props: Props) {
  const { show } = props
  const [isPresent, setPresent] = useState(show)
  if (show && !isPresent) setPresent(true)
  return isPresent ? <PresentLayer {...props} onGone={() => setPresent(false)} /> : null
}

function PresentLayer({
  show,
  title,
  top = 0,
  onBack,
  onPressBeside,
  onGone,
  layerMotion,
  layerStyle,
  panelMotion,
  panelStyle,
  children,
}: Props & { onGone: () => void }) {
  // Owners often clear the content together with the flag; the panel leaves as it was last seen.
  const [content, setContent] = useState(children)
  if (show && content !== children) setContent(children)

  const isInFront = useIsInFront()
  const back = useEffectEvent(onBack)
  useEffect(() => {
    if (!show || !isInFront) return
    return onBackButton(() => {
      back()
      return true
    })
  }, [show, isInFront])

  // Before the content mounts, whose own field may take the keyboard.
  useLayoutEffect(() => keyboard.dismiss(), [show])
  const keyboardHeight = useCoveredHeight()

  return (
    <SiblingsWrapper>
      <View {...asDialog} aria-label={title} style={isInFront ? [FILL, { top }] : styles.behind}>
        <Animation
          showing={show}
          {...layerMotion}
          onAnimationEnd={() => !show && onGone()}
          style={[FILL, layerStyle, keyboardHeight > 0 && { paddingBottom: keyboardHeight }]}
        >
          {onPressBeside && (
            <TrackedTouchable accessibilityRole="none" focusable={false} activeOpacity={1} onPress={onPressBeside} style={FILL} />
          )}
          <Animation showing={show} {...panelMotion} pointerEvents="box-none" style={panelStyle}>
            {content}
          </Animation>
          {/* A second press on a leaving panel neither acts again nor reaches the screen below. */}
          {!show && <View style={FILL} />}
        </Animation>
      </View>
    </SiblingsWrapper>
  )
}

const styles = StyleSheet.create({
  /** The layer waits, as the user left it, for its screen to come back to the front. */
  behind: { display: 'none' },
})
