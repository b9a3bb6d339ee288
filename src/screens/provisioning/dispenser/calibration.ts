import { Storage } from '@/core/storage'

const TIP_STORAGE_KEY = 'TIP_STORAGE_KEY'
const WEEK = 7 * 24 * 60 * 60 * 1000

type TipRecord = { timestamp: number; showAgain: boolean }

/** "下次不再提醒" holds for a week. A record that can't be read keeps the tip away. */
export const isTipDue = () =>
  Storage.get<TipRecord | null>(TIP_STORAGE_KEY).then(
    (record) => !record || record.showAgain === true || Date.now() - record.timestamp > WEEK,
    () => false,
  )

export const noteTipRead = (isSilenced: boolean) =>
  Storage.set(TIP_STORAGE_KEY, { timestamp: Date.now(), showAgain: !isSilenced } satisfies TipRecord).catch(() => {})

/** The grams of all shots; none unless each text is a number of 0 or more. A decimal comma counts as a point. */
export function gramsOf(weights: string[]): number[] | undefined {
  const texts = weights.map((weight) => weight.trim().replace(',', '.'))
  return texts.every((text) => /^(\d+\.?\d*|\.\d+)$/.test(text)) ? texts.map(Number) : undefined
}
