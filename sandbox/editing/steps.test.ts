import { getIngredientAutoDescription } from '@/screens/lanes/shared/autoDescriptions'
import { setToken } from '@/services/http/tokens'
import { updateDeviceProduct } from '@/services/recipes/combinations'
import { batchCopy, 批量K5R28转换菜谱 } from '@/services/recipes/library'
import { convSpec, updateIngredient } from '@/services/recipes/specs'

import { useKitchenUnits } from '../../tests/useKitchenUnits'
import { combinations } from '../recipes/combinations'
import { kitchenIn, recipeNamed } from '../recipes/kitchens'
import type { Recipe } from '../recipes/records'

const sandbox = useKitchenUnits()
const { code: combinationCode } = combinations.r28

test.each<[string, (recipe: Recipe) => Promise<unknown>, string]>([
  [
    'a conversion',
    ({ recipeId, specs }) => convSpec({ merchantId: '1001', recipeId, specValue: specs[0]!.specValue! * 5 }),
    '手动投放盐 15克、白胡椒粉 2.5克、小葱 50克',
  ],
  [
    'the replacement of an ingredient',
    ({ specs: [spec] }) => {
      const line = spec!.lines.find(({ ingredientName }) => ingredientName === '白胡椒粉')!
      return updateIngredient({ ...line, specId: spec!.specId, ingredientCode: '0201000000002', ingredientName: '水' })
    },
    '自动投放水 0.5克，手动投放盐 3克、小葱 10克',
  ],
  [
    'a change of the machine',
    ({ recipeId }) => updateDeviceProduct({ recipeId, combinationCode, productNameList: [] }),
    '自动投放盐 3克，手动投放白胡椒粉 0.5克、小葱 10克',
  ],
  [
    'a copy for another machine',
    ({ recipeId }) => batchCopy({ recipeIds: [recipeId], deviceProduct: { combinationCode } }),
    '自动投放盐 3克，手动投放白胡椒粉 0.5克、小葱 10克',
  ],
  [
    'a conversion for another machine',
    ({ recipeId }) => 批量K5R28转换菜谱({ merchantId: '1001', orgId: '1001', recipeIds: [recipeId] }),
    '自动投放盐 3克，手动投放白胡椒粉 0.5克、小葱 10克',
  ],
])('after %s the steps say who adds what, as the app does, and a recorded mark is still there', async (_, change, last) => {
  const { world, control } = sandbox()
  setToken(control.signIn('noodle', '1001'))
  const recipe = recipeNamed(world, '家常扬州炒饭')
  recipe.specs[0]!.program.ingredientSteps!.unshift({ id: 1, index: 1, pointTime: 1, data: { description: '', ingredients: [] } })
  const { recipes } = kitchenIn(world, '1001')
  const count = recipes.length
  expect(await change(recipe)).toMatchObject({ code: 0 })
  world.moveClock(5000)

  const changed = kitchenIn(world, '1001').recipes.length > count ? recipes[0]! : recipe
  const steps = changed.specs.at(-1)!.program.ingredientSteps!.map(({ data }) => data!)
  expect(steps.map(({ description }) => description)).toEqual(steps.map(({ ingredients }) => getIngredientAutoDescription(ingredients!)))
  expect([steps[0]!.description, steps.at(-1)!.description]).toEqual(['', last])
})
