/*
 * Plays an article's `video` element in a black box of 16 to 9. The address is searched in the
 * parsed element, and then one of two players is chosen: the system's on iOS 13 and later, the
 * app's own elsewhere. Both pause when the screen loses the front, and neither resumes by itself.
 * The app's own player opens fullscreen as a popup, and the position is carried there and back.
 */
import { type CustomBlockRenderer, type Element, isDomElement } from '@native-html/render'
import { useEventListener } from 'expo'
import { useVideoPlayer, VideoView } from 'expo-video'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { FILL, IS_IOS } from '@/components/basics/theme'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { VideoPlayer, type VideoPlayerHandle } from '@/components/media/VideoPlayer'
import { fullscreenVideo, hideFullscreenVideo, type VideoProps } from '@/core/popup'
import { device } from '@/platform/device/device'
import { orientationHelper } from '@/platform/vendors/nativeCustom'

/** The element's own address, else that of the first `source` within it. */
function findSource({ name, attribs, children }: Element): string | undefined {
  if (attribs.src && (name === 'video' || name === 'source')) return attribs.src
  // Searches depth first, so the earliest address in the document wins. The check of the tag's
  // name above passes over the `src` of an `img` in the fallback content.
  return children.filter(isDomElement).map(findSource).find(Boolean)
}

/** A `video` element of an article. */
export const VideoRenderer: CustomBlockRenderer = ({ tnode }) => {
  const source = tnode.domNode && findSource(tnode.domNode)
  // `parseInt` stops at the first dot: `15.4.1` gives 15. The choice is the same on every render,
  // so the player isn't mounted anew.
  const Player = IS_IOS && parseInt(device.systemVersion) >= 13 ? SystemPlayer : OwnPlayer
  return <View style={styles.box}>{source ? <Player source={source} poster={tnode.attributes.poster} /> : null}</View>
}

function OwnPlayer({ source, poster }: VideoProps) {
  const player = useRef<VideoPlayerHandle>(null)
  const position = useRef(0)
  const [isUpright, setUpright] = useState(false)
  const [paused, setPaused] = useState(true)
  const isInFront = useIsInFront()
  // Set during render, so the pause takes effect before the next drawing; `!paused` ends the
  // repetition.
  if (!isInFront && !paused) setPaused(true)

  const enterFullscreen = () => {
    // The player in the article pauses first, so that it doesn't play on behind the popup.
    setPaused(true)
    fullscreenVideo({
      videoProps: { source, poster, paused: true },
      seekVal: position.current,
      // The position reached in fullscreen goes back to the article's player before the popup is
      // hidden.
      onExitFullscreen: (reached) => {
        player.current?.seek(reached)
        hideFullscreenVideo()
      },
      onGone: orientationHelper.lockToPortrait,
    })
    // A video of 1920 by 1080 turns the phone, one of 1080 by 1920 doesn't. Until `onLoad` has
    // told the size, a video counts as wide.
    if (!isUpright) orientationHelper.lockToLandscapeLeft()
  }
  return (
    <VideoPlayer
      ref={player}
      source={source}
      poster={poster}
      paused={paused}
      onPausedChange={setPaused}
      onLoad={({ width, height }) => setUpright(height > width)}
      onProgress={(reached) => (position.current = reached)}
      onFullscreenPress={enterFullscreen}
      style={FILL}
    />
  )
}

function SystemPlayer({ source, poster }: VideoProps) {
  const player = useVideoPlayer(source)
  const [hasStarted, setHasStarted] = useState(false)
  // Goes one way only: a later pause doesn't bring the poster back over the picture.
  useEventListener(player, 'playingChange', ({ isPlaying }) => isPlaying && setHasStarted(true))
  const isInFront = useIsInFront()
  useEffect(() => {
    if (!isInFront) player.pause()
  }, [isInFront, player])
  // The poster takes no touches, so a tap on it reaches the system's controls below.
  return (
    <>
      {/* The player's types for browsers ask for more than those for phones. */}
      <VideoView {...({ player } as object)} nativeControls contentFit="contain" style={FILL} />
      {poster && !hasStarted ? (
        <View pointerEvents="none" style={styles.poster}>
          <Picture source={{ uri: poster }} fit="contain" style={FILL} />
        </View>
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: 16 / 9, marginVertical: 8, backgroundColor: '#000' },
  /** The system's play button lies under the poster, and has to show through. */
  poster: { ...FILL, opacity: 0.6 },
})
