/*
 * Plays one video under its own controls, with a poster until the first toggle or seek and a
 * spinner while it loads. The owner decides whether it plays: presses and the end of the video go
 * out through `onPausedChange`, and an effect obeys the `paused` that comes back. While it plays,
 * a clock copies the player's time into state and to `onProgress`; seeks report the same way. A
 * duration of 0 stands for not loaded yet, and several steps below depend on that.
 */
import { useEvent, useEventListener } from 'expo'
import { Image } from 'expo-image'
import { useVideoPlayer, VideoView } from 'expo-video'
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { clamp } from '@/core/numbers'
import type { VideoProps } from '@/core/popup'
import { getTimeBySecond } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Spin } from '../basics/Spin'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, FILL } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

export type VideoPlayerHandle = { seek(position: number): void }

type Props = VideoProps & {
  /** Asks the owner to hold or release the video, which follows `paused`. */
  onPausedChange: (paused: boolean) => void
  /** With the video's natural size. */
  onLoad?: (size: { width: number; height: number }) => void
  /** With the position in seconds, several times a second while the video plays. */
  onProgress?: (position: number) => void
  /** The video fills the screen, and offers to leave it. */
  isFullscreen?: boolean
  /** A press that enters the full screen, or leaves it. */
  onFullscreenPress: () => void
  ref?: Ref<VideoPlayerHandle>
  style?: StyleProp<ViewStyle>
}

/** How long the controls stay while the video plays. */
const controlsTime = 3000

export function VideoPlayer({
  source,
  poster,
  paused = false,
  onPausedChange,
  onLoad,
  onProgress,
  isFullscreen = false,
  onFullscreenPress,
  ref,
  style,
}: Props) {
  const player = useVideoPlayer(source)
  // The event tells changes only, so the player's present status serves as the first value.
  const { status } = useEvent(player, 'statusChange', { status: player.status })
  // In a browser the native ref is the video element, which can tell the size; elsewhere these
  // fields may be absent, hence `Partial`.
  const view = useRef<{ nativeRef: { current?: Partial<HTMLVideoElement> | null } }>(null)
  const [duration, setDuration] = useState(0)
  const [position, setPosition] = useState(0)
  const [hasStarted, setHasStarted] = useState(false)
  const [hasControls, setHasControls] = useState(true)

  // Keeps the bar and the owner at the same position; the clock and `seek` both go through here.
  const moveTo = (next: number) => {
    setPosition(next)
    onProgress?.(next)
  }
  // The player is moved by a difference: from 12 to 42 seconds means `seekBy(30)`. The new
  // position is told at once, without waiting for the clock, which doesn't run while paused.
  const seek = (next: number) => {
    player.seekBy(next - player.currentTime)
    setHasStarted(true)
    moveTo(next)
  }
  // Without a dependency list the handle is renewed after each render, so the owner's `seek` uses
  // the current player and `onProgress`.
  useImperativeHandle(ref, () => ({ seek }))
  useEventListener(player, 'statusChange', (change) => {
    // A video can become ready again after it has stalled. Once the duration is known this returns
    // early, so `onLoad` isn't repeated and an owner that seeks in it doesn't throw the viewer
    // back to the start.
    if (change.status !== 'readyToPlay' || duration) return
    setDuration(player.duration)
    // Used when the player names no video track. If the element has no size either, `onLoad` gets
    // 0 by 0, which an owner must not divide by.
    const { videoWidth, videoHeight } = view.current?.nativeRef.current ?? {}
    onLoad?.(player.videoTrack?.size ?? { width: videoWidth ?? 0, height: videoHeight ?? 0 })
  })
  // The owner is asked to pause, so that the next press counts as play, and the controls return to
  // offer it.
  useEventListener(player, 'playToEnd', () => {
    onPausedChange(true)
    setHasControls(true)
  })

  // An effect event sees the latest duration and `onProgress` without being a dependency, so the
  // interval needn't restart when they change.
  const follow = useEffectEvent(() => {
    // Until the video has loaded it stands at 0, wherever it is to begin.
    if (duration) moveTo(player.currentTime)
  })
  // Showing or hiding the controls runs this again, so controls brought back by a tap get their
  // full 3 seconds. While paused no timer is set and they stay. The cleanup stops both timers
  // before the next run and on unmount.
  useEffect(() => {
    if (paused) return player.pause()
    player.play()
    const clock = setInterval(() => follow(), 250)
    const controls = setTimeout(() => setHasControls(false), controlsTime)
    return () => {
      clearInterval(clock)
      clearTimeout(controls)
    }
  }, [paused, player, hasControls])

  // Covers stalls as well as the time before the duration is known. An error ends the waiting,
  // otherwise a video that can't load would spin forever.
  const isWaiting = status === 'loading' || (!duration && status !== 'error')
  const togglePlay = () => {
    // Play at the end starts over. The polled position can stop just short of the duration, hence
    // the margin: with 60 seconds, 59.95 is past 59.9 and counts as the end.
    if (paused && duration && position >= duration - 0.1) seek(0)
    setHasStarted(true)
    onPausedChange(!paused)
  }
  // Later children lie above earlier ones. The touchable over the whole video toggles the
  // controls, and the buttons come after it so that they get their own presses; `box-none` lets a
  // tap beside the play button fall through to it.
  return (
    <View style={[styles.box, style]}>
      {/* The player's types for browsers ask for more than those for phones. Android draws its usual surface over all others. */}
      <VideoView
        {...({ ref: view, player } as object)}
        surfaceType="textureView"
        nativeControls={false}
        contentFit="contain"
        playsInline
        style={styles.video}
      />
      {poster && !hasStarted ? <Image source={poster} contentFit="contain" style={FILL} /> : null}
      <TrackedTouchable accessibilityRole="none" activeOpacity={1} onPress={() => setHasControls(!hasControls)} style={FILL} />
      {isWaiting && (
        <View pointerEvents="none" style={styles.middle}>
          <Spin size={36} />
        </View>
      )}
      {hasControls && (
        <>
          {isFullscreen && (
            <TrackedTouchable accessibilityLabel={translate('返回')} onPress={onFullscreenPress} style={styles.back}>
              <Icon name="chevron-left" color="#fff" />
            </TrackedTouchable>
          )}
          {!isWaiting && duration > 0 && (
            <View pointerEvents="box-none" style={styles.middle}>
              <TrackedTouchable accessibilityLabel={translate('继续')} aria-pressed={!paused} onPress={togglePlay} style={styles.play}>
                <Icon name={paused ? 'play' : 'pause'} size={32} color="#fff" />
              </TrackedTouchable>
            </View>
          )}
          <View style={styles.bar}>
            <Text style={styles.time}>{getTimeBySecond(Math.floor(position))}</Text>
            <SeekBar position={position} duration={duration} onSeek={seek} />
            <Text style={styles.time}>{getTimeBySecond(Math.floor(duration))}</Text>
            <TrackedTouchable
              accessibilityLabel={translate(isFullscreen ? '收起' : '展开')}
              onPress={onFullscreenPress}
              style={styles.fullscreen}
            >
              <Icon name={isFullscreen ? 'shrink' : 'expand'} size={20} color="#fff" />
            </TrackedTouchable>
          </View>
        </>
      )}
    </View>
  )
}

