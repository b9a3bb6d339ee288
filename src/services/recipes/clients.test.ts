/*
 * Runs the recipe services against a sandbox server and checks both what they send and what they
 * make of the answers. Each test starts signed in as `noodle` and may switch accounts through
 * `actAs`, which decides whose recipes the later calls see. Some tests change the sandbox's world
 * directly, such as its clock or its next task id, before they call a service. Requests are
 * recorded in order, so a check of the last one has to follow its call directly.
 */
import { restored } from '@/app/store'
import { dispatch } from '@/core/state'

import { recipeNamed } from '../../../sandbox/recipes/kitchens'
import { useSandbox } from '../../../tests/useSandbox'
import { dataOf } from '../http/dataOf'
import { signOut } from '../http/session'
import { setToken } from '../http/tokens'
import { getProgress, type TaskResponse } from '../tasks'
import { 查询我的菜谱添加者 } from './creators'
import {
  combinationCodeOf,
  deleteRecipe,
  queryRecipeRecycleBin,
  type RecipeListQuery,
  searchMyRecipe,
  批量K5R28转换菜谱,
  查询我的菜谱,
} from './library'
import { getRecipeDetail, 批量编译菜谱 } from './recipe'
import { queryShareTargetSpaceList, shareRecipe } from './sharing'
import { getInconsistent } from './specs'

const sandbox = useSandbox()
/**
 * Signs out before the new token is set, so nothing of the former session carries over into the
 * next calls.
 */
const actAs = (username: string, spaceId?: string) => {
  signOut()
  setToken(sandbox().control.signIn(username, spaceId))
}
const lastRequest = () => sandbox().control.requests().at(-1)
const sample = (name: string) => recipeNamed(sandbox().world, name)
/**
 * A query may override the page and size given here. An answer without data counts as no rows.
 */
const rows = async (query: RecipeListQuery) => dataOf(await 查询我的菜谱({ page: 1, size: 100, ...query }))?.content ?? []

// The token is set only after `restored` has settled, so the restoring cannot come after the
// sign-in.
beforeEach(async () => {
  await restored
  actAs('noodle')
})

// An empty name is still renamed to `recipeNameLike` by the ordinary list, since only undefined is
// left out there. The recycle bin renames a filled name only and sends an empty one as
// `recipeName`.
test.each([
  [查询我的菜谱, { recipeName: '' }, { recipeNameLike: '' }],
  [searchMyRecipe, { recipeNameLike: '牛' }, { recipeNameLike: '牛' }],
  [queryRecipeRecycleBin, { recipeName: '牛' }, { recipeNameLike: '牛' }],
  [queryRecipeRecycleBin, { recipeName: '' }, { recipeName: '' }],
])('%p sends the name of %j as %j', async (service, query, body) => {
  sandbox().control.answerWith('/recipe/merchant/recipe/recyclebin/query', null)
  await service(query)
  expect(lastRequest()?.body).toEqual(body)
})

// An empty code falls through to the next form, so '' with a product code 'a' gives 'a'. A lone
// text and a list are both flattened, and an empty list ends in ''.
test.each([
  [{ combinationCode: '', deviceProduct: { combinationCode: 'a' }, combinationCodes: ['b'] }, 'a'],
  [{ deviceProduct: null, combinationCodes: ['b1', 'c'] }, 'b1'],
  [{ combinationCodes: 'b1' }, 'b1'],
  [{ combinationCodes: [] }, ''],
])('the combination code of %j is "%s"', (row, code) => expect(combinationCodeOf(row)).toBe(code))

test('a scope narrows rows and creators, and deleting takes the id of the entry', async () => {
  actAs('east')
  const own = await rows({})
  expect(new Set(own.map(({ orgId }) => orgId))).toEqual(new Set(['1001-E', '1001-1']))
  expect(await 查询我的菜谱添加者()).toEqual([
    { 名称: '李经理', id: 'u2' },
    { 名称: '王店长', id: 'u3' },
  ])
  // The same row is tried by both of its ids. `recipeId` is counted as a failure and removes
  // nothing; `merchantRecipeId` removes the entry, which leaves the list without its first row.
  expect(dataOf(await deleteRecipe(own[0]!.recipeId))).toEqual({ success: 0, fail: 1 })
  expect(dataOf(await deleteRecipe(own[0]!.merchantRecipeId))).toEqual({ success: 1, fail: 0 })
  expect(await rows({})).toEqual(own.slice(1))
})

test('a test tells of amounts that differ, passes only a finished recipe, and clears what its steps leave over', async () => {
  sandbox().world.compileTime = 0
  const compile = (name: string) => 批量编译菜谱({ merchantRecipeIds: [sample(name).merchantRecipeId] })
  expect(dataOf(await getInconsistent(sample('小炒牛肉').recipeId))).toEqual([
    { specName: '标准份', ingredientName: '牛肉', presetQuantity: 500, laneQuantity: 450 },
  ])
  // Refused recipes still resolve with an envelope: the reason is in `msg`, and `data` is null in
  // one case and 0 in the other.
  expect(await compile('未录完的土豆丝')).toMatchObject({ msg: expect.stringContaining('no end'), data: null })
  expect(await compile('试做香菇青菜')).toMatchObject({ msg: expect.stringContaining('service'), data: 0 })
  expect(await compile('小炒牛肉')).toMatchObject({ code: 0 })
  // `compile` passes only the ids, so this flag is added by the service itself.
  expect(lastRequest()?.body).toMatchObject({ enableEmptyCopies: true })
  expect(dataOf(await getInconsistent(sample('小炒牛肉').recipeId))).toEqual([])
})

