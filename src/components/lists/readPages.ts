import { EndedError } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import type { PageEnvelope } from '@/services/http/businessRequest'
import { isOld, markOld, readAgain, type Reader } from '@/services/http/changes'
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

/** The pages from the `first` to the `last`, counted from 0, of a list that has `total` rows as far as is known. */
type Stretch = { first: number; last: number; total: number }

/** The rows of a list that the server gives page by page, for whoever holds them. A page counts only once it has come. */
export function readPages<T>(isInFront: Reader['isInFront'], source: () => Source<T>) {
  let rows: Rows<T> = NO_ROWS
  /** How many rows of the server's list lie behind; none before a first page has come. */
  let passed: number | undefined
  /** How often rows were taken out. */
  let removals = 0
  const reading = readingOf(isInFront, () => passed !== undefined && read(shown, true))

  const pagesTo = (last: number): Stretch => ({ first: 0, last, total: Infinity })
  const shown = () => pagesTo(Math.max(1, Math.ceil((passed ?? 0) / source().size)) - 1)
  function next(): Stretch {
    const page = Math.floor((passed ?? 0) / source().size)
    return { first: page, last: page, total: rows.total ?? 0 }
  }

  const show = (change: Partial<Rows<T>>) => {
    rows = { ...rows, ...change }
    source().show(rows)
  }

  /** Reads what is `meant` when it begins, and each time that it has to begin again. */
  function read(meant: () => Stretch, isSilent = false): Promise<void> {
    const { ask, size, initPage, uniqKey } = source()

    /**
     * Reads the pages one after another, which leaves room for the user's own requests. If rows have moved meanwhile, it returns what to
     * read again.
     */
    async function goOver({ first, last, total }: Stretch): Promise<Page<T>[] | Stretch> {
      const answers: Page<T>[] = []
      const before = removals
      for (let number = first; number <= last; number++) {
        const page = await ask({ page: initPage + number, size })
        if (reading.underWay() !== own) return []
        // A row was removed meanwhile: this page may still hold it, and the next page begins elsewhere.
        if (before !== removals) return meant()
        // The total may only fall: if a server's count wavered, the reading would begin again without end.
        const left = Math.min(total, page?.totalElements ?? total)
        if (uniqKey && number > 0 && left < total) {
          // Somebody else has removed rows above, and others have moved up past this page.
          markOld(reading.reader)
          return { first: Math.max(0, first - Math.ceil((total - left) / size)), last, total: left }
        }
        total = left
        answers.push(page)
      }
      return answers
    }

    async function pages() {
      let stretch = meant()
      for (;;) {
        // A covered list waits for the user's return: else every change on the screen above would start the reading again.
        if (isSilent && !isInFront()) throw new EndedError()
        const found = await goOver(stretch)
        if (Array.isArray(found)) return { first: stretch.first, last: stretch.last, answers: found, wasOld: isOld(reading.reader) }
        stretch = found
      }
    }

    const own: Promise<void> = reading.read(pages, {
      take({ first, last, answers, wasOld }) {
        const data = answers.at(-1)
        const isEmpty = !data || data.totalPages === 0
        const came = answers.flatMap((page) => page?.content ?? [])
        const before = rows.list
        const next = isEmpty ? [] : first === 0 && answers.length === 1 ? came : joined(first === 0 ? [] : before, came, source().uniqKey)
        const list = isSilent && isEqual(before, next) ? before : next
        passed = isEmpty ? 0 : (last + 1) * size
        const isLast = !isEmpty && (data.last ?? !data.content?.length)
        show({ list, data, total: data?.totalElements ?? 0, isLast, hasError: false, loading: false, refreshing: false })
        // Only the new page is fresh; the rows above it are still old.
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
    return read(() => pagesTo(0))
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
      await read(next)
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
  // An empty key names no row.
  const isNew = (key: unknown) => key === '' || key == null || (!known.has(key) && known.add(key))
  return all.filter((item) => isNew(item[uniqKey]))
}
