import { useEffect, useEffectEvent, useState } from 'react'

import { type Opened, opened } from '@/services/http/dataOf'

import { showFailure } from '../popups/showFailure'

type Options<T> = {
  /** Milliseconds from an answer to the next request. */
  every: number
  /** Nothing is asked while it is false. */
  ready?: boolean
  /** Gives true when there is no more to ask. */
  onData: (data: T) => boolean | void
  /** Gives true to ask on; without it a failure is told and ends the asking. */
  onFailure?: (failure: unknown) => boolean | void
}

/** Asks at once and then again and again, until the screen is left. Another question, or `restart`, begins anew. */
export function usePolling<Q, T>(service: (question: Q) => Promise<T>, question: Q, options: Options<Opened<T>>) {
  const { every, ready = true } = options
  const [round, setRound] = useState(0)
  const ask = useEffectEvent(() => service(question).then(opened))
  const isDone = useEffectEvent(options.onData)
  const goesOn = useEffectEvent(options.onFailure ?? ((failure: unknown) => showFailure(failure)))
  const asked = JSON.stringify([question])

  useEffect(() => {
    if (!ready) return
    let isOver = false
    let timer: ReturnType<typeof setTimeout>
    const later = () => (timer = setTimeout(poll, every))
    const poll = (): unknown =>
      ask().then(
        (data) => isOver || isDone(data) || later(),
        (failure) => isOver || (goesOn(failure) && later()),
      )
    poll()
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [asked, every, ready, round])

  return { restart: () => setRound((last) => last + 1) }
}
