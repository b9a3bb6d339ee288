import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { SeasoningSlot } from '@/services/dispenser'

type Amount = SeasoningSlot & { vol: string }

/**
 * A seasoning to dispense, with its grams as typed so far. The last line is the one that the keys edit. `portion` tells an amount that was
 * typed anew from an equal one that is being dispensed.
 */
export type DispenseLine = Amount & { portion: object }

export const newLine = (slot: SeasoningSlot): DispenseLine => ({ ...slot, vol: '0', portion: {} })

const AMOUNT = /^(0|[1-9]\d{0,4})(\.\d{0,2})?$/

/** A key that would spoil the amount is ignored. */
export function withKey(amount: string, key: string): string {
  if (amount === '0' && /[1-9]/.test(key)) return key
  return AMOUNT.test(amount + key) ? amount + key : amount
}

export const withAmount = (lines: DispenseLine[], change: (amount: string) => string) =>
  lines.map((line, index) => (index === lines.length - 1 ? { ...line, vol: change(line.vol) } : line))

/** Empty while the current amount is one that its slot can dispense. */
export function rangeMessageOf(lines: Amount[]): Translated {
  const { vol, min, max } = lines.at(-1) ?? {}
  if (min != null && Number(vol) < min) return translate('投料不能低于{{slot0}}g', { slot0: min })
  if (max != null && Number(vol) > max) return translate('投料不能超过{{slot0}}g', { slot0: max })
  return ''
}

export const hasLine = (lines: DispenseLine[], slot: SeasoningSlot) => lines.some(({ igreCode }) => igreCode === slot.igreCode)

/** Why a seasoning can't be chosen now; empty when it can. */
export function objectionTo(slot: SeasoningSlot, lines: DispenseLine[]): Translated {
  if (hasLine(lines, slot)) return translate('用料已存在')
  const message = rangeMessageOf(lines)
  return message && joinPieces(lines.at(-1)?.igreName ?? '', message)
}
