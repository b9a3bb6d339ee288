import { useRef, useState } from 'react'

import { tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import type { ServerId } from '@/services/recipes/ServerId'

import { useAction } from '../hooks/useAction'
import { useLoad } from '../hooks/useLoad'
import { useSteady } from '../hooks/useSteady'
import type { Page, Paging } from './readPages'
import { filled, NO_TICKS, type QuickStart, type Tickable, tickedOf, type Ticks, toggled, without } from './ticks'

/** What `usePagedList` says of a list. */
export type Listed<R> = { asked: string; list: R[]; total?: number }

export const NOT_LISTED: Listed<never> = { asked: '', list: [] }

type Rules<R, Q, T> = {
  idOf: (row: T) => ServerId
  /** What can be ticked of a row, when it isn't the row as a whole. */
  partsOf?: (row: R) => T[]
  /** The list's own, and its question without the user's search and filters: they find again what the list doesn't show. */
  service: (question: Q) => Promise<ApiEnvelope<Page<R>>>
  whole: Omit<Q, keyof Paging>
  limit?: number
  tellFull?: (limit: number) => void
  quickStart?: QuickStart
  /** Rows that are loaded later don't join the quick selection. */
  isOnce?: boolean
  /** The quick selection passes over such a row; a press on it shows `refusal`. */
  isBarred?: (row: T) => boolean
  refusal?: Translated
}

/** With the question that brought the row, and the one for the whole list. */
type Entry<T> = Tickable & { row: T; asked: string; whole: string }

export const tellLimit = (num: number) => tip(translate('一次最多选择{{num}}条进行操作', { num }))

const idsOf = (entries: Tickable[]) => new Set(entries.map(({ id }) => id))

/**
 * The rows that are ticked for an action. What a finger has ticked stays through searches, filters and reloads, also while the
 * list doesn't show it. Only what an answer with the server's whole list lacks is ticked no more.
 */
export function useTicks<R, Q, T = R>(rows: Listed<R>, rules: Rules<R, Q, T>) {
  const { limit = Infinity, tellFull = tellLimit, quickStart = 'anew', isOnce = false } = rules
  const { partsOf = (row) => [row as unknown as T] } = rules
  /** Without a limit the quick selection means all that there is. */
  const meansAll = limit === Infinity
  const [ticks, setTicks] = useState<Ticks<Entry<T>>>(NO_TICKS)
  const ticked = tickedOf(ticks)
  const tickedIds = idsOf(ticked)
  const whole = JSON.stringify(rules.whole)
  const { asked, list, total } = rows
  const entryOf = (row: T): Entry<T> => ({ id: String(rules.idOf(row)), row, asked, whole })
  const loaded = list.flatMap(partsOf).map(entryOf)
  const shown = idsOf(loaded)

  const fill = (before: Ticks<Entry<T>>) => {
    const offered = loaded.filter(({ row }) => !rules.isBarred?.(row))
    return filled(before, offered, quickStart, limit)
  }

  const [seen, setSeen] = useState<Listed<R>>(NOT_LISTED)
  if (total !== undefined && seen.list !== list) {
    const isOther = seen.asked !== asked
    const byItself = [...ticks.byItself, ...(ticks.aside ?? []).filter(({ id }) => !tickedIds.has(id))]
    const isMeant = ({ id, asked: own }: Entry<T>) => shown.has(id) || own === asked || (!isOther && tickedIds.has(id))
    const meant = byItself.filter(isMeant).slice(0, limit - ticks.byHand.length)
    const still = { ...ticks, byItself: meant, aside: byItself.filter((entry) => !isMeant(entry)) }
    // In a list that is only read again, others may stand in the place of what an action has taken away.
    setTicks(ticks.isQuick && (meansAll || isOther || list.length > seen.list.length) ? fill(still) : still)
    setSeen({ asked, list })
  }

  /** Unticks what is gone, and gives the rest. */
  const findTicked = async () => {
    const ask = async (question: string) => dataOf(await rules.service({ ...JSON.parse(question), page: 1, size: 9999 }))
    const answers = await Promise.all([...new Set(ticked.map((entry) => entry.whole))].map(ask))
    const rowsOf = (answer: Page<R>) => answer?.content ?? []
    if (answers.some((answer) => answer && rowsOf(answer).length < (answer.totalElements ?? Infinity))) return ticked
    const found = idsOf(answers.flatMap(rowsOf).flatMap(partsOf).map(entryOf))
    const still = ticked.filter(({ id }) => found.has(id))
    const gone = ticked.filter(({ id }) => !found.has(id))
    // An action may have taken them all away: what comes later isn't meant any more.
    setTicks((last) => without(last, gone, meansAll && still.length > 0))
    return still
  }
  // So it is read again when the list is, after a change whose answer was lost.
  useLoad(findTicked, undefined, { tell: 'quiet' })

  const { run } = useAction({ cover: 'toast' })
  /** Goes on with what is ticked, of which the list may have lost sight. A failure doesn't prove that anything is gone. */
  const withTicked = async (goOn: (entries: Entry<T>[]) => unknown, isDoubtful = false) => {
    let still = ticked
    const look = () => run(async (wait) => void (still = await wait(findTicked().catch(() => ticked))))
    if ((!isDoubtful && ticked.every(({ id }) => shown.has(id))) || (await look())) return goOn(still)
  }
  /** With what an action went out last. */
  const acted = useRef<typeof ticks>(undefined)

  const toggle = useSteady((row: T) => {
    const entry = entryOf(row)
    const isNew = !tickedIds.has(entry.id)
    const change = () => setTicks((last) => toggled(last, entry))
    if (isNew && rules.isBarred?.(row)) tip(rules.refusal)
    else if (!isNew || ticked.length < limit) change()
    else void withTicked((still) => (still.length < limit ? change() : tellFull(limit)))
  })

  return {
    picked: ticked.map(({ row }) => row),
    isTicked: (row: T) => tickedIds.has(entryOf(row).id),
    toggle,
    /** Has an action go out for the ticked rows that are still there. */
    act: (send: (picked: T[]) => unknown) => {
      // The server may have refused them all for one that is gone and still shows.
      const isRepeated = acted.current === ticks
      acted.current = ticks
      return withTicked((still) => (still.length ? send(still.map(({ row }) => row)) : tip(translate('请选择'))), isRepeated)
    },
    /** Another question has no answer yet. Nothing is done with the ticks until the user has seen it. */
    isAsking: total === undefined,
    isQuick: ticks.isQuick,
    leftOut: ticks.leftOut.map(({ row }) => row),
    /** Ticks what shows, and nothing that is still on its way. */
    startQuick: () => {
      if (loaded.length) setTicks((last) => fill({ ...(quickStart === 'anew' ? NO_TICKS : last), isQuick: !isOnce }))
    },
    /** Unticks what was ticked when the screen handed this out. What has been ticked since stays. */
    clear: () =>
      setTicks(({ byHand, byItself }) => ({
        ...NO_TICKS,
        byHand: byHand.filter((entry) => !ticks.byHand.includes(entry)),
        byItself: byItself.filter((entry) => !ticks.byItself.includes(entry)),
      })),
  }
}
