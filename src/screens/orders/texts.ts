import { momentText } from '@/core/dates'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { Price } from '@/services/orders'

/** An amount as the server writes it. */
export const yuanText = (amount?: Price | null) => `¥ ${amount ?? ''}`

export const timeText = (time?: number | string | null) => momentText(time, '')

/** A number and its translated unit, a blank between. */
export const withUnit = (number: string | number | null | undefined, unit: string) => `${number ?? ''} ${translate(unit).trim()}`

export const runsText = (runs?: string | number | null) => joinPieces(runs ?? '', translate('次'))

export const signed = (number?: number | null) => `${number && number > 0 ? '+' : ''}${number ?? ''}`
