/*
 * Drives the sandbox kitchen through the app's own services and checks what happens to the cooking
 * steps when a recipe or its machine changes. The tests sign in to a fresh world, take a recipe
 * straight from its records, call a service and then read those same records again instead of a
 * response. Two concerns run through them: the text of a step must agree with who feeds its
 * ingredients, and start and end conditions must suit the machine. Fixtures are altered in place
 * before the call, so the order of set-up, call and check matters.
 */
import { getIngredientAutoDescription } from '@/screens/lanes/shared/autoDescriptions'
import { setToken } from '@/services/http/tokens'
import { updateDeviceProduct } from '@/services/recipes/combinations'
import { updateAutoState } from '@/services/recipes/ingredients'
import { batchCopy, 批量K5R28转换菜谱 } from '@/services/recipes/library'
import { convSpec, updateIngredient } from '@/services/recipes/specs'

import { useKitchenUnits } from '../../tests/useKitchenUnits'
import { combinations } from '../recipes/combinations'
import { kitchenIn, recipeNamed } from '../recipes/kitchens'
import { ON_KEY, type Recipe } from '../recipes/records'

/**
 * Called once here to set up the units; the tests then call the returned function to get their
 * world and its controls.
 */
const sandbox = useKitchenUnits()
const { code: combinationCode } = combinations.r28

