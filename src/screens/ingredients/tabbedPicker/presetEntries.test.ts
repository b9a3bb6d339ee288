/*
 * Checks which chips the presets yield with and without grouping, and for pickers of one kind.
 */
import type { IngredientType } from '@/services/recipes/ingredients'

import { presetEntries } from './presetEntries'

const group = (groupName: string, ingredientType: IngredientType, ...names: string[]) => ({
  groupName,
  ingredientList: names.map((name) => ({ ingredientCode: name, ingredientName: name, ingredientType })),
})
const preItems = [group('liquid', 1, '生抽', '料酒'), group('water', 1, '水'), group('others', 0, '鸡蛋', '番茄'), { ingredientList: null }]

// In the third case 生抽 and 料酒 first merge into a group, which a picker of one kind drops, so 水
// alone is left.
test.each([
  [{ isOneCallThree: true }, ['生抽、料酒', '水', '鸡蛋', '番茄']],
  [{ isOneCallThree: false }, ['生抽', '料酒', '水', '鸡蛋', '番茄']],
  [{ isOneCallThree: true, ingredientType: 1 }, ['水']],
  [{ ingredientType: 0 }, ['鸡蛋', '番茄']],
] as const)('the chips of a picker with %j', (params, titles) => {
  expect(presetEntries({ preItems, ...params }).map(({ title }) => title)).toEqual(titles)
})
