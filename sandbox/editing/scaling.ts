import { type Spec, stepsOf } from '../recipes/records'
import { changeUses, usageOf } from './steps'

/** How closely foods, seasonings and times follow the output weight: 1 is in proportion. */
export type Coefficients = { foods: number; seasonings: number; times: number }

export const IN_PROPORTION: Coefficients = { foods: 1, seasonings: 1, times: 1 }

/** The way down undoes the way up. */
function factorOf(from: number, to: number, coefficient: number): number {
  const growth = 1 + (Math.abs(to - from) / Math.min(from, to)) * coefficient
  return to >= from ? growth : 1 / growth
}

/** Up to the tenth of a gram that a machine can dose. */
const dosed = (grams: number) => Math.ceil(Number((grams * 10).toFixed(6))) / 10

/** Turns a spec that makes `from` kg into one that makes `to`. */
export function scale(spec: Spec, from: number, to: number, { foods, seasonings, times }: Coefficients) {
  const scaled = (grams: number, kind?: number | null) => dosed(grams * factorOf(from, to, kind === 0 ? foods : seasonings))
  const agreeing = spec.lines.filter((line) => usageOf(spec, line) === line.ingredientQuantity)
  changeUses(spec, (used) => ({ ...used, ingredientQuantity: scaled(used.ingredientQuantity ?? 0, used.ingredientType) }))
  for (const line of spec.lines) {
    if (line.ingredientQuantity === null) continue
    line.ingredientQuantity = agreeing.includes(line) ? usageOf(spec, line) : scaled(line.ingredientQuantity, line.ingredientType)
  }

  // Steps of different seconds stay in different seconds. Wider gaps between them are left to the app.
  let last = { before: -1, after: -1 }
  for (const step of stepsOf(spec).sort((one, other) => (one.index ?? 0) - (other.index ?? 0))) {
    const before = step.index ?? 0
    if (before !== last.before) last = { before, after: Math.max(last.after + 1, Math.ceil(before * factorOf(from, to, times) - 1e-9)) }
    step.index = step.pointTime = last.after
  }
}
