import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'
import { opened } from '@/services/http/dataOf'

import { useBackOnline } from '../hooks/useBackOnline'
import { showFailure, type Telling } from '../popups/showFailure'

type Page<T> = Partial<PageEnvelope<T>> | null | undefined

type Options<T, Q> = Telling & {
  /** The fields of the first request; those given to a refresh join them and stay. */
  initParams?: Partial<Q>
  /** Fields that the screen holds itself: whenever they differ, the list starts anew. */
  query?: Partial<Q>
  size?: number
  initPage?: number
  /** Rows of a later page that have the same value here as an earlier row are left out. */
  uniqKey?: keyof T | ''
  sendOnInit?: boolean
  readyToRequest?: boolean
  onTotalChange?: (total: number) => void
  onListChange?: (list: T[]) => void
  onRefreshEnd?: () => void
}

type Shown<T, Q> = {
  list: T[]
  data?: Page<T>
  /** The fields of the request that the rows answer, without its paging. */
  answered?: Partial<Q>
  total: number
  loading: boolean
  /** What is loading is the first page. */
  refreshing: boolean
  hasError: boolean
  isLast: boolean
}

export type PagedRows<T> = Pick<ReturnType<typeof usePagedList<T, object>>, 'list' | 'loading' | 'hasError' | 'isLast' | 'listBinding'>

/** The rows of a list that the server gives page by page. Only the newest request counts, and a page only once it has come. */
export function usePagedList<T, Q extends object>(
  service: (query: Q) => Promise<ApiEnvelope<Page<T>> | Page<T>>,
  options: Options<T, Q> = {},
) {
  const { initParams = {}, query, sendOnInit = true, readyToRequest = true } = options
  const [shown, setShown] = useState<Shown<T, Q>>({ list: [], total: 0, loading: false, refreshing: false, hasError: false, isLast: false })
  /** What is shown, who is asked and who is told, as an answer or a late caller finds them. */
  const latest = useRef(shown)
  const owner = useRef({ service, ...options })
  useLayoutEffect(() => {
    owner.current = { service, ...options }
  })
  const show = (change: Partial<Shown<T, Q>>) => {
    latest.current = { ...latest.current, ...change }
    setShown(latest.current)
  }

  const kept = useRef<Partial<Q>>(initParams)
  /** How many rows of the server's list lie behind; none before a first page has come. */
  const passed = useRef<number>(undefined)
  /** Rows taken out since the newest request went, of which its answer may not know. */
  const removed = useRef<T[]>([])
  const mayLoadMore = useRef(false)
  const newest = useRef<Promise<unknown>>(undefined)

  /** False when a newer request, or the end of the screen, has made this one idle. */
  const request = async (): Promise<boolean> => {
    const { size = 20, initPage = 1, uniqKey } = owner.current
    const isFirst = passed.current === undefined
    const pagesBehind = Math.floor((passed.current ?? 0) / size)
    const fields = { ...kept.current, ...owner.current.query }
    const answer = owner.current.service({ size, page: initPage + pagesBehind, ...fields } as Q).then(opened) as Promise<Page<T>>
    newest.current = answer
    removed.current = []
    show({ isLast: false, loading: true, refreshing: isFirst })
    const outcome = await answer.then(
      (data) => ({ data }),
      (failure: unknown) => ({ failure }),
    )
    if (newest.current !== answer) return false
    if ('failure' in outcome) {
      show({ hasError: true, loading: false, refreshing: false })
      showFailure(outcome.failure, owner.current)
      return true
    }

    const { data } = outcome
    const isEmpty = !data || data.totalPages === 0
    const rows = (data?.content ?? []).filter((row) => !uniqKey || !removed.current.some((gone) => gone[uniqKey] === row[uniqKey]))
    const list = isEmpty ? [] : isFirst ? rows : joined(latest.current.list, rows, uniqKey)
    const total = data?.totalElements ?? 0
    passed.current = isEmpty ? undefined : Math.max(0, (pagesBehind + 1) * size - removed.current.length)
    const isLast = !isEmpty && (data.last ?? !rows.length)
    show({ list, data, answered: fields, total, isLast, hasError: false, loading: false, refreshing: false })
    owner.current.onTotalChange?.(total)
    owner.current.onListChange?.(list)
    return true
  }

  const handleRefresh = async (fields?: Partial<Q>) => {
    const isReady = owner.current.readyToRequest ?? true
    if (isReady && isPlain(fields)) kept.current = { ...kept.current, ...fields }
    passed.current = undefined
    if (!isReady || (await request())) owner.current.onRefreshEnd?.()
  }
  const loadMore = () => {
    const { loading, isLast } = latest.current
    if (loading || isLast || !mayLoadMore.current || owner.current.readyToRequest === false) return
    mayLoadMore.current = false
    void request()
  }
  const allowMore = () => {
    mayLoadMore.current = true
  }

  /** Takes out rows that have left the server's list too; paging goes on where the following rows now stand. Needs `uniqKey`. */
  const removeRows = (isGone: (row: T) => boolean) => {
    const { list, total } = latest.current
    const gone = list.filter(isGone)
    removed.current = [...removed.current, ...gone]
    if (passed.current !== undefined) passed.current = Math.max(0, passed.current - gone.length)
    show({ list: list.filter((row) => !gone.includes(row)), total: Math.max(0, total - gone.length) })
    owner.current.onTotalChange?.(latest.current.total)
    // Without rows there is nothing to scroll for more.
    if (gone.length && !latest.current.list.length && !latest.current.isLast) void handleRefresh()
  }

  // Before anything is drawn, or the list would begin by saying that it is empty.
  const start = useEffectEvent(() => {
    passed.current = undefined
    if (sendOnInit && readyToRequest) void request()
  })
  const asked = JSON.stringify(query)
  useLayoutEffect(() => start(), [sendOnInit, readyToRequest, asked])
  useLayoutEffect(() => () => void (newest.current = undefined), [])
  useBackOnline(() => void (shown.hasError && passed.current === undefined && handleRefresh()))

  return {
    ...shown,
    handleRefresh,
    /** Puts other rows in the place of the list's, such as those of which one was changed. */
    handleUpdateList: (list: T[] | ((rows: T[]) => T[])) => show({ list: Array.isArray(list) ? list : list(latest.current.list) }),
    removeRows,
    /** For a button that asks for the next page. */
    handleLoadMore: () => {
      allowMore()
      loadMore()
    },
    /** For the `List` that shows the rows. */
    listBinding: {
      refreshing: shown.refreshing,
      onRefresh: () => void handleRefresh(),
      onEndReached: loadMore,
      onEndReachedThreshold: 0.5,
      onScrollBeginDrag: allowMore,
      onMomentumScrollBegin: allowMore,
    },
  }
}

/** A refresh may be handed an event, which holds no fields. */
const isPlain = (value: unknown) => typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

function joined<T>(list: T[], more: T[], uniqKey: keyof T | '' | undefined): T[] {
  const all = [...list, ...more]
  if (!uniqKey) return all
  const known = new Set<unknown>()
  return all.filter((item) => !known.has(item[uniqKey]) && known.add(item[uniqKey]))
}
