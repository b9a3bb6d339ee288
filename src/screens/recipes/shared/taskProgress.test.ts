/*
 * Checks the percentage, the rows of a conversion and the rows of a purchase, as they are derived
 * from the JSON text in a task. The cases cover broken text, ids given as number or as text, and
 * items that the answer doesn't name.
 */
import type { MerchantTask, TaskExtend } from '@/services/tasks'

import { buildBatchPurchaseTaskRecipes, buildProgressRecipes, getTaskProgressInfo } from './taskProgress'

const taskParam = JSON.stringify({ recipes: [{ recipeId: 1, specs: [{ specId: 11 }, { specId: 12 }] }] })
/**
 * `extend` is JSON text inside the JSON text of the response, so it is stringified twice here,
 * just as `extendOf` parses twice.
 */
const task = (state: string, extend: TaskExtend): MerchantTask => ({
  taskState: `TASK_STATUS_${state}`,
  taskParam,
  taskResponse: JSON.stringify({ extend: JSON.stringify(extend) }),
})

// 57 of 200 is exactly 28.5 and rounds to 29 because the code multiplies before it divides. As 57
// / 200 * 100 it would come out slightly below 28.5 and give 28.
test.each([
  ['{"success":2,"total":3}', 67],
  ['{"success":1,"total":8}', 13],
  ['{"success":57,"total":200}', 29],
  ['{"execute":4,"success":3,"fail":1,"total":4}', 75],
  ['{"success":1,"total":0}', 0],
  ['{"succ', 0],
  ['null', 0],
  [null, 0],
])('the response %s stands at %i percent', (taskResponse, progress) => {
  expect(getTaskProgressInfo({ taskResponse }).progress).toBe(progress)
})

// The marks are those of the recipe, then of specs 11 and 12. A failed recipe turns even a spec
// that succeeded into an error, while an empty `failReason` doesn't count as a failure.
test.each<[string, TaskExtend, (string | undefined)[]]>([
  ['DEALING', { successSpecIds: ['11'] }, [undefined, 'success', 'loading']],
  ['DONE', {}, [undefined, 'loading', 'loading']],
  [
    'DONE',
    { successRecipeIds: [1], successSpecIds: [11], failSpecs: [{ specId: '12', failReason: '太重' }] },
    ['success', 'success', 'error'],
  ],
  ['DONE', { failRecipes: [{ recipeId: '1', failReason: '重名' }], successSpecIds: [11] }, ['error', 'error', 'error']],
  ['DEALING', { failRecipes: [{ recipeId: 1, failReason: '' }] }, [undefined, 'loading', 'loading']],
  ['ERROR', { successSpecIds: [11] }, ['error', 'success', 'error']],
])('a conversion in state %s with %j marks its recipe and specs %j', (state, extend, marks) => {
  const [row] = buildProgressRecipes(task(state, extend))
  expect([row!.status, ...row!.specs.map(({ status }) => status)]).toEqual(marks)
})

test('a conversion that names no recipes shows the convertible specs of those that it was started with', () => {
  const specs = [
    { specId: 11, specName: '小份', allowConv: true },
    { specId: 12, specName: '大份', allowConv: false },
  ]
  // The cut-off `taskParam` can't be parsed, so the fallback is used, and spec 12 drops out as not
  // convertible. `toEqual` ignores keys that are undefined, which is why `status` and
  // `errorMessage` needn't be listed.
  expect(buildProgressRecipes({ taskParam: '{"recipes":[' }, [{ recipeId: 1, merchantRecipeId: 2, convInfo: { specs } }])).toEqual([
    { id: '1', recipeName: '', specs: [{ id: '11', name: '小份', status: 'loading' }] },
  ])
})

// In the last case `goodsId` 0 is kept as the id "0". The second row has an empty image and falls
// back to its name with index 1, and the third has nothing but its index 2.
test.each<[string, TaskExtend, string[]]>([
  ['DEALING', {}, ['1 undefined']],
  ['DONE', {}, ['1 success']],
  ['ERROR', {}, ['1 error']],
  ['DONE', { failRecipes: [{ recipeId: 1, failReason: '已下架' }] }, ['1 error']],
  ['DONE', { failDetails: [{ goodsId: 0 }, { recipeImage: '', recipeName: 'A' }, {}] }, ['0 error', 'A-1 error', 'recipe-2 error']],
])('a purchase in state %s with %j has the rows %j', (state, extend, rows) => {
  expect(buildBatchPurchaseTaskRecipes(task(state, extend)).map(({ id, status }) => `${id} ${status}`)).toEqual(rows)
})
