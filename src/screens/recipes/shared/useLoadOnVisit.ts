import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { isEqual } from '@/core/isEqual'
import type { Opened } from '@/services/http/dataOf'

/** Milliseconds after a request in which a further visit sends none. */
const PAUSE = 10000

/**
 * What a page needs beside its rows: asked, in silence, when it first shows and again at later visits. `onChange` is told when
 * a visit finds another answer than the one before; `isSettled` once the first request has ended, well or not.
 */
export function useLoadOnVisit<Q, T>(service: (question: Q) => Promise<T>, question: Q, isVisible: boolean, onChange?: () => void) {
  const [wasVisible, setWasVisible] = useState(isVisible)
  if (isVisible && !wasVisible) setWasVisible(true)

  const askedAt = useRef(0)
  const ask = (asked: Q) => {
    askedAt.current = Date.now()
    return service(asked)
  }
  const known = useRef<Opened<T>>(undefined)
  const isVisiting = useRef(false)
  const onData = (answer: Opened<T>) => {
    if (isVisiting.current && known.current !== undefined && !isEqual(known.current, answer)) onChange?.()
    isVisiting.current = false
    known.current = answer
  }
  const { data, failed, reload } = useLoad(ask, question, { ready: wasVisible, tell: 'quiet', onData })

  const visit = useEffectEvent(() => {
    if (Math.abs(Date.now() - askedAt.current) < PAUSE) return
    isVisiting.current = true
    void reload()
  })
  useEffect(() => {
    if (isVisible) visit()
  }, [isVisible])

  const [isSettled, setSettled] = useState(false)
  if (!isSettled && (failed || data !== undefined)) setSettled(true)
  return { data, isSettled }
}
