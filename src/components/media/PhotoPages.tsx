import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, { clamp, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { FILL } from '../basics/theme'
import { fitInto, type Size } from './fitInto'
import { useZoom } from './useZoom'

type Props = {
  count: number
  index: number
  onIndexChange: (index: number) => void
  /** After a tap, or when a page was pulled down far enough. */
  onClose: () => void
  /** Draws a page into its size; it tells the proportions of what it shows as soon as it knows them. */
  children: (index: number, setProportions: (proportions: number) => void) => ReactNode
}

const turnTime = 300
const pullToClose = 150
/** A finger this fast, in points a second, turns the page however short its way. */
const fast = 500
/** So does a slow one that has drawn this share of a page. */
const far = 1 / 4

/** Pages over the whole screen: swiped to the side, pulled down to close, zoomed. The neighbours of a page are ready. */
export function PhotoPages({ count, index, onIndexChange, onClose, children }: Props) {
  const { width, height } = useWindowDimensions()
  const screen = { width, height }
  /** The page to rest on, and the place between the pages while they move. */
  const page = useSharedValue(index)
  const place = useSharedValue(index)
  const pull = useSharedValue(0)
  const drag = useSharedValue<{ way: 'side' | 'down'; from: number } | undefined>(undefined)

  const onBeyond = (x: number, y: number, isZoomed: boolean) => {
    'worklet'
    if (!x && (!y || isZoomed)) return
    const { way, from } = drag.get() ?? { way: isZoomed || Math.abs(x) > Math.abs(y) ? 'side' : 'down', from: place.get() }
    drag.set({ way, from })
    if (way === 'side') place.set(clamp(from - x / width, -0.2, count - 0.8))
    else pull.set(Math.max(0, y))
  }
  const onRelease = (speed: number) => {
    'worklet'
    const { way, from = 0 } = drag.get() ?? {}
    const moved = place.get() - from
    const turn = Math.abs(speed) > fast ? -Math.sign(speed) : Math.abs(moved) > far ? Math.sign(moved) : 0
    const next = clamp(page.get() + (way === 'side' ? turn : 0), 0, count - 1)
    drag.set(undefined)
    place.set(withTiming(next, { duration: turnTime }))
    if (next !== page.get()) scheduleOnRN(onIndexChange, next)
    page.set(next)
    if (pull.get() > pullToClose) scheduleOnRN(onClose)
    else pull.set(withTiming(0))
  }
  const row = useAnimatedStyle(() => ({ transform: [{ translateX: -place.get() * width }, { translateY: pull.get() }] }))

  return (
    <GestureHandlerRootView style={styles.screen}>
      <Animated.View style={[FILL, row]}>
        {[index - 1, index, index + 1]
          .filter((number) => number >= 0 && number < count)
          .map((number) => (
            <View key={number} aria-hidden={number !== index} style={[styles.page, screen, { left: number * width }]}>
              <Page isCurrent={number === index} screen={screen} onTap={onClose} onBeyond={onBeyond} onRelease={onRelease}>
                {(setProportions) => children(number, setProportions)}
              </Page>
            </View>
          ))}
      </Animated.View>
    </GestureHandlerRootView>
  )
}

type PageProps = Pick<Parameters<typeof useZoom>[0], 'onTap' | 'onBeyond' | 'onRelease'> & {
  isCurrent: boolean
  screen: Size
  children: (setProportions: (proportions: number) => void) => ReactNode
}

function Page({ isCurrent, screen, children, ...events }: PageProps) {
  const [proportions, setProportions] = useState(screen.width / screen.height)
  const content = fitInto(screen, proportions)
  const zoom = useZoom({ area: screen, frame: screen, content, ...events })
  const reset = useEffectEvent(zoom.reset)
  useEffect(() => {
    if (isCurrent) return
    const timer = setTimeout(() => reset(), turnTime)
    return () => clearTimeout(timer)
  }, [isCurrent])
  return (
    <GestureDetector gesture={zoom.gesture}>
      <View {...zoom.wheel} style={[FILL, styles.middle]}>
        <Animated.View style={[content, zoom.style]}>{children(setProportions)}</Animated.View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  screen: { ...FILL, overflow: 'hidden' },
  page: { position: 'absolute', top: 0 },
  middle: { alignItems: 'center', justifyContent: 'center' },
})
