/*
 * Calls the service on mounting and again on reload, and keeps its data or its failure in state.
 * Each request is compared with the `newest` ref when it settles, so an overtaken one changes
 * nothing and shows no failure.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { showFailure } from '@/components/showFailure'

/** What a service answers for one screen; the newest request wins, and a failure is told. */
export function useLoad<T>(service: () => Promise<T>) {
  const [result, setResult] = useState<{ data?: T; failed: boolean }>({ failed: false })
  const newest = useRef<Promise<T>>(undefined)
  const load = () => {
    const request = service()
    newest.current = request
    const isNewest = () => newest.current === request
    request.then(
      (data) => isNewest() && setResult({ data, failed: false }),
      (failure) => {
        if (!isNewest()) return
        setResult({ failed: true })
        showFailure(failure)
      },
    )
  }
  const start = useEffectEvent(load)
  useEffect(() => {
    start()
    // After unmounting no request counts as the newest, so late answers and failures are dropped.
    return () => void (newest.current = undefined)
  }, [])
  const reload = () => {
    // Drops the old data as well, so the screen is back to loading until the answer comes.
    setResult({ failed: false })
    load()
  }
  return { ...result, reload }
}
