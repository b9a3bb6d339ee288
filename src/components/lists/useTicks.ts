import { useState } from 'react'

import { tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import type { ServerId } from '@/services/recipes/ServerId'

import { useLoad } from '../hooks/useLoad'
import { useSteady } from '../hooks/useSteady'
import type { Page } from './readPages'
import { filled, hasLeft, NO_TICKS, type Place, type QuickStart, type Tickable, tickedOf, type Ticks, toggled, without } from './ticks'

/** What `usePagedList` says of a list. */
export type Listed<R> = { asked: string; list: R[]; total?: number }

export const NOT_LISTED: Listed<never> = { asked: '', list: [] }

type Rules<R, Q> = {
  idOf: (row: R) => ServerId
  /** The list's own: finds again what another question hides. */
  service: (question: Q) => Promise<ApiEnvelope<Page<R>>>
  limit?: number
  quickStart?: QuickStart
  /** Rows that are loaded later don't join the quick selection. */
  isOnce?: boolean
  /** The quick selection passes over such a row; a press on it shows `refusal`. */
  isBarred?: (row: R) => boolean
  refusal?: Translated
}

type Entry<R> = Tickable & { row: R }

export const tellLimit = (num: number) => tip(translate('一次最多选择{{num}}条进行操作', { num }))

const idsOf = (entries: Tickable[]) => new Set(entries.map(({ id }) => id))

/**
 * The rows that are ticked for an action. What a finger has ticked stays through searches, filters and reloads, also while the
 * list doesn't show it. Only what has left the server's list is ticked no more.
 */
export function useTicks<R, Q>(rows: Listed<R>, rules: Rules<R, Q>) {
  const { limit = Infinity, quickStart = 'anew', isOnce = false } = rules
  const [ticks, setTicks] = useState<Ticks<Entry<R>>>(NO_TICKS)
  const ticked = tickedOf(ticks)
  const tickedIds = idsOf(ticked)
  const entryOf = (row: R): Entry<R> => ({ id: String(rules.idOf(row)), row })
  const { asked, list, total } = rows
  const loaded = list.map(entryOf)

  const fill = (before: Ticks<Entry<R>>) => {
    const offered = loaded.filter(({ row }) => !rules.isBarred?.(row))
    return filled(before, offered, quickStart, limit)
  }

  const [seen, setSeen] = useState<{ list?: R[]; places: Map<string, Place> }>({ places: new Map() })
  /** The question that the screen opens with, before any search or filter. */
  const [whole] = useState(asked)
  const placeOf = ({ id }: Tickable) => seen.places.get(id)!
  const leftOut = idsOf(ticks.leftOut)
  /** Without a limit the quick selection means all that is left, until nothing is: an action may have taken them away. */
  const goesOn = limit === Infinity && loaded.some(({ id }) => !leftOut.has(id))

  /** What was ticked or left out in the list of a question, and has left it by a newer answer. */
  const goneFrom = (question: string, answer: Entry<R>[], length: number) => {
    const found = idsOf(answer)
    const read = { length: found.size, total: length }
    // An exception that is forgotten too early would be ticked again.
    const known = goesOn && question === whole && found.size >= length ? [...ticked, ...ticks.leftOut] : ticked
    return known.filter((entry) => !found.has(entry.id) && placeOf(entry).asked === question && hasLeft(placeOf(entry), read))
  }

  if (total !== undefined && seen.list !== list) {
    const shown = idsOf(loaded)
    const still = without(ticks, goneFrom(asked, loaded, total), goesOn)
    const byItself = still.byItself.filter((entry) => shown.has(entry.id) || placeOf(entry).asked === asked)
    setTicks(still.isQuick ? fill({ ...still, byItself }) : { ...still, byItself })
    setSeen({ list, places: new Map([...seen.places, ...loaded.map(({ id }, at) => [id, { asked, at, total }] as const)]) })
  }

  /** Looks for what the list doesn't show where it was ticked. */
  const findHidden = async () => {
    const shown = idsOf(loaded)
    const places = ticked.filter(({ id }) => !shown.has(id)).map(placeOf)
    const goneSince = async (question: string) => {
      const size = Math.max(...places.filter((place) => place.asked === question).map(({ at }) => at)) + 20
      const page = dataOf(await rules.service({ ...JSON.parse(question), page: 1, size }))
      return goneFrom(question, (page?.content ?? []).map(entryOf), page?.totalElements ?? 0)
    }
    const questions = new Set(places.map((place) => place.asked))
    const gone = (await Promise.all([...questions].map(goneSince))).flat()
    setTicks((last) => without(last, gone, goesOn))
    return gone.length
  }
  // So it is read again when the list is, after a change whose answer was lost.
  useLoad(findHidden, undefined, { tell: 'quiet' })

  const toggle = useSteady((row: R) => {
    const entry = entryOf(row)
    const isNew = !tickedIds.has(entry.id)
    if (isNew && rules.isBarred?.(row)) tip(rules.refusal)
    else if (isNew && ticked.length >= limit) tellLimit(limit)
    else setTicks((last) => toggled(last, entry))
  })

  return {
    picked: ticked.map(({ row }) => row),
    isTicked: (row: R) => tickedIds.has(entryOf(row).id),
    toggle,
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
