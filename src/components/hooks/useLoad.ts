import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import { isEqual } from '@/core/isEqual'
import type { Reread } from '@/services/http/changes'
import { type Opened, opened } from '@/services/http/dataOf'
import { Unanswered } from '@/services/http/failures'

import { showFailure, type Telling } from '../popups/showFailure'
import { useBackOnline } from './useBackOnline'
import { useOnReturn } from './useIsInFront'
import { useReader } from './useReader'

/** What a question needs before it can be asked, such as the stores of the user: another load, or a part of the store. */
export type Need<T = unknown> = { data?: T; failed: boolean; reload: () => unknown }

export type Needs = {
  /** Nothing is asked while it is false, and each time that it turns true. */
  ready?: boolean
  /** Nothing is asked before all of them are there. While they load this does too, and when one has failed, so has this. */
  needs?: Need[]
}

export type LoadOptions<T> = Telling &
  Needs & {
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
 * Only the newest request counts, and none once the screen is left. What a change has overtaken is asked for again.
 * A failure or a refusal is told to the user; what has failed is asked for again when the network returns.
 */
export function useLoad<T>(service: () => Promise<T>): Loaded<Opened<T>>
export function useLoad<Q, T>(service: (question: Q) => Promise<T>, question: Q, options?: LoadOptions<Opened<T>>): Loaded<Opened<T>>
export function useLoad<Q, T>(
  service: (question?: Q) => Promise<T>,
  question?: Q,
  options: LoadOptions<Opened<T>> = {},
): Loaded<Opened<T>> {
  const missing = options.needs?.find(({ data }) => data === undefined)
  const ready = (options.ready ?? true) && !missing
  const asked = JSON.stringify([question])
  const [load, setLoad] = useState<Load<Opened<T>> & { asked: string; ready: boolean }>({ asked, ready, loading: ready, failed: false })
  const isSame = load.asked === asked
  const now = isSame && load.ready === ready ? load : { asked, ready, data: isSame ? load.data : undefined, loading: ready, failed: false }
  if (now !== load) setLoad(now)

  // A reload that was handed out before the question changed asks the new one.
  const latest = useRef({ service, question, options, data: now.data })
  useLayoutEffect(() => {
    latest.current = { service, question, options, data: now.data }
  })
  const asking = useRef<Promise<Reread>>(undefined)
  const questions = useReader(async () => {
    const found = await (asking.current ?? (latest.current.data === undefined ? 'same' : ask({ isSilent: true })))
    // A newer request may have taken its place.
    return asking.current ?? found
  })

  /** Never fails. A silent request tells of no failure that the network's return will mend. */
  function ask({ isSilent = false } = {}): Promise<Reread> {
    const question = () => latest.current.service(latest.current.question).then(opened)
    const outcome: Promise<Reread> = questions.ask(question).then(take, (failure: unknown) => {
      if (asking.current !== outcome) return 'same'
      asking.current = undefined
      const isUnanswered = failure instanceof Unanswered
      if (isSilent && isUnanswered) return 'failed'
      setLoad((last) => ({ ...last, loading: false, failed: true }))
      showFailure(failure, latest.current.options)
      return isUnanswered ? 'failed' : 'same'
    })
    asking.current = outcome
    return outcome

    function take(data: Opened<T>): Reread {
      asking.current = undefined
      setLoad((last) => ({ ...last, data, loading: false, failed: false }))
      if (isSilent && isEqual(latest.current.data, data)) return 'same'
      latest.current.options.onData?.(data)
      return 'changed'
    }
  }

  const isOver = useRef(false)
  const start = useEffectEvent(() => void ask())
  useLayoutEffect(() => {
    isOver.current = false
    if (ready) start()
    return () => {
      isOver.current = true
      asking.current = undefined
      questions.stop()
    }
  }, [asked, ready, questions])

  const reload = async () => {
    const before = asking.current
    // A question that is set in the same moment asks by itself.
    await Promise.resolve()
    if (isOver.current) return
    if (missing) return void (await missing.reload())
    if (asking.current === before || !asking.current) {
      setLoad((last) => ({ ...last, loading: true, failed: false }))
      void ask()
    }
    await asking.current
  }
  useOnReturn(() => void (options.onReturn && ready && reload()))

  const hasFailed = now.failed || Boolean(missing?.failed)
  const loading = now.loading || Boolean(missing && !missing.failed)
  useBackOnline(() => void (now.failed && reload()))
  const emptyType = hasFailed ? 'reload' : loading || !ready ? 'loading' : 'empty'
  return { data: now.data, loading, failed: hasFailed, emptyType, reload }
}
