/*
 * Checks the debts of output weights against a sandbox kitchen: a test notes a debt, changes the
 * foods or the weight straight in the sandbox's records, has the debt paid and reads the same
 * record again. The debts sit in a map of the module, so one that is left unpaid outlives the call
 * that failed to pay it.
 */
import { setToken } from '@/services/http/tokens'

import { recipeNamed } from '../../../../sandbox/recipes/kitchens'
import { usedInSteps } from '../../../../sandbox/recipes/records'
import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { oweWeight, payOwedWeights, weigh } from './owedWeights'

const sandbox = useKitchenUnits()
beforeEach(() => setToken(sandbox().control.signIn('noodle', '1001')))

const opened = () => {
  const { recipeId, specs } = recipeNamed(sandbox().world, '番茄炒蛋')
  return { specs, spec: specs[0]!, ids: { recipeId, specId: specs[0]!.specId } }
}

// The foods weigh 0.5 kg as they come and 1 kg when doubled. The 9 matches neither, so a 9 at the
// end means that the weight was left alone.
test.each([
  { change: 'other amounts', times: 2, source: 2, weight: 1 },
  { change: 'the same foods', times: 1, source: 2, weight: 9 },
  { change: 'other amounts under a typed weight', times: 2, source: 1, weight: 9 },
  { change: 'other amounts, saved again as the first answer got lost', times: 2, source: 2, weight: 1, isRepeated: true },
])('steps with $change leave a weight of $weight', async ({ times, source, weight, isRepeated }) => {
  const { spec, ids } = opened()
  Object.assign(spec, { specValue: 9, specValueSource: source })
  // A copy, as the next line multiplies the amounts in place and the debt must keep the steps from
  // before that.
  oweWeight(ids, structuredClone(spec.program))
  for (const used of usedInSteps(spec)) used.ingredientQuantity! *= times
  // These steps are already doubled, and comparing with them would find no change. As a debt is
  // open, `oweWeight` drops the steps instead, and the weight is worked out regardless.
  if (isRepeated) oweWeight(ids, structuredClone(spec.program))
  await weigh(ids)
  expect(spec).toMatchObject({ specValue: weight, specValueSource: source })
})

test('foods that are put back get their old weight back, also after a save whose answer got lost', async () => {
  const { spec, ids } = opened()
  const scale = (times: number) => {
    oweWeight(ids, structuredClone(spec.program))
    for (const used of usedInSteps(spec)) used.ingredientQuantity! *= times
  }
  Object.assign(spec, { specValue: 0.5, specValueSource: 2 })
  sandbox().control.addFault({ path: '/recipe/recipe/spec/update', times: 1, lost: true })
  scale(2)
  await expect(weigh(ids)).rejects.toThrow()
  expect(spec.specValue).toBe(1)
  // The failed save left its debt open, so this second note clears `before`. Compared with the
  // very first steps, the foods would look unchanged and the weight would stay at 1.
  scale(0.5)
  await weigh(ids)
  expect(spec.specValue).toBe(0.5)
})

test('a weight that cannot be saved holds up what starts from it, until its spec is gone', async () => {
  const { specs, ids } = opened()
  oweWeight(ids)
  specs[0]!.specValue = 9
  sandbox().control.refuse('/recipe/recipe/spec/update', '服务繁忙')
  await expect(payOwedWeights(ids.recipeId)).rejects.toThrow('服务繁忙')
  // With the spec gone from the list, the debt is forgotten without an attempt to save.
  specs.shift()
  await payOwedWeights(ids.recipeId)
})

test('it holds up nobody who may no longer change the recipe, and waits for who may', async () => {
  const { spec, ids } = opened()
  const { control } = sandbox()
  oweWeight(ids)
  Object.assign(spec, { specValue: 9, specValueSource: 2 })
  // This account's update is forbidden, which `payOwedWeights` swallows while the debt stays open
  // for the next sign-in.
  setToken(control.signIn(control.addAccount({ permissions: ['rapp_my_recipe_create_copy'] }).username))
  await payOwedWeights(ids.recipeId)
  expect(spec.specValue).toBe(9)
  setToken(control.signIn('noodle', '1001'))
  await payOwedWeights(ids.recipeId)
  expect(spec.specValue).toBe(0.5)
})
