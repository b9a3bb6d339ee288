import { EndedError } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import type { PageEnvelope } from '@/services/http/businessRequest'
import { isOld, readAgain, type Reader, staysOld } from '@/services/http/changes'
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
  /** How often rows were taken out. */
  let removals = 0
  const shown = () => Math.max(1, Math.ceil((passed ?? 0) / source().size))
  const reading = readingOf(isInFront, () => passed !== undefined && read(() => [0, shown() - 1], true))

  const show = (change: Partial<Rows<T>>) => {
    rows = { ...rows, ...change }
    source().show(rows)
  }

  /**
   * Reads the pages from the `first` to the `last`, counted from 0, both as they stand when the request goes. One after another, they
   * leave room for what the user asks meanwhile.
   */
  function read(bounds: () => [first: number, last: number], isSilent = false): Promise<void> {
    const { ask, size, initPage, uniqKey } = source()
    let isAgain = false
    let wasOld = false
    async function pages(): Promise<{ first: number; last: number; answers: Page<T>[] }> {
      // What the user changes on another screen would begin it anew over and over. The return does.
      if (isSilent && isAgain && !isInFront()) throw new EndedError()
      isAgain = true
      const [first, last] = bounds()
      const answers: Page<T>[] = []
      const before = removals
      let total = first > 0 ? (rows.total ?? 0) : Infinity
      for (let number = first; number <= last; number++) {
        const page = await ask({ page: initPage + number, size })
        if (reading.underWay() !== own) break
        // It may still hold the row, and the next page begins elsewhere.
        if (before !== removals) return pages()
        const gone = total - (page?.totalElements ?? total)
        if (uniqKey && number > 0 && gone > 0) {
          // Somebody else has removed rows above, and others have moved up past this page.
          number = Math.max(0, number - Math.ceil(gone / size)) - 1
          staysOld(reading.reader)
        } else answers.push(page)
        // Never more again: a server whose count wavers would have it go back without end.
        total = Math.min(total, page?.totalElements ?? total)
      }
      wasOld = isOld(reading.reader)
      return { first, last, answers }
    }
    const own: Promise<void> = reading.read(pages, {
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
        // The rows above still are.
        if (first > 0 && wasOld) readAgain(reading.reader)
      },
      fail(failure) {
        if (isSilent) return
        show({ hasError: true, loading: false, refreshing: false })
        source().tell(failure)
      },
    })
    return own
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
      await read(() => [next(), next()])
    },
    /** Puts other rows in the place of the list's, such as those of which one was changed. */
    update: (change: (list: T[]) => T[]) => show({ list: change(rows.list) }),
    /** Takes out rows that have left the server's list too; paging goes on where the following rows now stand. */
    remove(isGone: (row: T) => boolean) {
      const list = rows.list.filter((row) => !isGone(row))
      const gone = rows.list.length - list.length
      if (gone) removals += 1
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