// The third column is the text of the last step. A conversion to five times the spec value turns 3
// g of salt into 15 g, 0.5 g of pepper into 2.5 g and 10 g of spring onion into 50 g.
test.each<[string, (recipe: Recipe) => Promise<unknown>, string]>([
  [
    'a conversion',
    ({ recipeId, specs }) => convSpec({ merchantId: '1001', recipeId, specValue: specs[0]!.specValue! * 5 }),
    '手动投放盐 15克、白胡椒粉 2.5克、小葱 50克',
  ],
  [
    'the replacement of an ingredient',
    ({ specs: [spec] }) => {
      // The line is spread into the update so that its quantity stays. The water therefore takes
      // over the 0.5 g of the pepper, and because the machine feeds it, it moves to the front of
      // the text.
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
  // This step has no ingredients. It must survive the changes, since only a step that loses its
  // last ingredient may disappear.
  recipe.specs[0]!.program.ingredientSteps!.unshift({ id: 1, index: 1, pointTime: 1, data: { description: '', ingredients: [] } })
  const { recipes } = kitchenIn(world, '1001')
  // The length is noted as a number before the change, because the list itself may grow during the
  // call.
  const count = recipes.length
  expect(await change(recipe)).toMatchObject({ code: 0 })
  world.moveClock(5000)

  // A copy or conversion for another machine adds a recipe, which is expected at the front of the
  // list; the other changes alter the recipe already held.
  const changed = kitchenIn(world, '1001').recipes.length > count ? recipes[0]! : recipe
  // The last spec is the one to look at: a conversion adds its result behind the existing specs.
  const steps = changed.specs.at(-1)!.program.ingredientSteps!.map(({ data }) => data!)
  // The sandbox writes its texts with its own code, so they are compared with what the app's
  // function makes of the same ingredients.
  expect(steps.map(({ description }) => description)).toEqual(steps.map(({ ingredients }) => getIngredientAutoDescription(ingredients!)))
  expect([steps[0]!.description, steps.at(-1)!.description]).toEqual(['', last])
})

// The flags say which key conditions and temperatures remain after the move to a machine. Where a
// flag is false, the matching condition must become null, or the step would wait for something
// that cannot happen there.
test.each<[machine: keyof typeof combinations, startsOnKey: boolean, endsOnKey: boolean, hasTemperature: boolean]>([
  ['r28', true, true, true],
  ['boxes', true, false, true],
  ['stirrer', false, true, false],
  ['stove', false, false, false],
])('on the machine "%s" no step waits in vain, and off is off', async (machine, startsOnKey, endsOnKey, hasTemperature) => {
  const { world, control } = sandbox()
  setToken(control.signIn('noodle', '1001'))
  const recipe = recipeNamed(world, '控温宫保鸡丁')
  const [heated, cooled] = recipe.specs[0]!.program.deviceSteps!
  // Looked up by its condition before the update, which may clear that very condition; the
  // reference still leads to the step afterwards.
  const fed = recipe.specs[0]!.program.ingredientSteps!.find(({ startCondition }) => startCondition === ON_KEY)!
  Object.assign(heated!, { startCondition: ON_KEY, stopHeating: true })
  // The temperature of 0 stands for heating turned off. It must stay as it is on a machine with
  // temperatures and become power 0 on one without.
  Object.assign(cooled!, { endCondition: ON_KEY, stopHeating: true, data: { temperature: '0', cookScene: '1', speed: '1' } })
  await updateDeviceProduct({ recipeId: recipe.recipeId, combinationCode: combinations[machine].code, productNameList: [] })

  const [start, end] = [startsOnKey ? ON_KEY : null, endsOnKey ? ON_KEY : null]
  expect(fed).toMatchObject({ startCondition: start })
  const hot = hasTemperature ? 'temperature=180' : null
  // The stop of heating belongs to the wait for a key: it stays true where the start condition
  // stays and becomes null together with it.
  expect(heated).toMatchObject({ startCondition: start, endCondition: hot, stopHeating: startsOnKey || null })
  expect(cooled).toMatchObject({ endCondition: end, stopHeating: endsOnKey || null })
  expect(cooled!.data).toEqual(hasTemperature ? { temperature: '0', cookScene: '1', speed: '1' } : { power: '0', speed: '1' })
})

test('on a machine without boxes their foods go in at the same second, each once and as that machine feeds them', async () => {
  const { world, control } = sandbox()
  setToken(control.signIn('noodle', '1001'))
  const recipe = recipeNamed(world, '菜盒青椒肉丝')
  const { program } = recipe.specs[0]!
  const [first, second] = program.feedBoxSteps!.map(({ data }) => data!)
  const salt = { ingredientCode: '0202000000001', ingredientName: '盐', ingredientType: 1, ingredientQuantity: 2, auto: false }
  // The third box holds salt marked as not automatic and a second helping of an ingredient from
  // the first box. Afterwards the salt must be marked anew for this machine, and the doubled
  // ingredient must be named once.
  first!.feedBoxs!.push({ feedBoxId: 3, feedBoxName: '三号菜盒', ingredients: [salt, { ...first!.feedBoxs![0]!.ingredients![1]! }] })
  // A description written by the user has to outlast the move, although the other texts are made
  // afresh.
  Object.assign(second!, { description: '青椒最后放', customizeDescription: true })
  await updateDeviceProduct({ recipeId: recipe.recipeId, combinationCode, productNameList: [] })

  expect(program.feedBoxSteps).toEqual([])
  expect(program.ingredientSteps!.map(({ index, data }) => [index, data!.description])).toEqual([
    [20, '自动投放食用油 35克'],
    [32, '自动投放盐 2克，手动投放猪里脊 300克、生姜 16克'],
    [75, '青椒最后放'],
    [120, '自动投放生抽 15克、料酒 10克'],
  ])
  expect(program.ingredientSteps![2]!.data).not.toHaveProperty('feedBoxs')
})

test.each<[ingredient: string, recipe: string, byMachine: string, byHand: string]>([
  ['食用油', '控温宫保鸡丁', '自动投放食用油 40克', '手动投放食用油 40克'],
  ['招牌红油', '红油豆腐', '自动投放招牌红油 10克', '手动投放招牌红油 10克'],
])('the steps follow who feeds %s', async (name, recipeName, byMachine, byHand) => {
  const { world, control } = sandbox()
  setToken(control.signIn('noodle', '1001'))
  const { ingredientCode } = kitchenIn(world, '1001').library.find(({ ingredientName }) => ingredientName === name)!
  // A function, so that the step is searched for again after each switch; a change can replace the
  // ingredient objects.
  const used = () =>
    recipeNamed(world, recipeName)
      .specs[0]!.program.ingredientSteps!.map(({ data }) => data!)
      .find(({ ingredients }) => ingredients!.some((one) => one.ingredientCode === ingredientCode))
  // The last row switches back to the machine, which shows that the change works in both
  // directions and leaves nothing behind.
  for (const [auto, description] of [
    [1, byMachine],
    [0, byHand],
    [1, byMachine],
  ] as const) {
    await updateAutoState({ customized: 1, ingredientCode, auto })
    // An array in toMatchObject must also agree in length, so this step has to hold exactly one
    // ingredient.
    expect(used()).toMatchObject({ description, ingredients: [{ auto: Boolean(auto) }] })
  }
})
