/*
 * Runs the record model against the sandbox servers, from loading a program through editing it to
 * saving it. The model holds the edited lanes beside the program as last loaded or saved, and many
 * checks compare the two. Each test signs in afresh, loads with init, edits through the timeline's
 * own functions and then submits the current program.
 */
import { store } from '@/app/store'
import { hidePopup, popups } from '@/core/popup'
import { dispatch } from '@/core/state'
import { signOut } from '@/services/http/session'
import { setToken } from '@/services/http/tokens'
import { TYPES } from '@/services/recipes/laneSteps'

import { recipeNamed } from '../../../../sandbox/recipes/kitchens'
import { useKitchenUnits } from '../../../../tests/useKitchenUnits'
import { currentProgram, onAddBlock } from '../timeline/programEdits'

const sandbox = useKitchenUnits()
const SAVE = '/recipe/v2_2/recipe/step/batchUpdate'

const record = () => store.getState().record
/**
 * Titles of the popups that still show; a loading toast that has been closed is left out.
 */
const told = () => popups.open().flatMap(({ options, showing }) => (showing ? (options as { title?: string }).title : []))
const recipe = () => recipeNamed(sandbox().world, '番茄炒蛋')
const ids = (spec = 0) => ({ recipeId: recipe().recipeId, specId: recipe().specs[spec]!.specId })
const init = (spec = 0) => dispatch({ type: 'record/init', payload: ids(spec) })
/**
 * Sends the edited lanes, not the last saved steps. With noBack, a successful save does not
 * navigate away.
 */
const submit = (spec = 0) => dispatch({ type: 'record/submit', payload: { ...ids(spec), steps: currentProgram(), noBack: true } })

/**
 * Replaces the program by one ingredient step at second 0, with a food for each weight in grams.
 */
function cookOnly(...grams: number[]) {
  dispatch({ type: 'record/clearSteps' })
  const ingredients = grams.map((ingredientQuantity, at) => ({ ingredientCode: `food${at}`, ingredientType: 0, ingredientQuantity }))
  onAddBlock({ type: TYPES.ING, index: 0, pointTime: 0, data: { ingredients } })
}

// The record state ends with the session, so signing out drops what the previous test left. Old
// tips and toasts are hidden last, or told() would still find them.
beforeEach(async () => {
  signOut()
  setToken(sandbox().control.signIn('noodle', '1001'))
  await dispatch({ type: 'recipe/getDetail', payload: { recipeId: recipe().recipeId } })
  for (const kind of ['Tip', 'Toast'] as const) hidePopup(kind)
})

// The state is written only after all three requests have answered, so a refused config leaves the
// lanes empty although the steps were read before it.
test('a load that is refused is told, fails and leaves nothing', async () => {
  sandbox().control.refuse('/recipe/recipe/lane/config')
  await expect(init()).rejects.toBeDefined()
  expect(told()).toContain('获取步骤时发生错误！')
  expect(record().deviceSteps).toEqual([])
})

// Each load takes a number at its start. The overtaken one finds a newer number, throws EndedError
// before it writes anything and shows no tip.
test('of two loads the later one counts, whichever answers last', async () => {
  sandbox().control.addFault({ path: '/recipe/v2_2/recipe/step/list', late: 300, times: 1 })
  const overtaken = init(0).catch(() => 'dropped')
  await init(1)
  expect([await overtaken, record().specId]).toEqual(['dropped', ids(1).specId])
})

// The prompt at 40 lies behind the end at 30. Loading fills in kind, second and waiting but moves
// nothing; the first edit spaces the program, keeps the prompt and pushes the end to 41.
test('a program opens as it is stored, even where it breaks the rules of the lanes, which its first change then keeps', async () => {
  recipe().specs[0]!.program = {
    promptSteps: [{ pointTime: 40, endCondition: 'enter=1' }],
    completeSteps: [{ index: 30 }],
    deviceSteps: null,
  }
  await init()
  expect(record()).toMatchObject({ promptSteps: [{ type: TYPES.PROMPT, index: 40, block: true }], completeSteps: [{ index: 30 }] })
  expect(record().steps).toEqual(currentProgram())
  onAddBlock({ type: TYPES.DEVICE, index: 0, pointTime: 0 })
  expect(currentProgram()).toMatchObject({ promptSteps: [{ index: 40 }], completeSteps: [{ index: 41, pointTime: 41 }] })
})

