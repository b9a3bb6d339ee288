/*
 * Runs the recipe model in the app's real store against a sandbox server. The tests dispatch
 * actions, hold back chosen answers so that they arrive out of order, and then look at the state
 * that results. The store is shared by all tests, so each one starts with a fresh sign-in and a
 * reset model.
 */
import { restored, store } from '@/app/store'
import { dispatch } from '@/core/state'
import { Storage } from '@/core/storage'
import { setToken } from '@/services/http/tokens'

import { recipeNamed } from '../../../../sandbox/recipes/kitchens'
import { useSandbox } from '../../../../tests/useSandbox'

const sandbox = useSandbox()
const held = () => store.getState().recipe
const named = (name: string) => recipeNamed(sandbox().world, name)
const open = (name: string) => dispatch({ type: 'recipe/getDetail', payload: { recipeId: named(name).recipeId } })

beforeAll(() => restored)
beforeEach(() => {
  setToken(sandbox().control.signIn('noodle'))
  dispatch({ type: 'recipe/resetData' })
})

test('a late recipe neither replaces a newer one nor fills a model that was reset', async () => {
  // Only one request is held back, so the recipe opened first is answered after the second. Its
  // `open` then gives false and the state keeps the second recipe.
  sandbox().control.addFault({ path: '/recipe/merchant/recipe/getDetail', late: 200, times: 1 })
  expect(await Promise.all([open('番茄炒蛋'), open('猪肉水饺')])).toEqual([false, true])
  expect(held()).toMatchObject({ recipeData: { recipeName: '猪肉水饺' }, currentSpec: { specName: '大份' }, supportStirMode: true })

  // The reset comes while the answer is still on its way, so `recipeData` must stay empty once it
  // arrives.
  const late = open('番茄炒蛋')
  dispatch({ type: 'recipe/resetData' })
  await late
  expect(held().recipeData).toEqual({})
})

test('the spec that was asked for last is the open one', async () => {
  const { recipeId, specs } = named('番茄炒蛋')
  await dispatch({ type: 'recipe/getNatureDetail', payload: { recipeId, specId: String(specs[1]!.specId) } })
  expect(held().currentSpec.specName).toBe('中份')
  sandbox().control.addFault({ path: '/recipe/recipe/spec/getDetail', late: 200, times: 1 })
  // The first spec's answer is the late one; the third, asked for last, must still be open at the
  // end.
  await Promise.all([specs[0]!, specs[2]!].map(({ specId }) => dispatch({ type: 'recipe/initSpecDetail', payload: specId })))
  expect(held().currentSpec.specName).toBe('大份')
})

test('a recipe that is read again keeps its open spec, and of two covers the last stays', async () => {
  const eggs = named('番茄炒蛋')
  await open('番茄炒蛋')
  await dispatch({ type: 'recipe/initSpecDetail', payload: eggs.specs[1]!.specId })
  sandbox().control.addFault({ path: '/recipe/v2/recipe/updateImages', late: 200, times: 1 })
  const choose = (image: string) => dispatch({ type: 'recipe/updateRecipeImages', payload: { recipeId: eggs.recipeId, images: [image] } })
  // Not awaited yet, so that the refresh overlaps with both cover changes.
  const again = dispatch({ type: 'recipe/getDetail', payload: { recipeId: eggs.recipeId, from: 'Refresh' } })
  await Promise.all([choose('first'), choose('last'), again])
  expect(held()).toMatchObject({ currentSpec: { specName: '中份' }, recipeData: { recipeCoverPhotoid: 'last' }, isStale: false })
  // Looks at the sandbox's own record: the covers must also reach the server in the order in which
  // they were chosen.
  expect(eggs.images).toEqual(['last'])
})

test('a spec keeps the known source of its weight, and the list follows it', async () => {
  const [small, medium] = named('番茄炒蛋').specs
  // Set in the sandbox before the recipe is opened, so the source arrives with the server's
  // answer.
  small!.specValueSource = 1
  await open('番茄炒蛋')
  dispatch({ type: 'recipe/updateCurrentSpec', payload: { specId: small!.specId, specValue: 3 } })
  expect(held().currentSpec.specValueSource).toBe(1)
  expect(held().recipeData.recipeSpecs?.[0]?.specValue).toBe(3)
  // Another spec must not inherit source 1 from the one that was open.
  dispatch({ type: 'recipe/updateCurrentSpec', payload: { specId: medium!.specId } })
  expect(held().currentSpec.specValueSource).toBeUndefined()
})

test('amounts that read the same are no difference, once the units are there', async () => {
  // The first row differs by 0.2 and the second by 200; only the second difference is still
  // visible in the units shown.
  const rows = [500.2, 700].map((laneQuantity) => ({ presetQuantity: 500, laneQuantity }))
  sandbox().control.answerWith('/recipe/v2/recipe/ingredient/getInconsistent', rows)
  await Storage.set('单位制度', '英制')
  const differing = async () => (await dispatch({ type: 'recipe/preTest', payload: { recipeId: 1 } })).data
  // Without units and formulas the amounts can't be compared as they read, so both rows stay.
  expect(await differing()).toEqual(rows)
  await Promise.all([dispatch({ type: 'app/getUnits' }), dispatch({ type: 'app/getUnitFuns' })])
  expect(await differing()).toEqual(rows.slice(1))
})