type SeekBarProps = { position: number; duration: number; onSeek: (position: number) => void }

/** Shows how far the video is; a finger on it chooses another place. */
function SeekBar({ position, duration, onSeek }: SeekBarProps) {
  const [width, setWidth] = useState(0)
  // The share under the finger, undefined when none is down. It takes precedence over `position`,
  // so the clock can't pull the knob away during a drag.
  const [held, setHeld] = useState<number>()
  // At 75 on a bar 300 wide this gives 0.25; a finger beyond either end gives 0 or 1. The rail
  // takes no touches, so `locationX` is measured from the bar and not from a part inside it.
  const shareAt = ({ nativeEvent }: GestureResponderEvent) => clamp(nativeEvent.locationX / width, 0, 1)
  const share = held ?? (duration ? position / duration : 0)
  return (
    <View
      accessibilityRole="progressbar"
      aria-valuenow={Math.round(share * 100)}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={() => duration > 0}
      onResponderTerminationRequest={() => false}
      onResponderGrant={(event) => setHeld(shareAt(event))}
      onResponderMove={(event) => setHeld(shareAt(event))}
      onResponderRelease={(event) => {
        setHeld(undefined)
        // A share of 0.25 in 120 seconds seeks to 30. `seek` sets the position in the same event
        // that clears `held`, so the knob doesn't jump back in between.
        onSeek(shareAt(event) * duration)
      }}
      style={styles.seekBar}
    >
      <View pointerEvents="none" style={styles.rail}>
        <View style={[styles.passed, { width: `${share * 100}%` }]} />
        <View style={styles.knob} />
      </View>
    </View>
  )
}

/**
 * The knob's margin is minus half its width, which centres it on the end of the passed part.
 */
const styles = StyleSheet.create({
  box: { backgroundColor: '#000', overflow: 'hidden' },
  video: { width: '100%', height: '100%' },
  middle: { ...FILL, alignItems: 'center', justifyContent: 'center' },
  back: { position: 'absolute', top: 0, left: 0, width: 54, height: 54, alignItems: 'center', justifyContent: 'center' },
  play: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 12,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  time: { color: '#fff', fontSize: 12, fontVariant: ['tabular-nums'] },
  fullscreen: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  seekBar: { flex: 1, height: 44, justifyContent: 'center', marginHorizontal: 12 },
  rail: { height: 3, flexDirection: 'row', alignItems: 'center', borderRadius: 2, backgroundColor: 'rgba(255,255,255,0.35)' },
  passed: { height: 3, borderRadius: 2, backgroundColor: ACCENT_COLOR },
  knob: { width: 14, height: 14, marginLeft: -7, borderRadius: 7, backgroundColor: '#fff' },
})
