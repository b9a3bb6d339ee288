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
export type Listed<R> = { asked: string; list: R[]; total?: number; loading: boolean }

export const NOT_LISTED: Listed<never> = { asked: '', list: [], loading: true }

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
  const loaded = rows.list.map(entryOf)
  const isAsking = rows.loading && !loaded.length

  const fill = (before: Ticks<Entry<R>>) => {
    const offered = loaded.filter(({ row }) => !rules.isBarred?.(row))
    return filled(before, offered, quickStart, limit)
  }

  const [seen, setSeen] = useState<{ list?: R[]; places: Map<string, Place> }>({ places: new Map() })
  const placeOf = ({ id }: Tickable) => seen.places.get(id)!
  if (!isAsking && seen.list !== rows.list) {
    const { asked, list, total = Infinity } = rows
    const shown = idsOf(loaded)
    const missing = ticked.filter(({ id }) => !shown.has(id))
    const gone = missing.filter((entry) => placeOf(entry).asked === asked && hasLeft(placeOf(entry), { length: shown.size, total }))
    const leftOut = missing.filter((entry) => placeOf(entry).asked !== asked && ticks.byItself.includes(entry))
    const still = without(ticks, [...gone, ...leftOut])
    // Nothing takes the place of what an action may have taken away.
    setTicks(gone.length ? { ...still, isQuick: false } : still.isQuick ? fill(still) : still)
    setSeen({ list, places: new Map([...seen.places, ...loaded.map(({ id }, at) => [id, { asked, at, total }] as const)]) })
  }

  /** Looks for what the list doesn't show where it was ticked. */
  const findHidden = async () => {
    const shown = idsOf(loaded)
    const hidden = ticked.filter(({ id }) => !shown.has(id))
    const goneFrom = async (asked: string) => {
      const sought = hidden.filter((entry) => placeOf(entry).asked === asked)
      const size = Math.max(...sought.map((entry) => placeOf(entry).at)) + 20
      const page = dataOf(await rules.service({ ...JSON.parse(asked), page: 1, size }))
      const found = idsOf((page?.content ?? []).map(entryOf))
      const read = { length: found.size, total: page?.totalElements ?? 0 }
      return sought.filter((entry) => !found.has(entry.id) && hasLeft(placeOf(entry), read))
    }
    const questions = new Set(hidden.map((entry) => placeOf(entry).asked))
    const gone = (await Promise.all([...questions].map(goneFrom))).flat()
    if (gone.length) setTicks((last) => without(last, gone))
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
    /** The answer to another question is on its way. Nothing is done with the ticks until the user has seen it. */
    isAsking,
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
