import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import { type Opened, opened } from '@/services/http/dataOf'

import { showFailure, type Telling } from '../popups/showFailure'
import { useBackOnline } from './useBackOnline'
import { useOnReturn } from './useIsInFront'

export type LoadOptions<T> = Telling & {
  /** Nothing is asked while it is false, and each time that it turns true. */
  ready?: boolean
  /** Asks again whenever the user returns to the screen. */
  onReturn?: boolean
  /** Told of each answer that counts. */
  onData?: (data: T) => void
}

type Load<T> = { data?: T; loading: boolean; failed: boolean }
export type Loaded<T> = Load<T> & {
  /** What `EmptyView` shows while there is no data. */
  emptyType: 'loading' | 'reload' | 'empty'
  /** Leaves what is there until it has an answer; never fails. */
  reload: () => Promise<void>
}

/**
 * What a service answers for a screen, of an envelope its `data`: asked when the screen opens, and again for another question.
 * Only the newest request counts, and none once the screen is left. A failure or a refusal is told to the user;
 * what has never come is asked for again when the network returns.
 */
export function useLoad<T>(service: () => Promise<T>): Loaded<Opened<T>>
export function useLoad<Q, T>(service: (question: Q) => Promise<T>, question: Q, options?: LoadOptions<Opened<T>>): Loaded<Opened<T>>
export function useLoad<Q, T>(
  service: (question?: Q) => Promise<T>,
  question?: Q,
  options: LoadOptions<Opened<T>> = {},
): Loaded<Opened<T>> {
  const { ready = true } = options
  const asked = JSON.stringify([question])
  const [load, setLoad] = useState<Load<Opened<T>> & { asked: string; ready: boolean }>({ asked, ready, loading: ready, failed: false })
  const isSame = load.asked === asked
  const now = isSame && load.ready === ready ? load : { asked, ready, data: isSame ? load.data : undefined, loading: ready, failed: false }
  if (now !== load) setLoad(now)

  // A reload that was handed out before the question changed asks the new one.
  const latest = useRef({ service, question, options })
  useLayoutEffect(() => {
    latest.current = { service, question, options }
  })
  const newest = useRef<Promise<unknown>>(undefined)
  const isOver = useRef(false)

  const ask = () => {
    const request = latest.current.service(latest.current.question).then(opened)
    newest.current = request
    return request.then(
      (data) => {
        if (newest.current !== request) return
        setLoad((last) => ({ ...last, data, loading: false, failed: false }))
        latest.current.options.onData?.(data)
      },
      (failure) => {
        if (newest.current !== request) return
        setLoad((last) => ({ ...last, loading: false, failed: true }))
        showFailure(failure, latest.current.options)
      },
    )
  }
  useLayoutEffect(() => {
    isOver.current = false
    return () => {
      isOver.current = true
      newest.current = undefined
    }
  }, [asked])
  const start = useEffectEvent(() => void ask())
  useEffect(() => {
    if (ready) start()
  }, [asked, ready])

  const reload = async () => {
    if (isOver.current) return
    setLoad((last) => ({ ...last, loading: true, failed: false }))
    await ask()
  }
  useOnReturn(() => void (options.onReturn && ready && reload()))

  const { data, loading, failed } = now
  useBackOnline(() => void (failed && data === undefined && reload()))
  return { data, loading, failed, emptyType: loading ? 'loading' : failed ? 'reload' : 'empty', reload }
}
