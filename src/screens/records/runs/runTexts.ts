import { roundTo } from '@/core/numbers'
import { getTimeBySecondCN, startAndLengthText } from '@/i18n/timeText'
import { type UnitSystem, unitTransValue, weightUnit } from '@/screens/recipe-editor/shared/units'
import type { CookTask } from '@/services/cookRecords'

/** For the list, which counts a second that has begun. */
export const startText = ({ cookTime, timeCost }: CookTask) =>
  startAndLengthText(cookTime, typeof timeCost === 'number' ? Math.ceil(timeCost / 1000) : null)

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
