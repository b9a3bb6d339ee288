import { isEqual } from '@/core/isEqual'
import type { PageEnvelope } from '@/services/http/businessRequest'
import type { Reader } from '@/services/http/changes'
import { readingOf } from '@/services/http/readingOf'

export type Page<T> = Partial<PageEnvelope<T>> | null | undefined
export type Paging = { page: number; size: number }

export type Rows<T> = {
  list: T[]
  /** Absent until the server has said it. */
  total?: number
  /** The newest page as it came. */
  data?: Page<T>
  loading: boolean
  /** What is loading is the first page. */
  refreshing: boolean
  hasError: boolean
  isLast: boolean
}

export const NO_ROWS: Rows<never> = { list: [], loading: false, refreshing: false, hasError: false, isLast: false }

type Source<T> = {
  /** Asks for one page of the list that is meant now. */
  ask(paging: Paging): Promise<Page<T>>
  /** How many rows a page has, and the number of the first one. */
  size: number
  initPage: number
  /** Rows of a later page that have the same value here as an earlier row are left out. */
  uniqKey?: keyof T | ''
  show(rows: Rows<T>): void
  tell(failure: unknown): void
}

/** The rows of a list that the server gives page by page, for whoever holds them. A page counts only once it has come. */
export function readPages<T>(isInFront: Reader['isInFront'], source: () => Source<T>) {
  let rows: Rows<T> = NO_ROWS
  /** How many rows of the server's list lie behind; none before a first page has come. */
  let passed: number | undefined
  const shown = () => Math.max(1, Math.ceil((passed ?? 0) / source().size))
  const reading = readingOf(isInFront, () => passed !== undefined && read(() => [0, shown() - 1], true))

  const show = (change: Partial<Rows<T>>) => {
    rows = { ...rows, ...change }
    source().show(rows)
  }

  /** Reads the pages from the `first` to the `last`, counted from 0, both as they stand when the request goes. */
  function read(bounds: () => [first: number, last: number], isSilent = false): Promise<void> {
    const { ask, size, initPage } = source()
    const pages = () => {
      const [first, last] = bounds()
      const numbers = Array.from({ length: last - first + 1 }, (_, at) => first + at)
      return Promise.all(numbers.map((number) => ask({ page: initPage + number, size }))).then((answers) => ({ first, last, answers }))
    }
    return reading.read(pages, {
      take({ first, last, answers }) {
        const data = answers.at(-1)
        const isEmpty = !data || data.totalPages === 0
        const came = answers.flatMap((page) => page?.content ?? [])
        const before = rows.list
        const next = isEmpty ? [] : first === 0 && answers.length === 1 ? came : joined(first === 0 ? [] : before, came, source().uniqKey)
        const list = isSilent && isEqual(before, next) ? before : next
        passed = isEmpty ? 0 : (last + 1) * size
        const isLast = !isEmpty && (data.last ?? !data.content?.length)
        show({ list, data, total: data?.totalElements ?? 0, isLast, hasError: false, loading: false, refreshing: false })
      },
      fail(failure) {
        if (isSilent) return
        show({ hasError: true, loading: false, refreshing: false })
        source().tell(failure)
      },
    })
  }

  const refresh = () => {
    passed = undefined
    show({ isLast: false, loading: true, refreshing: true })
    return read(() => [0, 0])
  }

  return {
    ...{ reader: reading.reader, underWay: reading.underWay, stop: reading.stop },
    refresh,
    /** Forgets the rows, for another list. */
    clear() {
      rows = NO_ROWS
      passed = undefined
    },
    /** The next page; after a first one that failed, the first. */
    async more() {
      if (rows.loading || rows.isLast) return
      if (passed === undefined) return void (await refresh())
      show({ loading: true })
      const next = () => Math.floor((passed ?? 0) / source().size)
      // The rows above are old too when it takes the place of a silent read, or is asked again after a change.
      let isOld = reading.underWay() !== undefined
      await read(() => {
        const first = isOld ? 0 : next()
        isOld = true
        return [first, next()]
      })
    },
    /** Puts other rows in the place of the list's, such as those of which one was changed. */
    update: (change: (list: T[]) => T[]) => show({ list: change(rows.list) }),
    /** Takes out rows that have left the server's list too; paging goes on where the following rows now stand. */
    remove(isGone: (row: T) => boolean) {
      const list = rows.list.filter((row) => !isGone(row))
      const gone = rows.list.length - list.length
      if (passed !== undefined) passed = Math.max(0, passed - gone)
      show({ list, total: rows.total && Math.max(0, rows.total - gone) })
      // Without rows there is nothing to scroll for more.
      if (gone && !list.length && !rows.isLast) void refresh()
    },
  }
}

function joined<T>(list: T[], more: T[], uniqKey: keyof T | '' | undefined): T[] {
  const all = [...list, ...more]
  if (!uniqKey) return all
  const known = new Set<unknown>()
  return all.filter((item) => !known.has(item[uniqKey]) && known.add(item[uniqKey]))
}
