import { setLanguage } from '@/i18n/translate'
import type { Sku } from '@/services/quotas'

import { skuText } from './durationLabels'

test.each([
  ['en', ['1 month', '3 months', '2 years', '5 min']],
  ['fr', ['1 mois', '3 mois', '2 ans', '5 min']],
  ['zh', ['1 个月', '3 个月', '2 年', '5 分钟']],
])('one and several units of time (%s)', async (language, texts) => {
  await setLanguage(language)
  const skus: Sku[] = [
    { qty: 1, unit: 'MONTH' },
    { qty: 3, unit: 'MONTH' },
    { qty: 2, unit: 'YEAR' },
    { qty: 5, unit: 'MIN' },
  ]
  expect(skus.map((sku) => skuText(sku))).toEqual(texts)
})
