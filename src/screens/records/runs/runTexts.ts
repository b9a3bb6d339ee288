import { momentText } from '@/core/dates'
import { roundTo } from '@/core/numbers'
import { joinPieces } from '@/i18n/joinPieces'
import { getTimeBySecondCN } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { type UnitSystem, unitTransValue, weightUnit } from '@/screens/recipe-editor/shared/units'
import type { CookTask } from '@/services/cookRecords'

const NO_BREAK = '\u00a0'

/** For the list, which counts a second that has begun. */
export function startText({ cookTime, timeCost }: CookTask): string {
  if (typeof timeCost !== 'number') return momentText(cookTime)
  const taken = joinPieces(translate('耗时'), getTimeBySecondCN(Math.ceil(timeCost / 1000)))
  return `${momentText(cookTime)}（${taken.replaceAll(' ', NO_BREAK)}）`
}

/** For the detail, which counts whole seconds. */
export const durationText = (milliseconds?: number | null) =>
  typeof milliseconds === 'number' ? getTimeBySecondCN(milliseconds / 1000) : '--'

/** In kg or in pounds; in kg too as long as the server's formula for pounds is not known. */
export function cookedAmountText(grams: number | null | undefined, unitSystem: UnitSystem): string {
  if (!grams) return '--'
  const [kilograms, unit] = [roundTo(grams / 1000, 3), weightUnit(unitSystem)]
  const converted = unitTransValue(unit, 'kg', kilograms)
  return converted === undefined ? `${kilograms}kg` : `${roundTo(converted, 3)}${unit}`
}