test('a conversion runs by the clock and leaves out the spec that is too heavy', async () => {
  const { world } = sandbox()
  // Gives the task the id 0, which is falsy and must still be returned and looked up like any
  // other.
  world.tasks.nextId = 0
  const { recipeId, specs } = sample('扬州炒饭')
  expect(dataOf(await 批量K5R28转换菜谱({ merchantId: '1001', orgId: '1001', recipeIds: [recipeId] }))).toEqual({ merchantTaskId: 0 })
  world.moveClock(1000)
  expect(dataOf(await getProgress(0))?.taskState).toBe('TASK_STATUS_DEALING')

  // The clock now stands 6000 past the start; after the first 1000 the task was still running.
  world.moveClock(5000)
  const [converted] = await rows({ includeSpecs: true })
  expect(converted).toMatchObject({ recipeName: '扬州炒饭', combinationName: 'R28 智能炒锅', specs: { length: 4 } })
  const task = dataOf(await getProgress(0))
  // `extend` is JSON text inside JSON text, hence the second parse below. Of five specs four
  // succeed, and the fifth, `specs[4]`, is named with its reason.
  const { extend, ...counts }: TaskResponse = JSON.parse(task?.taskResponse as string)
  expect([task?.taskState, counts]).toEqual(['TASK_STATUS_DONE', { execute: 5, success: 4, fail: 1, total: 5 }])
  expect(JSON.parse(extend as string).failSpecs).toEqual([{ specId: specs[4]!.specId, failReason: expect.stringContaining('3') }])
})

describe('sharing', () => {
  // Keywords match a part of a name and are trimmed first: ' 饺子 ' finds 饺子铺. The strict comparison
  // also tells a missing `logo`, as in the first row, from an empty one.
  test.each([
    ['1001', 0, '饺子', { spaceId: '1002', spaceType: 0, title: 'noodle', subTitle: '饺子铺' }],
    ['1001', 1, 'advisor', { spaceId: 'p5', spaceType: 1, title: 'advisor', subTitle: '赵顾问', logo: '' }],
    ['p1', 0, ' 饺子 ', { spaceId: '1002', spaceType: 0, title: 'noodle', subTitle: '饺子铺', logo: '' }],
    ['p1', 1, '陈大厨', { spaceId: 'p4', spaceType: 1, title: 'chef', subTitle: '陈大厨', logo: '' }],
  ])('from %s, spaces of type %i are found by "%s"', async (merchantId, targetSpaceType, keyword, target) => {
    actAs('noodle', merchantId)
    const currentSpaceType = merchantId === 'p1' ? 1 : 0
    expect(await queryShareTargetSpaceList({ currentSpaceType, targetSpaceType, keyword, merchantId })).toStrictEqual([target])
  })

  test('thin rows are completed or dropped, and logos get one slash', async () => {
    dispatch({ type: 'app/updateState', payload: { qiniuHostKey: 'https://files.example/' } })
    sandbox().control.answerWith('/catering-auth/space/merchant/share/list', [
      { merchantId: 0, logo: ' /a.png' },
      { merchantName: '无编号' },
      { spaceId: 7, logo: 'HTTP://b.example/b.png' },
    ])
    // The id 0 is kept as '0', while the row with no id at all is dropped. The host's closing
    // slash and the key's leading space and slash shrink to one slash; a full address stays as it
    // is.
    expect(await queryShareTargetSpaceList({ currentSpaceType: 1, targetSpaceType: 0, keyword: '  ' })).toEqual([
      { spaceId: '0', spaceType: 0, title: '', subTitle: '', logo: 'https://files.example/a.png' },
      { spaceId: '7', spaceType: 0, title: '', subTitle: '', logo: 'HTTP://b.example/b.png' },
    ])
    expect(lastRequest()?.query).toEqual({ page: '0', size: '1000' })
    await expect(queryShareTargetSpaceList({ currentSpaceType: 0, targetSpaceType: 0 })).rejects.toThrow('merchantId')
  })

  test('the other space gets the whole recipe', async () => {
    const { recipeId } = sample('番茄炒蛋')
    const previewsOf = async (id: number | string) =>
      dataOf(await getRecipeDetail({ recipeId: id }))?.recipeSpecs?.map(({ stepPreviews }) => stepPreviews)
    const previews = await previewsOf(recipeId)
    await shareRecipe({ merchantId: 'p4', recipeId })
    actAs('chef')
    // Guards the comparison below, which would also pass if both sides were undefined.
    expect(previews?.[0]).toContain('手动投放鸡蛋 200克')
    expect(await previewsOf((await rows({}))[0]!.recipeId)).toEqual(previews)
  })
})
