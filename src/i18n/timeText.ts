import { momentText } from '@/core/dates'

import { joinPieces } from './joinPieces'
import { translate } from './translate'

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Minutes and seconds as a clock shows them: 65 gives 01:05. */
export const getTimeBySecond = (seconds: number): string => `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`

export const getTimeText = (seconds: number): string =>
  translate('{{minute}}分{{second}}秒', { minute: Math.floor(seconds / 60), second: Math.floor(seconds % 60) })

/** A length of time in words, without the minutes while there are none. */
export function getTimeBySecondCN(seconds: number): string {
  const length = Math.abs(seconds)
  return length < 60 ? translate('{{second}}秒', { second: Math.floor(length) }) : getTimeText(length)
}

const NO_BREAK = '\u00a0'

/** When a machine began something and, if they are known, the seconds that it took. */
export function startAndLengthText(time: number | null | undefined, seconds: number | null | undefined): string {
  if (seconds == null) return momentText(time)
  const taken = joinPieces(translate('耗时'), getTimeBySecondCN(seconds))
  return `${momentText(time)}（${taken.replaceAll(' ', NO_BREAK)}）`
}
