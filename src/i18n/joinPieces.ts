import type { Translated } from '@/core/translated'

import { asIs, getLanguage } from './translate'

/** The languages that part words by blanks, and what they want behind a number: the first four write its unit right there. */
const afterNumber: Record<string, string> = { en: '', es: '', fr: '', ko: '', de: ' ', it: ' ', th: ' ' }
/** Slashes, currency signs and whatever opens hold on to the next piece. A quotation mark opens when no word stands before it. */
const holdsNext = /[/~～¥￥$€„«(（[【《]$|(^|\s)["“]$/
/** Slashes, punctuation, degrees, whatever closes and a Korean particle hold on to the piece before. */
const holdsLast = /^[/~～,，.…;；:：!?°℃℉%”»)）\]】》]|^["“]$|^을 /

/** Thai writes its own words without blanks. */
const betweenThai = /[\u0E00-\u0E7F]\n[\u0E00-\u0E7F]/

const westernMarks: Record<string, string | undefined> = { '：': ':', '，': ',' }
const frenchMarks: typeof westernMarks = { ...westernMarks, '：': ' :', ':': ' :' }

/** The pieces of one line, each with the blank in front that the current language wants there. */
export function spacePieces<P extends (string | number)[]>(...pieces: P): { [At in keyof P]: string } {
  const afterDigit: string | undefined = afterNumber[getLanguage()]
  const marks = getLanguage() === 'fr' ? frenchMarks : westernMarks
  let last = ''
  return pieces.map(String).map((piece) => {
    if (!piece) return piece
    const together =
      afterDigit === undefined ||
      !last ||
      /\s$/.test(last) ||
      /^\s/.test(piece) ||
      holdsNext.test(last) ||
      holdsLast.test(piece) ||
      betweenThai.test(`${last}\n${piece}`)
    const blank = together ? '' : /\d$/.test(last) ? afterDigit : ' '
    last = piece
    return blank + ((afterDigit !== undefined && marks[piece]) || piece)
  }) as { [At in keyof P]: string }
}

/** Puts texts and values together into one line, as the current language writes it. */
export const joinPieces = (...pieces: (string | number)[]): Translated => asIs(spacePieces(...pieces).join(''))
