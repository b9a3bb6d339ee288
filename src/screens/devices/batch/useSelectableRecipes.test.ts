import { act, renderHook, waitFor } from '@testing-library/react-native'

import { restored } from '@/app/store'
import { type DeviceRecipeFilter, deviceRecipeList, removeDeviceRecipe } from '@/services/deviceRecipes'
import { setToken } from '@/services/http/tokens'

import { assignedTo } from '../../../../sandbox/devices/carried'
import { chance } from '../../../../sandbox/frame/chance'
import { useSandbox } from '../../../../tests/useSandbox'
import { isTicked, removalOf } from './recipeSelection'
import { useSelectableRecipes } from './useSelectableRecipes'

const sandbox = useSandbox()
const target = { cgid: 'CG1001000001', enabled: true }

beforeAll(() => restored)

async function openList() {
  setToken(sandbox().control.signIn('noodle', '1001'))
  const { result } = renderHook(() => useSelectableRecipes(deviceRecipeList, target))
  const perform = async (step: (tab: typeof result.current) => unknown) => {
    await act(async () => void step(result.current))
    await waitFor(() => expect(result.current.rows.loading).toBe(false), { interval: 5, timeout: 10_000 })
  }
  await perform(() => {})
  const body = () => removalOf(target, result.current.selection, result.current.listed)
  return { result, perform, body }
}

const carried = () => assignedTo(sandbox().world, sandbox().world.devices[0]!)
const failNextLoad = () => sandbox().control.addFault({ path: '/recipe/store/device/recipe/query', times: 1, status: 500 })

test('ticks by hand are sent by their ids, also when they are all that a search finds, and stay under another', async () => {
  const { result, perform, body } = await openList()
  const find = (recipeName: string) => carried().filter((recipe) => recipe.recipeName.includes(recipeName))
  const some = [...'炒豆肉面牛鱼蛋'].find((letter) => find(letter).length > 1 && find(letter).length <= 20)!
  await perform((tab) => tab.refreshData({ recipeName: some }))
  const recipeIds = result.current.rows.list.map((row) => row.recipeId)
  await perform((tab) => tab.rows.list.forEach(tab.toggle))
  expect(result.current.isAllSelected).toBe(true)
  const removal = { ...target, removeAll: false, recipeIds }
  expect(body()).toEqual(removal)
  await perform((tab) => tab.refreshData({ recipeName: '鸡' }))
  expect(body()).toEqual(removal)
})

test.each([11, 222, 3333, 44444, 555555, 6666666])('after any steps a removal takes what the list shows (seed %i)', async (seed) => {
  const next = chance(seed)
  const pick = <T>(list: T[]) => list[Math.floor(next() * list.length)]!
  const { result, perform, body } = await openList()
  const filter = (): DeviceRecipeFilter =>
    pick([{ recipeName: pick(['', '', '鸡', '炒', '豆', '没有这道菜']) }, { recipeStatusIn: pick([null, [-1], [0, 1]]) }])
  const tick = ({ rows, toggle }: typeof result.current) => rows.list.length && toggle(pick(rows.list))
  const steps: Parameters<typeof perform>[0][] = [
    tick,
    tick,
    (tab) => tab.onAllToogleChecked(!tab.isAllSelected),
    (tab) => tab.refreshData(filter()),
    (tab) => [failNextLoad(), tab.refreshData(filter())],
    ({ rows: { listBinding } }) => [listBinding.onScrollBeginDrag(), listBinding.onEndReached()],
  ]
  const first = carried()

  for (let round = 0; round < 6; round++) {
    for (let step = 0; step < 5; step++) await perform(pick(steps))
    const { selection, listed } = result.current
    expect(await removeDeviceRecipe(body())).toMatchObject({ code: 0 })
    const removed = first.filter((recipe) => !carried().includes(recipe))
    const isRemoved = (id: unknown) => removed.some(({ recipeId }) => recipeId === id)

    expect(listed.ids.filter(isRemoved)).toEqual(listed.ids.filter((id) => isTicked(selection, id)))
    // Rows that aren't shown go only when they were ticked by hand, or when the shown list goes on.
    const unseen = removed.filter(({ recipeId }) => !listed.ids.includes(recipeId))
    if (selection.isAll) expect(unseen.length).toBeLessThanOrEqual(listed.total - listed.ids.length)
    else expect(unseen.filter(({ recipeId }) => !selection.ids.includes(recipeId))).toEqual([])

    sandbox().world.deviceLoads.delete(target.cgid)
  }
})
