import { useStateOf } from '@/components/hooks/useStateOf'
import { tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { type Fill, holds, NOTHING, type Row, type Selection, toggled } from './selection'

type Rules<R> = {
  /** What the list is asked for: the ticks belong to its answer. */
  question: unknown
  limit: number
  fill: Fill
  /** The quick selection passes over such a row; a press on it shows `refusal`. */
  isBarred?: (row: R) => boolean
  refusal?: Translated
}

export const tellLimit = (num: number) => tip(translate('一次最多选择{{num}}条进行操作', { num }))

/** The recipes that the user has ticked, by hand or by the quick selection. Another question starts without any: nobody acts on rows that don't show. */
export function useSelection<R extends Row>({ question, limit, fill, isBarred, refusal }: Rules<R>) {
  const [selection, setSelection] = useStateOf<Selection<R>>(question, NOTHING)
  const { picked, isQuick } = selection

  const filled = (before: Selection<R>, loaded: R[]) => {
    const offered = loaded.filter((row) => !isBarred?.(row))
    return { ...before, isQuick: true, picked: fill(before, offered).slice(0, limit) }
  }
  const toggle = (row: R) => {
    const isNew = !holds(picked, row)
    if (isNew && isBarred?.(row)) tip(refusal)
    else if (isNew && picked.length >= limit) tellLimit(limit)
    else setSelection((before) => toggled(before, row))
  }

  return {
    picked,
    isQuick,
    toggle,
    startQuick: (loaded: R[]) => setSelection((before) => filled(before, loaded)),
    /** For every change of the loaded rows: what has left the list is ticked no more. */
    follow: (loaded: R[]) =>
      setSelection((before) => {
        const left = { ...before, picked: before.picked.filter((row) => holds(loaded, row)) }
        return before.isQuick ? filled(left, loaded) : left
      }),
    clear: () => setSelection(NOTHING),
  }
}
