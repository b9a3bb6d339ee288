/** Rounds to two decimals, by the digits that a person reads: 2.345 gives 2.35. */
export function saveOneDecimal(value: number): number {
  const cents = Number(`${Math.abs(value)}e2`)
  return Number.isNaN(cents) ? Number(value.toFixed(2)) : (Math.sign(value) * Math.round(cents)) / 100
}

/** The whole part of a price and, when there are any, its decimals. */
export const splitPrice = (price?: number | string | null): string[] => (price ? String(price).split('.') : [])
