/*
 * Keeps the rows, the page number and the kind of work in progress for a paged list. Mounting
 * requests page 0; later calls go through begin, which marks the work before it sends the request,
 * and the answer clears it.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { showFailure } from '@/components/showFailure'
import type { PageEnvelope } from '@/services/businessRequest'
import type { PageQuery } from '@/services/spaceUsers'

type Work = 'first' | 'refresh' | 'more'

/** The rows of a list that the server gives in pages, counted from 0. Only the newest request counts. */
export function usePages<T>(service: (query: PageQuery) => Promise<PageEnvelope<T>>) {
  const [list, setList] = useState<{ rows: T[]; page: number; isLast: boolean }>({ rows: [], page: 0, isLast: true })
  const [work, setWork] = useState<Work | undefined>('first')
  const newest = useRef<Promise<unknown>>(undefined)

  const request = (page: number) => {
    const answer = service({ page, size: 10 })
    newest.current = answer
    const settle = (apply: () => void) => {
      // If page 1 is pending when a reload asks for page 0, the late page 1 is dropped here, so
      // its rows aren't appended to the new list.
      if (newest.current !== answer) return
      setWork(undefined)
      apply()
    }
    answer.then(
      ({ content, number = page, last = false }) =>
        settle(() => setList(({ rows }) => ({ rows: page ? [...rows, ...content] : content, page: number, isLast: last }))),
      (failure) => settle(() => showFailure(failure)),
    )
  }
  const start = useEffectEvent(() => request(0))
  useEffect(() => {
    start()
    // After unmounting no answer matches, so neither state nor a failure message follows.
    return () => void (newest.current = undefined)
  }, [])

  const begin = (kind: Work, page: number) => {
    setWork(kind)
    request(page)
  }
  return {
    ...list,
    work,
    // Starts even during other work, whereas refresh and loadMore do nothing then. A failed
    // loadMore leaves the page number, so the next one asks for the same page.
    reload: () => begin('first', 0),
    refresh: () => !work && begin('refresh', 0),
    loadMore: () => !work && !list.isLast && begin('more', list.page + 1),
  }
}
