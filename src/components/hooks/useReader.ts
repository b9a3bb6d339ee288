import { NavigationContext } from '@react-navigation/native'
import { use, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import { addReader, type Reader } from '@/services/http/changes'
import type { readingOf } from '@/services/http/readingOf'

import type { Needs } from './useLoad'

// What `useLoad` and `usePagedList` have in common.

/**
 * Keeps what asks for a component's data, made when the component opens. When a change may have made the data old, its `reader`
 * reads again: at once while the component's screen is in front, else when the user returns to it.
 */
export function useReader<Made extends { reader: Reader }>(make: (isInFront: Reader['isInFront']) => Made): Made {
  const navigation = use(NavigationContext)
  const [made] = useState(() => make(() => navigation?.isFocused() ?? true))
  useEffect(() => addReader(made.reader), [made])
  return made
}

/** Whether a question can be asked by now, and the first of its needs that isn't there. */
export function waitingFor({ ready = true, needs }: Needs) {
  const missing = needs?.find(({ data }) => data === undefined)
  return { ready: ready && !missing, missing }
}

/**
 * When `useLoad` and `usePagedList` ask: at once or as soon as they are ready, and anew for another question. Returns the way to
 * ask `again`, or for what is missing; it never fails, and does nothing once the screen is left.
 */
export function useAsking(
  question: string,
  { ready, missing }: ReturnType<typeof waitingFor>,
  reading: Pick<ReturnType<typeof readingOf>, 'underWay' | 'stop'>,
  ask: (again: boolean) => unknown,
) {
  const isOver = useRef(false)
  const start = useEffectEvent(() => void ask(false))
  // Before anything is drawn, or a list would begin by saying that it is empty.
  useLayoutEffect(() => {
    isOver.current = false
    if (ready) start()
    return () => {
      isOver.current = true
      reading.stop()
    }
  }, [question, ready, reading])

  return async () => {
    const before = reading.underWay()
    // If the caller sets another question in the same moment, that is asked by itself.
    await Promise.resolve()
    if (isOver.current) return
    if (missing) return void (await missing.reload())
    if (reading.underWay() === before || !reading.underWay()) void ask(true)
    await reading.underWay()
  }
}
