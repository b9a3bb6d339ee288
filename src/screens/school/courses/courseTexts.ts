/*
 * Turns a course's counts and publish time into the short texts that its row shows.
 */
import { dayjs } from '@/core/dates'
import type { Course } from '@/services/courses'

/** A count, short enough for small type; the same in every language. */
export function formatNumber(count: number | null | undefined): string {
  if (typeof count !== 'number' || Number.isNaN(count)) return '0'
  if (count < 100_000) return String(count)
  if (count < 110_000) return '10万'
  // Rounds down to whole steps of 100,000: 250,000 gives 2 × 10, so "20万+".
  if (count < 1_000_000) return `${Math.floor(count / 100_000) * 10}万+`
  if (count < 10_000_000) return `${Math.floor(count / 1_000_000)}百万+`
  if (count < 100_000_000) return `${Math.floor(count / 10_000_000)}千万+`
  return '1亿+'
}

export const publishTimeOf = ({ publishTime }: Course) => (publishTime ? dayjs(publishTime).format('YYYY-MM-DD HH:mm') : '')
