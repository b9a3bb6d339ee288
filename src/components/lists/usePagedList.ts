import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import type { ApiEnvelope } from '@/services/http/businessRequest'
import { opened } from '@/services/http/dataOf'

import { useBackOnline } from '../hooks/useBackOnline'
import type { Needs } from '../hooks/useLoad'
import { useReader } from '../hooks/useReader'
import { useSteady } from '../hooks/useSteady'
import { showFailure, type Telling } from '../popups/showFailure'
import { NO_ROWS, type Page, type Paging, readPages, type Rows } from './readPages'

type Options<T> = Telling &
  Needs & {
    size?: number
    initPage?: number
    /** Milliseconds without another question before one is asked, where a burst of them is likely. */
    pause?: number
    /** Rows of a later page that have the same value here as an earlier row are left out. */
    uniqKey?: keyof T | ''
  }

type Paged<T> = Rows<T> & {
  /** Names the question that the rows answer. */
  asked: string
  /** Asks for the first page again; never fails. */
  handleRefresh: () => Promise<void>
  /** For what the user confirms, such as a filter: passes it on and asks, also when it is what was asked for before. */
  asking: <V>(set: (value: V) => void) => (value: V) => void
  /** Puts other rows in the place of the list's, such as those of which one was changed. */
  handleUpdateList: (change: (list: T[]) => T[]) => void
  /** Takes out rows that have left the server's list too. */
  removeRows: (isGone: (row: T) => boolean) => void
  /** For a button that asks for the next page. */
  handleLoadMore: () => void
  /** For the `List` that shows the rows. */
  listBinding: {
    refreshing: boolean
    onRefresh: () => void
    onEndReached: () => void
    onEndReachedThreshold: number
    onScrollBeginDrag: () => void
    onMomentumScrollBegin: () => void
  }
}
export type PagedRows<T> = Pick<Paged<T>, 'list' | 'loading' | 'hasError' | 'isLast' | 'listBinding' | 'asked'>

/**
 * The rows of a list that the server gives page by page, for a question that the screen holds. Another question starts the
 * list anew: no row or total of the old one stays. Its requests behave as those of `useLoad`.
 */
export function usePagedList<T, Q extends Partial<Paging>>(
  service: (query: Q) => Promise<ApiEnvelope<Page<T>> | Page<T>>,
  question: Omit<Q, keyof Paging>,
  options: Options<T> = {},
): Paged<T> {
  const missing = options.needs?.find(({ data }) => data === undefined)
  const ready = (options.ready ?? true) && !missing
  const asked = JSON.stringify(question)
  const [shown, setShown] = useState<{ asked?: string; rows: Rows<T> }>({ rows: NO_ROWS })
  const rows = shown.asked === asked ? shown.rows : { ...NO_ROWS, loading: ready }

  const { size = 20, initPage = 1, uniqKey } = options
  const questions = useReader(reread)
  const source = useSteady(() => ({
    ...{ questions, size, initPage, uniqKey },
    ask: (paging: Paging) => service({ ...paging, ...question } as unknown as Q).then(opened) as Promise<Page<T>>,
    show: (next: Rows<T>) => setShown({ asked, rows: next }),
    tell: (failure: unknown) => showFailure(failure, options),
  }))
  const [pages] = useState(() => readPages<T>(source))
  function reread() {
    return pages.reread()
  }

  const mayLoadMore = useRef(false)
  const isOver = useRef(false)
  // Before anything is drawn, or the list would begin by saying that it is empty.
  const isFirst = useRef(true)
  const start = useEffectEvent(() => {
    if (options.pause && !isFirst.current) return setTimeout(() => void (pages.reading() ?? pages.refresh()), options.pause)
    isFirst.current = false
    void pages.refresh()
  })
  useLayoutEffect(() => pages.clear, [asked, pages])
  useLayoutEffect(() => {
    isOver.current = false
    const timer = ready ? start() : undefined
    return () => {
      clearTimeout(timer)
      isOver.current = true
      pages.stop()
    }
  }, [asked, ready, pages])

  const handleRefresh = async () => {
    const before = pages.reading()
    // A question that is set in the same moment asks by itself.
    await Promise.resolve()
    if (isOver.current) return
    if (missing) return void (await missing.reload())
    if (ready && (pages.reading() === before || !pages.reading())) void pages.refresh()
    await pages.reading()
  }
  const loadMore = () => {
    if (!mayLoadMore.current || !ready || rows.loading || rows.isLast) return
    mayLoadMore.current = false
    void pages.more()
  }
  const allowMore = () => {
    mayLoadMore.current = true
  }
  useBackOnline(() => void (rows.hasError && !rows.list.length && handleRefresh()))

  return {
    ...rows,
    hasError: rows.hasError || Boolean(missing?.failed),
    loading: rows.loading || (!ready && !missing?.failed),
    asked,
    handleRefresh,
    asking: (set) => (value) => {
      set(value)
      void handleRefresh()
    },
    handleUpdateList: pages.update,
    removeRows: pages.remove,
    handleLoadMore: () => {
      allowMore()
      loadMore()
    },
    listBinding: {
      refreshing: rows.refreshing,
      onRefresh: () => void handleRefresh(),
      onEndReached: loadMore,
      onEndReachedThreshold: 0.5,
      onScrollBeginDrag: allowMore,
      onMomentumScrollBegin: allowMore,
    },
  }
}
