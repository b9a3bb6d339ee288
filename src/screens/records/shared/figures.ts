import { dayText } from '@/core/dates'
import { translate } from '@/i18n/translate'
import type { TimeSpan } from '@/services/cookRecords'

/** A count as a card shows it. */
export const figureOf = (value: unknown): number | '--' => (typeof value === 'number' && value >= 0 ? value : '--')

const HUNDREDTH_OF_AN_HOUR = 36_000

/** Rounded up to two decimals, in whole numbers: as fractions, 1.1 hours would come out as 1.11. */
export const hoursOf = (milliseconds?: number | null): number => Math.ceil((milliseconds ?? 0) / HUNDREDTH_OF_AN_HOUR) / 100

export const spanText = ({ from, to }: TimeSpan) => `${dayText(from)} ${translate('至').trim()} ${dayText(to)}`
