/*
 * Checks that skuText joins a quantity with its unit in the language set just before, without a
 * separate plural, and that 'MIN' gets its word from the fallback label.
 */
import { setLanguage } from '@/i18n/translate'
import type { Sku } from '@/services/quotas'

import { skuText } from './durationLabels'

test.each([
  ['en', ['1 month(s)', '3 month(s)', '2 year(s)', '5 min']],
  ['zh', ['1 个月', '3 个月', '2 年', '5 分钟']],
])('a unit of time has one word for every number (%s)', async (language, texts) => {
  await setLanguage(language)
  const skus: Sku[] = [
    { qty: 1, unit: 'MONTH' },
    { qty: 3, unit: 'MONTH' },
    { qty: 2, unit: 'YEAR' },
    { qty: 5, unit: 'MIN' },
  ]
  expect(skus.map((sku) => skuText(sku))).toEqual(texts)
})
