/*
 * Shows a video as a popup that fades and zooms in, begins at a given second and hands back the
 * position reached when it is left. The back button starts the leaving animation and reports the
 * position; the popup is destroyed once that animation has ended.
 */
import { useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import type { PopupControl, PopupOptions } from '@/core/popup'

import { Animation, CONSTANTS } from '../basics/Animation'
import { FILL } from '../basics/theme'
import { useBackButton } from '../hooks/useBackButton'
import { VideoPlayer, type VideoPlayerHandle } from './VideoPlayer'

/** A video over the whole screen. */
export function FullscreenVideo({
  videoProps,
  seekVal = 0,
  onExitFullscreen,
  showing,
  hide,
  destroy,
}: PopupOptions['FullscreenVideo'] & PopupControl) {
  const player = useRef<VideoPlayerHandle>(null)
  // A ref, since progress arrives several times a second and draws nothing here. It starts at
  // `seekVal`, so leaving before the video has loaded reports the beginning asked for, not 0.
  const position = useRef(seekVal)
  // `videoProps.paused` is just the first value; from then on the player's requests decide.
  const [paused, setPaused] = useState(videoProps.paused)
  const leave = () => onExitFullscreen(position.current)
  useBackButton(() => {
    if (showing) {
      hide()
      leave()
    }
    return showing
  })
  return (
    <Animation showing={showing} enter={CONSTANTS.FADE_IN} leave={CONSTANTS.FADE_OUT} style={styles.screen}>
      <Animation
        showing={showing}
        enter={CONSTANTS.ZOOM_IN}
        leave={CONSTANTS.ZOOM_OUT}
        onAnimationEnd={() => !showing && destroy()}
        style={styles.player}
      >
        <VideoPlayer
          {...videoProps}
          ref={player}
          isFullscreen
          paused={paused}
          onPausedChange={setPaused}
          onLoad={() => seekVal && player.current?.seek(seekVal)}
          onProgress={(next) => {
            position.current = next
          }}
          onFullscreenPress={leave}
          style={styles.player}
        />
      </Animation>
    </Animation>
  )
}

const styles = StyleSheet.create({
  screen: { ...FILL, paddingVertical: 20, backgroundColor: '#000' },
  player: { flex: 1 },
})
