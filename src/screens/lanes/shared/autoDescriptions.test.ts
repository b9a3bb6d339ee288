/*
 * Pins down the exact wording of the texts for ingredients and feed boxes in several languages,
 * because these texts are stored with the steps.
 */
import { setLanguage } from '@/i18n/translate'

import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { getFeedBoxAutoDescription, getIngredientAutoDescription } from './autoDescriptions'

useKitchenUnits()

const pepper = { ingredientName: '青椒', ingredientQuantity: 1500 }
const salt = { ingredientName: '盐', ingredientQuantity: 5, auto: true }
/**
 * A 1 counts as automatic just like true, since only truthiness is looked at.
 */
const soy = { ingredientName: '生抽', ingredientQuantity: 12.5, auto: 1 }

// Pepper comes first in the rows but last in the text, as automatic rows lead. A group without
// rows leaves no comma behind, and a missing quantity reads 0.
test.each([
  { rows: [pepper, salt, soy], isImperial: false, text: '自动投放盐 5克、生抽 12.5克，手动投放青椒 1.5千克' },
  { rows: [pepper, { ingredientName: '葱' }], isImperial: true, text: '手动投放青椒 3.31磅、葱 0盎司' },
  { rows: [], isImperial: false, text: '' },
])('the stored tip reads "$text"', ({ rows, isImperial, text }) => expect(getIngredientAutoDescription(rows, isImperial)).toBe(text))

test('outside Chinese a blank parts amount and unit, and the commas stay', async () => {
  await setLanguage('en')
  expect(getIngredientAutoDescription([salt, soy, pepper])).toMatch(/盐 5 克、生抽 12\.5 克，.*青椒 1\.5 千克$/)
})

// The blank after the opening words depends on the language, while the mark between the names does
// not.
test.each([
  ['zh', '自动投放A、B'],
  ['en', 'Auto-feed A、B'],
  ['ko', '자동 투입 A、B'],
])('the boxes that the device empties, in %s', async (language, text) => {
  await setLanguage(language)
  expect(getFeedBoxAutoDescription(['A', 'B'].map((feedBoxName) => ({ feedBoxId: feedBoxName, feedBoxName })))).toBe(text)
})
