/*
 * Writes times as days and spans of days; a missing time, or 0, becomes "--".
 */
import { dayjs } from '@/core/dates'
import { translate } from '@/i18n/translate'
import type { TimeSpan } from '@/services/cookRecords'

export const dayText = (time?: number | string | null) => (time ? dayjs(time).format('YYYY-MM-DD') : '--')

export const spanText = ({ from, to }: TimeSpan) => `${dayText(from)} ${translate('至').trim()} ${dayText(to)}`
