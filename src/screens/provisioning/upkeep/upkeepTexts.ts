import { translate } from '@/i18n/translate'
import type { DictionaryEntry } from '@/services/catering'
import type { UpkeepIngredient, UpkeepRecordDetail, UpkeepTiming } from '@/services/upkeep'

/** The server writes the keys now as numbers, now as texts. */
export const timingName = (timings: DictionaryEntry[], timing: UpkeepTiming | null | undefined) =>
  timings.find(({ key }) => String(key) === String(timing))?.value

export function theoreticalWeightText({ systemFeedWeight, systemFeedErrorRange: num }: UpkeepRecordDetail): string {
  if (!systemFeedWeight) return '-'
  return num && num > 0 ? `${systemFeedWeight}g（${translate('±{{num}}g正常', { num })}）` : `${systemFeedWeight}g`
}

/** A seasoning's slot, with the burners that it serves. */
export function slotText({ potTypeNoName, stoves }: UpkeepIngredient): string {
  const burners = stoves?.map(({ stoveCodeName }) => stoveCodeName).join('、')
  return `${potTypeNoName ?? ''} （${burners || translate('默认')}）`
}
