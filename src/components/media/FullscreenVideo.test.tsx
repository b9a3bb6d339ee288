/*
 * Mounts the full-screen video with a player that stays loading, lets a second pass and presses
 * the back button, to check which position reaches the exit callback.
 */
import { act, render } from '@testing-library/react-native'
import { DeviceEventEmitter } from 'react-native'

import { FullscreenVideo } from './FullscreenVideo'

jest.mock('expo-video', () => {
  // The listeners are never called, so the duration stays 0 and this `currentTime` must not
  // replace 42.
  const player = { status: 'loading', currentTime: 0, play() {}, addListener: () => ({ remove() {} }) }
  return { VideoView: () => null, useVideoPlayer: () => player }
})

test('a video that is left while it loads gives back the position at which it was to begin', () => {
  jest.useFakeTimers()
  const onExitFullscreen = jest.fn()
  const control = { showing: true, hide() {}, destroy() {} }
  render(<FullscreenVideo videoProps={{ source: 'lesson' }} seekVal={42} onExitFullscreen={onExitFullscreen} {...control} />)
  act(() => jest.advanceTimersByTime(1000))
  DeviceEventEmitter.emit('hardwareBackPress')
  expect(onExitFullscreen).toHaveBeenCalledWith(42)
})
