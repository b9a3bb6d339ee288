import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { showFailure } from '../popups/showFailure'

type Load<T> = { data?: T; loading: boolean; failed: boolean }

/**
 * What a service answers for a screen: asked when the screen opens, and again for other arguments. Only the newest request
 * counts, and none once the screen is left. A failure is told to the user; `reload` leaves what is there until it has an answer.
 */
export function useLoad<A extends unknown[], T>(service: (...args: A) => Promise<T>, ...args: A) {
  const question = JSON.stringify(args)
  const [load, setLoad] = useState<Load<T> & { question: string }>({ question, loading: true, failed: false })
  const newest = useRef<Promise<T>>(undefined)

  const ask = () => {
    const request = service(...args)
    newest.current = request
    request.then(
      (data) => newest.current === request && setLoad({ question, data, loading: false, failed: false }),
      (failure) => {
        if (newest.current !== request) return
        setLoad((last) => ({ question, data: last.question === question ? last.data : undefined, loading: false, failed: true }))
        showFailure(failure)
      },
    )
  }
  const start = useEffectEvent(ask)
  useEffect(() => {
    start()
    return () => void (newest.current = undefined)
  }, [question])

  const reload = () => {
    setLoad((last) => ({ ...last, loading: true, failed: false }))
    ask()
  }
  const { data, loading, failed }: Load<T> = load.question === question ? load : { loading: true, failed: false }
  return { data, loading, failed, reload }
}
