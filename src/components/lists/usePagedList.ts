import { type RefObject, useLayoutEffect, useRef, useState } from 'react'

import { EVENT_BACK_ONLINE } from '@/core/eventBus'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { readAgain } from '@/services/http/changes'
import { opened } from '@/services/http/dataOf'

import { useOnReturn } from '../hooks/useIsInFront'
import type { Needs } from '../hooks/useLoad'
import { useNews } from '../hooks/useNews'
import { useAsking, useReader, waitingFor } from '../hooks/useReader'
import { useSteady } from '../hooks/useSteady'
import { showFailure, type Telling } from '../popups/showFailure'
import type { ListHandle } from './ListProps'
import { NO_ROWS, type Page, type Paging, readPages, type Rows } from './readPages'

type Options<T> = Telling &
  Needs & {
    size?: number
    initPage?: number
    /** Rows of a later page that have the same value here as an earlier row are left out. */
    uniqKey?: keyof T | ''
    /** Reads the rows again in silence whenever the user returns to the screen. */
    onReturn?: boolean
  }

type Paged<T> = Rows<T> & {
  /** Names the question that the rows answer. */
  asked: string
  /** Asks for the first page again; never fails. */
  handleRefresh: () => Promise<void>
  /** For what the user confirms, such as a filter: passes it on and asks from the top, also when it is what was asked for before. */
  asking: <V>(set: (value: V) => void) => (value: V) => void
  /** Puts other rows in the place of the list's, such as those of which one was changed. */
  handleUpdateList: (change: (list: T[]) => T[]) => void
  /** Takes out rows that have left the server's list too. */
  removeRows: (isGone: (row: T) => boolean) => void
  /** For a button that asks for the next page. */
  handleLoadMore: () => void
  /** For the `List` that shows the rows. */
  listBinding: {
    ref: RefObject<ListHandle | null>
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
 * list anew: no row or total of the old one stays. Its requests behave as those of `useLoad`: `readPages` sends them and keeps
 * the rows, `useAsking` says when, and `useReader` has the rows read again after a change.
 */
export function usePagedList<T, Q extends Partial<Paging>>(
  service: (query: Q) => Promise<ApiEnvelope<Page<T>> | Page<T>>,
  question: Omit<Q, keyof Paging>,
  options: Options<T> = {},
): Paged<T> {
  const waiting = waitingFor(options)
  const { ready, missing } = waiting
  const asked = JSON.stringify(question, narrowing)
  const [shown, setShown] = useState<{ asked?: string; rows: Rows<T> }>({ rows: NO_ROWS })
  const rows = shown.asked === asked ? shown.rows : { ...NO_ROWS, loading: ready }

  const { size = 20, initPage = 1, uniqKey } = options
  const source = useSteady(() => ({
    ...{ size, initPage, uniqKey },
    ask: (paging: Paging) => service({ ...paging, ...question } as unknown as Q).then(opened) as Promise<Page<T>>,
    show: (next: Rows<T>) => setShown({ asked, rows: next }),
    tell: (failure: unknown) => showFailure(failure, options),
  }))
  const pages = useReader((isInFront) => readPages<T>(isInFront, source))
  useLayoutEffect(() => pages.clear, [asked, pages])
  const handleRefresh = useAsking(asked, waiting, pages, () => ready && pages.refresh())
  useOnReturn(() => void (options.onReturn && readAgain(pages.reader)))
  useNews(EVENT_BACK_ONLINE, () => void (rows.hasError && !rows.list.length && handleRefresh()))

  const view = useRef<ListHandle>(null)
  const mayLoadMore = useRef(false)
  const allowMore = () => {
    mayLoadMore.current = true
  }
  const loadMore = () => {
    if (!mayLoadMore.current || !ready || rows.loading || rows.isLast) return
    mayLoadMore.current = false
    void pages.more()
  }

  return {
    ...rows,
    hasError: rows.hasError || Boolean(missing?.failed),
    loading: rows.loading || (!ready && !missing?.failed),
    asked,
    handleRefresh,
    asking: (set) => (value) => {
      view.current?.scrollToOffset({ offset: 0, animated: false })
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
      ref: view,
      refreshing: rows.refreshing,
      onRefresh: () => void handleRefresh(),
      onEndReached: loadMore,
      onEndReachedThreshold: 0.5,
      onScrollBeginDrag: allowMore,
      onMomentumScrollBegin: allowMore,
    },
  }
}

/** An empty field narrows a list no more than an absent one. */
const narrowing = (_field: string, value: unknown) => (value === '' || value === null ? undefined : value)
