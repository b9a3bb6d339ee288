import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import { ActivityIndicator } from 'react-native'

import { ACCENT_COLOR } from '../basics/theme'

/** How far the spinner has to come down before it refreshes, in points. A finger and a wheel go twice as far. */
const READY = 56
const MAX = 72
/** Turns of the wheel that follow each other within this time, in milliseconds, are one pull. */
const PAUSE = 250

type Props = { refreshing: boolean; onRefresh?: () => void }

/** Stands first in a scroll view; a pull or a wheel beyond the top brings it down and refreshes. */
export function PullSpinner({ refreshing, onRefresh }: Props) {
  const place = useRef<HTMLDivElement>(null)
  const [pulled, setPulled] = useState(0)
  const refresh = useEffectEvent(() => onRefresh?.())
  useEffect(() => onPull(place.current!.parentElement!, setPulled, refresh), [])

  const down = refreshing ? READY : pulled
  return (
    <div ref={place} style={placeStyle}>
      <div
        style={{
          ...spinnerStyle,
          visibility: down ? 'visible' : 'hidden',
          opacity: Math.min(1, down / READY),
          transform: `translateY(${down - 44}px) rotate(${refreshing ? 0 : down * 4}deg)`,
          transition: pulled ? undefined : 'transform 200ms, opacity 200ms, visibility 200ms',
        }}
      >
        {down > 0 && <ActivityIndicator animating={refreshing} hidesWhenStopped={false} color={ACCENT_COLOR} />}
      </div>
    </div>
  )
}

/** Follows fingers and wheels that go on beyond the top of a scroll view; gives its stop function. */
function onPull(view: HTMLElement, pull: (by: number) => void, refresh: () => void): () => void {
  let by = 0
  const pullTo = (next: number) => {
    if (next === by) return
    by = next
    pull(by)
  }
  const letGo = () => {
    if (by >= READY) refresh()
    pullTo(0)
  }

  let from = { x: 0, y: 0 }
  const onTouchStart = ({ touches }: TouchEvent) => {
    const finger = touches[0]!
    from = { x: finger.clientX, y: finger.clientY }
  }
  const onTouchMove = ({ touches }: TouchEvent) => {
    const finger = touches[0]!
    if (view.scrollTop > 0) from.y = finger.clientY
    const down = finger.clientY - from.y
    const isSideways = !by && Math.abs(finger.clientX - from.x) > down
    pullTo(isSideways ? 0 : Math.min(MAX, Math.max(0, down / 2)))
  }
  const giveUp = () => pullTo(0)

  // A wheel that has run up to the top by itself goes no further.
  let startedAtTop = false
  let pause: ReturnType<typeof setTimeout> | undefined
  const onWheel = ({ deltaY }: WheelEvent) => {
    if (!pause) startedAtTop = view.scrollTop <= 0
    clearTimeout(pause)
    pause = setTimeout(() => {
      pause = undefined
      letGo()
    }, PAUSE)
    if (startedAtTop) pullTo(Math.min(MAX, Math.max(0, by - deltaY / 2)))
  }

  const options = { passive: true }
  view.addEventListener('touchstart', onTouchStart, options)
  view.addEventListener('touchmove', onTouchMove, options)
  view.addEventListener('touchend', letGo)
  view.addEventListener('touchcancel', giveUp)
  view.addEventListener('wheel', onWheel, options)
  return () => {
    clearTimeout(pause)
    view.removeEventListener('touchstart', onTouchStart)
    view.removeEventListener('touchmove', onTouchMove)
    view.removeEventListener('touchend', letGo)
    view.removeEventListener('touchcancel', giveUp)
    view.removeEventListener('wheel', onWheel)
  }
}

const placeStyle: CSSProperties = { position: 'sticky', top: 0, zIndex: 1, height: 0, pointerEvents: 'none' }
const spinnerStyle: CSSProperties = {
  width: 40,
  height: 40,
  margin: '0 auto',
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: 20,
  background: '#fff',
  boxShadow: '0 1px 5px rgba(0, 0, 0, 0.25)',
}
