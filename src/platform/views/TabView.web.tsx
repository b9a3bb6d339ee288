import { type CSSProperties, type TouchEvent, useEffect, useLayoutEffect, useRef, useState, type WheelEvent } from 'react'
import { Animated, Easing, View } from 'react-native'
import type { Route } from 'react-native-tab-view'

import { sidewaysScroller } from '../browser/sidewaysScroller.web'
import type { TabPages } from '../contracts'
import { keyboard } from '../device/keyboard'

/** A finger has chosen its direction after this many points. */
const SLOP = 10
/** A page turns when it was dragged by this share of its width, or at this speed in points a millisecond. */
const TURN_SHARE = 1 / 3
const TURN_SPEED = 0.3

/** Where and when a finger came down, and the pages' position when it took hold of them. */
type Finger = { x: number; y: number; time: number; from?: number }

/**
 * Pages that a swipe turns one at a time. The browser's own snapping can't do that: a quick swipe passes a page, and its
 * slow end undoes a press on a tab.
 */
export function TabView<R extends Route>({
  navigationState,
  onIndexChange,
  renderScene,
  renderTabBar,
  lazy = false,
  swipeEnabled = true,
  animationEnabled = true,
  style,
}: TabPages<R>) {
  const { routes, index } = navigationState
  const [layout, setLayout] = useState({ width: 0, height: 0 })
  const within = (at: number) => Math.max(0, Math.min(routes.length - 1, at))

  const [seen, setSeen] = useState<string[]>([])
  const see = (...pages: number[]) => {
    const added = [...new Set(pages)].flatMap((at) => routes[at]?.key ?? []).filter((key) => !seen.includes(key))
    if (added.length) setSeen([...seen, ...added])
  }
  see(index)

  const row = useRef<HTMLDivElement>(null)
  const [position] = useState(() => new Animated.Value(index))
  // The current page rests in its place without a `translate`, which `measure` would ignore; only the movement uses one.
  useLayoutEffect(() => {
    const move = (at: number) => row.current?.style.setProperty('translate', `${100 * (index - at)}%`)
    position.stopAnimation(move)
    const listener = position.addListener(({ value }) => move(value))
    return () => position.removeListener(listener)
  }, [position, index])

  // After each swipe the pages come to rest on the owner's index, whether that has changed or not.
  const [swipes, setSwipes] = useState(0)
  useEffect(() => {
    const duration = animationEnabled ? 250 : 0
    const motion = Animated.timing(position, { toValue: index, duration, easing: Easing.out(Easing.cubic), useNativeDriver: false })
    motion.start()
    return motion.stop
  }, [position, index, swipes, animationEnabled])

  const canTurn = (by: number) => within(index + by) !== index
  const turn = (by: number) => {
    if (!canTurn(by)) return
    keyboard.dismiss()
    onIndexChange(index + by)
  }

  const finger = useRef<Finger>(undefined)
  /** Without the place and time where the finger has lifted, the pages just go back. */
  const letGo = (end?: { x: number; time: number }) => {
    const held = finger.current
    finger.current = undefined
    if (held?.from === undefined) return
    setSwipes((count) => count + 1)
    if (!end) return
    // A busy browser leaves out moves, or tells them late: only the two ends of a swipe are certain.
    const moved = end.x - held.x
    const isFlick = Math.abs(moved) / (end.time - held.time) > TURN_SPEED
    if (isFlick || Math.abs(moved) > TURN_SHARE * row.current!.offsetWidth) turn(-Math.sign(moved))
  }
  const onTouchStart = ({ touches, target, timeStamp }: TouchEvent) => {
    letGo()
    if (touches.length > 1 || sidewaysScroller(target as Element)) return
    finger.current = { x: touches[0]!.clientX, y: touches[0]!.clientY, time: timeStamp }
  }
  const onTouchMove = (event: TouchEvent) => {
    const { touches } = event
    const held = finger.current
    if (!held) return
    const [moved, down] = [touches[0]!.clientX - held.x, Math.abs(touches[0]!.clientY - held.y)]
    if (held.from === undefined) {
      if (Math.hypot(moved, down) < SLOP) return
      // A swipe that can't turn a page here is left to the tab view around this one.
      if (down > Math.abs(moved) || !canTurn(-Math.sign(moved))) return letGo()
      position.stopAnimation((at) => (held.from = at))
    }
    event.stopPropagation()
    const at = within(held.from! - moved / row.current!.offsetWidth)
    position.setValue(at)
    see(Math.floor(at), Math.ceil(at))
  }

  // A touchpad goes on sending for a while: one page turns for all that comes without a pause.
  const lastWheel = useRef(-Infinity)
  const onWheel = (event: WheelEvent) => {
    const { deltaX, deltaY, target, timeStamp } = event
    if (Math.abs(deltaX) <= Math.max(SLOP, Math.abs(deltaY)) || sidewaysScroller(target as Element)) return
    const isNew = timeStamp - lastWheel.current > 200
    if (isNew && !canTurn(Math.sign(deltaX))) return
    event.stopPropagation()
    if (isNew) turn(Math.sign(deltaX))
    lastWheel.current = timeStamp
  }

  const shared = {
    layout,
    position,
    jumpTo: (key: string) => {
      const to = routes.findIndex((route) => route.key === key)
      if (to !== index) onIndexChange(to)
    },
  }
  return (
    <View onLayout={({ nativeEvent }) => setLayout(nativeEvent.layout)} style={[{ flex: 1 }, style]}>
      {renderTabBar({ ...shared, navigationState, options: undefined })}
      <div
        style={frameStyle}
        {...(swipeEnabled && { onTouchStart, onTouchMove, onWheel })}
        onTouchEnd={({ changedTouches, timeStamp }) => letGo({ x: changedTouches[0]!.clientX, time: timeStamp })}
        onTouchCancel={() => letGo()}
      >
        <div ref={row} style={{ ...rowStyle, left: `${-100 * index}%` }}>
          {routes.map((route, at) => (
            <div key={route.key} aria-hidden={at !== index} inert={at !== index} style={pageStyle}>
              {(!lazy || seen.includes(route.key)) && renderScene({ ...shared, route })}
            </div>
          ))}
        </div>
      </div>
    </View>
  )
}

/** With `hidden`, browsers could still scroll a page at the side into view; with `clip` they can't. */
const frameStyle: CSSProperties = { flex: 1, display: 'flex', minHeight: 0, overflow: 'clip' }
const rowStyle: CSSProperties = { position: 'relative', flex: 1, display: 'flex', minWidth: 0, willChange: 'translate' }
const pageStyle: CSSProperties = { flex: '0 0 100%', display: 'flex', flexDirection: 'column', minWidth: 0, overflow: 'hidden' }