// With source 2 the weight follows the foods: 300 g + 450 g = 0.75. With source 1 the entered 3
// stays.
test.each([
  { source: 2, weight: 0.75 },
  { source: 1, weight: 3 },
])('steps go to the spec that was loaded, not the current one; a weight of source $source becomes $weight', async ({ source, weight }) => {
  const [current, loaded] = recipe().specs
  Object.assign(loaded!, { specValue: 3, specValueSource: source })
  // Kept as text, because a change made within the same object would go unnoticed when compared
  // with itself.
  const untouched = JSON.stringify(current)
  await init(1)
  cookOnly(300, 450)
  expect(await submit(1)).toBe(true)

  expect(recipe().specs[1]).toMatchObject({ specValue: weight, specValueSource: source, program: { deviceSteps: [] } })
  expect(JSON.stringify(recipe().specs[0])).toBe(untouched)
  expect(store.getState().recipe.currentSpec.specId).toBe(current!.specId)
  expect(record().steps).toEqual(currentProgram())
  expect(told()).toEqual(['保存成功'])
})

// Only the first two faults fail the save. After a dropped answer the stored steps are read back
// and compared, and here they differ. The weight and the reloaded details come after the steps are
// stored, so their faults leave the save valid.
test.each([
  { fault: { path: SAVE, status: 200, body: { code: 1, msg: '设备忙' } }, text: '设备忙', isSaved: false },
  { fault: { path: SAVE, drop: true }, text: '保存失败', isSaved: false },
  { fault: { path: '/recipe/recipe/spec/update', status: 200, body: { code: 1 } }, text: '步骤已保存，出品量保存失败', isSaved: true },
  { fault: { path: '/recipe/recipe/spec/getDetail', status: 200, body: { code: 1 } }, text: '保存成功', isSaved: true },
])('a save that meets a fault at $fault.path says $text', async ({ fault, text, isSaved }) => {
  dispatch({ type: 'recipe/updateSpecFields', payload: { specId: ids().specId, specValueSource: 2 } })
  await init()
  cookOnly(300)
  sandbox().control.addFault(fault)
  expect(await submit()).toBe(isSaved)
  expect(told()).toContain(text)
  const shown = store.getState().recipe.currentSpec.recipeLaneSteps?.ingredientSteps?.[0]?.data?.ingredients
  expect(shown?.[0]?.ingredientCode === 'food0').toBe(isSaved)
  // cookOnly leaves no device steps, so an empty list means that the saved copy was replaced;
  // after a failed save it still holds those that were loaded.
  expect(record().steps.deviceSteps.length === 0).toBe(isSaved)
})

// The weight is noted as owed before the steps are sent. The update is refused once, so the debt
// is still open when preTest settles it: 300 g make 0.3.
test('an output weight that could not be saved with the steps is made up for before the test', async () => {
  const [spec] = recipe().specs
  spec!.specValueSource = 2
  await init()
  cookOnly(300)
  sandbox().control.refuse('/recipe/recipe/spec/update', undefined, 1)
  await submit()
  expect(spec!.specValue).not.toBe(0.3)
  await dispatch({ type: 'recipe/preTest', payload: { recipeId: recipe().recipeId } })
  expect(spec!.specValue).toBe(0.3)
})

test('the servers keep no program that breaks the rules of the lanes', async () => {
  await init()
  const [step] = currentProgram().ingredientSteps
  // updateState writes the lanes as given, whereas record/save would space them. So the copied
  // step stays in the same second as its original and the conflict reaches the server.
  dispatch({ type: 'record/updateState', payload: { feedBoxSteps: [{ ...step!, type: TYPES.FEEDBOX }] } })
  expect(await submit()).toBe(false)
  expect(told()).toEqual(['同一秒内存在冲突的步骤'])
})
