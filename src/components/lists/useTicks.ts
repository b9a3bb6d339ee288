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

/** What `usePagedList` says of a list. */
export type Listed<R> = { asked: string; list: R[]; total?: number }

export const NOT_LISTED: Listed<never> = { asked: '', list: [] }

type Rules<R, Q, T> = {
  idOf: (row: T) => ServerId
  /** What can be ticked of a row, when it isn't the row as a whole. */
  partsOf?: (row: R) => T[]
  /** The list's service, and its question without the user's search and filters: they find ticked rows that the list doesn't show. */
  service: (question: Q) => Promise<ApiEnvelope<Page<R>>>
  whole: Omit<Q, keyof Paging>
  limit?: number
  tellFull?: (limit: number) => void
  /** The quick selection begins below the row that was ticked last, if the list shows it, and not at the top. */
  isQuickBelow?: boolean
  /** Such a row can't be ticked; a press on it shows `refusal`. */
  isBarred?: (row: T) => boolean
  refusal?: Translated
}

/** A ticked row, with the question for the whole list that holds it. */
type Tick<T> = { id: string; row: T; whole: string }

/** The quick selection while its mark is on. */
type Quick<R> = Listed<R> & {
  /** The rows that the list has shown since the mark was set. */
  passed: Set<string>
  /** It has reached the limit, and adds nothing more. */
  isFull?: boolean
}

export const tellLimit = (num: number) => tip(translate('一次最多选择{{num}}条进行操作', { num }))

const idsOf = (ticks: Tick<unknown>[]) => new Set(ticks.map(({ id }) => id))

function without<T>(ticks: Tick<T>[], others: Tick<T>[]) {
  const ids = idsOf(others)
  return ticks.filter(({ id }) => !ids.has(id))
}

/**
 * The rows that are ticked for an action. However a tick came, it stays until the user takes it off, the action is done, or an
 * answer with the server's whole list lacks the row.
 */
export function useTicks<R, Q, T = R>(rows: Listed<R>, rules: Rules<R, Q, T>) {
  const { limit = Infinity, tellFull = tellLimit, partsOf = (row) => [row as unknown as T] } = rules
  const [ticked, setTicked] = useState<Tick<T>[]>([])
  const tickedIds = idsOf(ticked)
  const whole = JSON.stringify(rules.whole)
  const { asked, list, total } = rows
  const tickOf = (row: T): Tick<T> => ({ id: String(rules.idOf(row)), row, whole })
  const loaded = list.flatMap(partsOf).map(tickOf)
  const shown = idsOf(loaded)
  const offered = loaded.filter(({ row }) => !rules.isBarred?.(row))
  const add = (more: Tick<T>[]) => setTicked((last) => [...last, ...without(more, last)].slice(0, limit))

  const [quick, setQuick] = useState<Quick<R>>()
  if (quick && quick.asked !== asked) setQuick(undefined)
  else if (quick && !quick.isFull && ticked.length >= limit) setQuick({ ...quick, isFull: true })
  else if (quick && quick.list !== list) {
    // Only a longer list has new rows to tick: in one that was read again, others may stand in the place of what is gone.
    const isFurther = list.length > quick.list.length
    if (isFurther && !quick.isFull) add(offered.slice(offered.findLastIndex(({ id }) => quick.passed.has(id)) + 1))
    setQuick({ ...quick, list, passed: new Set([...quick.passed, ...shown]) })
  }

  /** Unticks what is gone, and gives the rest. */
  const findTicked = async () => {
    const ask = async (question: string) => dataOf(await rules.service({ ...JSON.parse(question), page: 1, size: 9999 }))
    const answers = await Promise.all([...new Set(ticked.map((tick) => tick.whole))].map(ask))
    const rowsOf = (answer: Page<R>) => answer?.content ?? []
    if (answers.some((answer) => answer && rowsOf(answer).length < (answer.totalElements ?? Infinity))) return ticked
    const gone = without(ticked, answers.flatMap(rowsOf).flatMap(partsOf).map(tickOf))
    if (!gone.length) return ticked
    const still = without(ticked, gone)
    setTicked((last) => without(last, gone))
    // An action may have taken all ticked rows away, and the quick selection wasn't meant for those that come later.
    if (!still.length) setQuick(undefined)
    return still
  }
  // As a load, this check runs again after a change that was refused or whose answer was lost.
  useLoad(findTicked, undefined, { tell: 'quiet' })

  const { run } = useAction({ cover: 'toast' })
  /** Goes on with what is ticked, of which the list may have lost sight. A failure doesn't prove that anything is gone. */
  const withTicked = async (goOn: (ticks: Tick<T>[]) => unknown, isDoubtful = false) => {
    let still = ticked
    const look = () => run(async (wait) => void (still = await wait(findTicked().catch(() => ticked))))
    if ((!isDoubtful && ticked.every(({ id }) => shown.has(id))) || (await look())) return goOn(still)
  }
  /** The ticks with which the last action went out. */
  const acted = useRef<typeof ticked>(undefined)

  const toggle = useSteady((row: T) => {
    const tick = tickOf(row)
    if (tickedIds.has(tick.id)) setTicked((last) => without(last, [tick]))
    else if (rules.isBarred?.(row)) tip(rules.refusal)
    else if (ticked.length < limit) add([tick])
    else void withTicked((still) => (still.length < limit ? add([tick]) : tellFull(limit)))
  })

  /** Unticks what was ticked when the screen handed this out. What has been ticked since stays. */
  const clear = () => {
    setTicked((last) => last.filter((tick) => !ticked.includes(tick)))
    setQuick(undefined)
  }

  return {
    picked: ticked.map(({ row }) => row),
    isTicked: (row: T) => tickedIds.has(tickOf(row).id),
    toggle,
    /** Has an action go out for the ticked rows that are still there. */
    act: (send: (picked: T[]) => unknown) => {
      // If the same ticks go out again, the server may have refused them all because of one row that is gone but still shows.
      const isRepeated = acted.current === ticked
      acted.current = ticked
      return withTicked((still) => (still.length ? send(still.map(({ row }) => row)) : tip(translate('请选择'))), isRepeated)
    },
    /** Another question has no answer yet. Nothing is done with the ticks until the user has seen it. */
    isAsking: total === undefined,
    /** Ticks what shows, once. */
    tickShown: () => add(offered),
    isQuick: Boolean(quick),
    /** Ticks what shows, and then what further pages bring; or nothing at all. */
    pressQuick: () => {
      if (quick) return clear()
      if (!list.length) return
      const last = ticked.at(-1)?.id
      add(offered.slice(rules.isQuickBelow ? offered.findIndex(({ id }) => id === last) + 1 : 0))
      setQuick({ asked, list, passed: shown })
    },
    clear,
  }
}
