import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import type { ApiEnvelope, PageEnvelope } from '@/services/http/businessRequest'

import { showFailure } from '../popups/showFailure'

type Options<T, Q> = {
  /** The fields of the first request; those given to a refresh join them and stay. */
  initParams?: Partial<Q>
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

type Shown<T> = { list: T[]; data?: PageEnvelope<T>; total: number; loading: boolean; hasError: boolean; isLast: boolean }

/** The rows of a list that the server gives page by page. Only the newest request counts, and a page only once it has come. */
export function usePagedList<T, Q extends object>(
  service: (query: Q) => Promise<ApiEnvelope<PageEnvelope<T>>>,
  options: Options<T, Q> = {},
) {
  const { initParams = {}, size = 20, initPage = 1, uniqKey, sendOnInit = true, readyToRequest = true } = options
  const [shown, setShown] = useState<Shown<T>>({ list: [], total: 0, loading: false, hasError: false, isLast: false })
  /** What is shown and who is told, as an answer finds them. */
  const latest = useRef(shown)
  const owner = useRef(options)
  useLayoutEffect(() => {
    owner.current = options
  })
  const show = (change: Partial<Shown<T>>) => {
    latest.current = { ...latest.current, ...change }
    setShown(latest.current)
  }

  const query = useRef<Partial<Q>>(initParams)
  const lastQuery = useRef('')
  const nextPage = useRef(initPage)
  const mayLoadMore = useRef(false)
  const newest = useRef<Promise<unknown>>(undefined)

  /** False when a newer request, or the end of the screen, has made this one idle. */
  const request = async (fields?: Partial<Q>): Promise<boolean> => {
    if (!readyToRequest) return true
    query.current = { ...query.current, ...fields }
    const asked = JSON.stringify(query.current)
    if (latest.current.isLast && asked === lastQuery.current) return true
    lastQuery.current = asked

    const page = nextPage.current
    const answer = service({ size, page, ...query.current } as Q)
    newest.current = answer
    show({ isLast: false, loading: true })
    const [envelope, failure] = await answer.then(
      (given) => [given, given.code === 0 ? undefined : new Error(given.msg)] as const,
      (reason) => [undefined, reason ?? new Error()] as const,
    )
    if (newest.current !== answer) return false
    if (failure || !envelope) {
      show({ hasError: true, loading: false })
      showFailure(failure)
      return true
    }

    const { data } = envelope
    const rows = data.content ?? []
    const list = data.totalPages === 0 ? [] : page === initPage ? rows : joined(latest.current.list, rows, uniqKey)
    nextPage.current = data.totalPages === 0 ? initPage : page + 1
    show({ list, data, total: data.totalElements, isLast: data.totalPages !== 0 && data.last, hasError: false, loading: false })
    owner.current.onTotalChange?.(data.totalElements)
    owner.current.onListChange?.(list)
    return true
  }

  const handleRefresh = async (fields?: Partial<Q>) => {
    lastQuery.current = ''
    nextPage.current = initPage
    if (await request(isPlain(fields) ? fields : undefined)) owner.current.onRefreshEnd?.()
  }
  const loadMore = () => {
    if (latest.current.loading || !mayLoadMore.current) return
    mayLoadMore.current = false
    void request()
  }
  const allowMore = () => {
    mayLoadMore.current = true
  }

  // Before anything is drawn, or the list would begin by saying that it is empty.
  const start = useEffectEvent(() => {
    nextPage.current = initPage
    if (sendOnInit) void request()
  })
  useLayoutEffect(() => start(), [sendOnInit, readyToRequest])
  useLayoutEffect(() => () => void (newest.current = undefined), [])

  return {
    ...shown,
    handleRefresh,
    /** Puts other rows in the place of the list's, such as those of which one was changed. */
    handleUpdateList: (list: T[]) => show({ list }),
    /** For the `List` that shows the rows. */
    listBinding: {
      refreshing: shown.loading,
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
