/*
 * Opens the image viewer with and without photos, and plays a video that can move to full screen
 * and back. All media come from the sandbox storage. The video wrapper keeps the pause flag and
 * the position, which it hands to the fullscreen popup and gets back on leaving.
 */
import { useRef, useState } from 'react'
import { ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { VideoPlayer, type VideoPlayerHandle } from '@/components/media/VideoPlayer'
import { fullscreenVideo, hideFullscreenVideo, imageViewer } from '@/core/popup'

import { originOf, ports } from '../../sandbox/settings'
import { State } from '../State'

const stored = (key: string) => `${originOf(ports.storage)}/${key}`

/**
 * The set varies the descriptions: short, five times repeated to overflow, and absent on the last
 * photo.
 */
const photos = [
  { url: stored('samples/dishes/tomato-egg'), description: '番茄去皮切块，鸡蛋打散备用。' },
  { url: stored('samples/dishes/kung-pao-chicken'), description: '鸡腿肉切丁，加盐、料酒和淀粉抓匀，腌制十五分钟。'.repeat(5) },
  { url: stored('null'), description: '葱切段' },
  { url: stored('samples/cooks/1') },
]

const examples: Record<string, () => void> = {
  'photos, from the second': () => imageViewer({ photos, index: 1 }),
  'no photos': () => imageViewer(),
}

/**
 * Shared by the inline and the fullscreen player, so both show the same source and poster.
 */
const video = { source: stored('samples/cooking.webm'), poster: stored('samples/dishes/kung-pao-chicken') }

export default function MediaViewers() {
  return (
    <ScrollView contentContainerStyle={{ paddingTop: 24 }}>
      {Object.entries(examples).map(([name, show]) => (
        <State key={name} name="ImageViewer">
          <TrackedTouchable onPress={show}>
            <Text>{name}</Text>
          </TrackedTouchable>
        </State>
      ))}
      <State name="VideoPlayer, which opens FullscreenVideo">
        <Video />
      </State>
    </ScrollView>
  )
}

function Video() {
  const player = useRef<VideoPlayerHandle>(null)
  const [paused, setPaused] = useState(true)
  const [position, setPosition] = useState(0)
  // The inline player is paused first, or it would run on behind the popup. The popup starts
  // paused too, at the last reported position: 12.4 inline becomes a seekVal of 12.4.
  const enterFullscreen = () => {
    setPaused(true)
    fullscreenVideo({
      videoProps: { ...video, paused: true },
      seekVal: position,
      // Leaving at 20 moves the inline player to 20 before the popup is hidden. The pause flag
      // isn't touched, so the inline video stays paused until its own control changes it.
      onExitFullscreen(reached) {
        player.current?.seek(reached)
        hideFullscreenVideo()
      },
    })
  }
  return (
    <>
      <VideoPlayer
        {...video}
        ref={player}
        paused={paused}
        onPausedChange={setPaused}
        onProgress={setPosition}
        onFullscreenPress={enterFullscreen}
        style={{ width: '100%', aspectRatio: 16 / 9 }}
      />
      <Text>position {position.toFixed(1)}</Text>
    </>
  )
}
