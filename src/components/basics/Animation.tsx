import type { AnimationPreset, Keyframe, KeyframeViewProps } from '@/platform/contracts'

import { KeyframeView } from './KeyframeView'

export type { AnimationPreset }

const zoomFrom = (from: Keyframe): AnimationPreset => ({
  animation: { 0: { opacity: 0, scale: 0.75, ...from }, 1: { opacity: 1, scale: 1, translateY: 0 } },
  duration: 300,
})

export const CONSTANTS = {
  FADE_IN: { animation: { 0: { opacity: 0 }, 1: { opacity: 1 } }, duration: 200 },
  FADE_OUT: { animation: { 0: { opacity: 1 }, 1: { opacity: 0 } }, duration: 100 },
  SLIDE_IN_UP_ALL: { animation: { 0: { opacity: 0, translateY: 100 }, 1: { opacity: 1, translateY: 0 } }, duration: 300 },
  SLIDE_OUT_DOWN_ALL: { animation: { 0: { opacity: 1, translateY: 0 }, 1: { opacity: 0, translateY: 100 } }, duration: 300 },
  ZOOM_IN: { animation: { 0: { opacity: 0, scale: 0.95 }, 1: { opacity: 1, scale: 1 } }, duration: 200 },
  ZOOM_OUT: { animation: { 0: { opacity: 1, scale: 1 }, 1: { opacity: 0, scale: 1.05 } }, duration: 200 },
  /** For a box of the height h that enters from below, and from above. */
  ZOOM_IN_UP_RIGHT: (h: number) => zoomFrom({ translateY: h / 6 }),
  ZOOM_IN_DOWN_RIGHT: (h: number) => zoomFrom({ translateY: -h / 6 }),
  BOUNCE_IN: {
    animation: {
      0: { opacity: 0, scale: 0.3 },
      0.2: { scale: 1.1 },
      0.4: { scale: 0.9 },
      0.6: { opacity: 1, scale: 1.03 },
      0.8: { scale: 0.97 },
      1: { opacity: 1, scale: 1 },
    },
    duration: 600,
  },
} satisfies Record<string, AnimationPreset | ((h: number) => AnimationPreset)>

type AnimationProps = Omit<KeyframeViewProps, 'preset' | 'run' | 'loop' | 'onEnd'> & {
  showing?: boolean
  enter?: AnimationPreset
  leave?: AnimationPreset
  /** Called at the end of every run, the entering one included. */
  onAnimationEnd?: () => void
}

/** A container that plays `enter` when it first shows and `leave` when `showing` turns false. */
export function Animation({
  showing = true,
  enter = CONSTANTS.FADE_IN,
  leave = CONSTANTS.FADE_OUT,
  onAnimationEnd,
  ...rest
}: AnimationProps) {
  return <KeyframeView {...rest} preset={showing ? enter : leave} run={showing} onEnd={onAnimationEnd} />
}
