import { useState } from 'react'

import { EVENT_BACK_ONLINE } from '@/core/eventBus'
import { isEqual } from '@/core/isEqual'
import { type Opened, opened } from '@/services/http/dataOf'
import { readingOf } from '@/services/http/readingOf'

import { showFailure, type Telling } from '../popups/showFailure'
import { useOnReturn } from './useIsInFront'
import { useNews } from './useNews'
import { useAsking, useReader, waitingFor } from './useReader'
import { useSteady } from './useSteady'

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
  /** Changes the data to what the server has just accepted: that shows even if it can't be read again. */
  accept(fields: Partial<NonNullable<T>>): void
}

/**
 * What a service answers for a screen, of an envelope its `data`: asked when the screen opens, and again for another question.
 * Only the newest request counts, and none once the screen is left. What a change has made old is read again in silence.
 * A failure or a refusal is told to the user; what has failed is asked for again when the network returns.
 *
 * `readingOf` sends the requests and drops what is old, `useAsking` says when, and `useReader` has it read again after a change.
 */
export function useLoad<T>(service: () => Promise<T>): Loaded<Opened<T>>
export function useLoad<Q, T>(service: (question: Q) => Promise<T>, question: Q, options?: LoadOptions<Opened<T>>): Loaded<Opened<T>>
export function useLoad<Q, T>(
  service: (question?: Q) => Promise<T>,
  question?: Q,
  options: LoadOptions<Opened<T>> = {},
): Loaded<Opened<T>> {
  const waiting = waitingFor(options)
  const { ready, missing } = waiting
  const asked = JSON.stringify([question])
  const [load, setLoad] = useState<Load<Opened<T>> & { asked: string; ready: boolean }>({ asked, ready, loading: ready, failed: false })
  const isSame = load.asked === asked
  const now = isSame && load.ready === ready ? load : { asked, ready, data: isSame ? load.data : undefined, loading: ready, failed: false }
  if (now !== load) setLoad(now)

  // A reload that was handed out before the question changed asks the new one.
  const latest = useSteady(() => ({ ask: () => service(question).then(opened), data: now.data, options }))
  const reread = () => latest().data !== undefined && read({ isSilent: true })
  const reading = useReader((isInFront) => readingOf(isInFront, reread))

  function read({ isSilent = false } = {}): Promise<void> {
    return reading.read(() => latest().ask(), {
      take(data) {
        const isNews = !isSilent || !isEqual(latest().data, data)
        setLoad((last) => ({ ...last, ...(isNews && { data }), loading: false, failed: false }))
        if (isNews) latest().options.onData?.(data)
      },
      fail(failure) {
        if (isSilent) return
        setLoad((last) => ({ ...last, loading: false, failed: true }))
        showFailure(failure, latest().options)
      },
    })
  }
  const reload = useAsking(asked, waiting, reading, (again) => {
    if (again) setLoad((last) => ({ ...last, loading: true, failed: false }))
    void read()
  })
  const accept = (fields: object) =>
    setLoad((last) => (last.asked === asked ? { ...last, data: Object.assign({}, last.data, fields) } : last))
  useOnReturn(() => void (options.onReturn && ready && reload()))
  useNews(EVENT_BACK_ONLINE, () => void (now.failed && reload()))

  const hasFailed = now.failed || Boolean(missing?.failed)
  const loading = now.loading || Boolean(missing && !missing.failed)
  const emptyType = hasFailed ? 'reload' : loading || !ready ? 'loading' : 'empty'
  return { data: now.data, loading, failed: hasFailed, emptyType, reload, accept }
}
