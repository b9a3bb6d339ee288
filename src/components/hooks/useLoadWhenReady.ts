import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { showFailure } from '../popups/showFailure'

/**
 * What a service answers for one screen, asked each time that `ready` turns true and whenever `getData` is called. The
 * newest request wins; a failure is told unless `isQuiet`, and leaves the last answer in place.
 */
export function useLoadWhenReady<T>(ready: boolean, service: () => Promise<T>, { isQuiet = false } = {}) {
  const [data, setData] = useState<T>()
  const [state, setState] = useState<'idle' | 'loading' | 'failed'>('idle')
  const [wasReady, setWasReady] = useState(false)
  if (ready !== wasReady) {
    setWasReady(ready)
    if (ready) setState('loading')
  }

  const newest = useRef<Promise<T>>(undefined)
  const ask = (): Promise<void> => {
    const request = service()
    newest.current = request
    const isNewest = () => newest.current === request
    return request.then(
      (answer) => {
        if (!isNewest()) return
        setData(answer)
        setState('idle')
      },
      (failure) => {
        if (!isNewest()) return
        setState('failed')
        if (!isQuiet) showFailure(failure)
      },
    )
  }
  const start = useEffectEvent(() => void ask())
  useEffect(() => {
    if (ready) start()
  }, [ready])
  useEffect(() => () => void (newest.current = undefined), [])

  const getData = () => {
    setState('loading')
    return ask()
  }
  return { data, loading: state === 'loading', failed: state === 'failed', getData }
}
