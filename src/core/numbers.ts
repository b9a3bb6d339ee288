/** Rounds by the digits that a person reads, a half away from zero: 1.005 gives 1.01 at two decimals. */
export function roundTo(value: number, decimals: number): number {
  if (!Number.isFinite(value)) return value
  const size = shiftPoint(Math.round(shiftPoint(Math.abs(value), decimals)), -decimals)
  return value < 0 && size ? -size : size
}

function shiftPoint(value: number, places: number): number {
  const [digits, exponent = 0] = String(value).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}

export const clamp = (value: number, least: number, most: number): number => Math.max(least, Math.min(value, most))

export const saveOneDecimal = (value: number): number => roundTo(value, 2)

/** The whole part of a price and, when there are any, its decimals. */
export const splitPrice = (price?: number | string | null): string[] => (price ? String(price).split('.') : [])
