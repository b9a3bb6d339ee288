/*
 * Checks the ticks of a batch tab against the sandbox's data, from the hook's state through to the
 * recipes that a removal really takes. The first test fixes how hand-made ticks behave across
 * searches. The second makes random moves from a seed and keeps its own simple model, `said`, of
 * what the user means. The hook's count and the outcome of each removal have to agree with that
 * model.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'

import { restored } from '@/app/store'
import { withToggled } from '@/core/withToggled'
import { type DeviceRecipeFilter, deviceRecipeList, removeDeviceRecipe } from '@/services/deviceRecipes'
import { setToken } from '@/services/http/tokens'

import { assignedTo } from '../../../../sandbox/devices/carried'
import { chance } from '../../../../sandbox/frame/chance'
import { useSandbox } from '../../../../tests/useSandbox'
import { removalOf } from './recipeSelection'
import { useSelectableRecipes } from './useSelectableRecipes'

const sandbox = useSandbox()
const target = { cgid: 'CG1001000001', enabled: true }

beforeAll(() => restored)

async function openList() {
  setToken(sandbox().control.signIn('noodle', '1001'))
  const { result } = renderHook(() => useSelectableRecipes(deviceRecipeList, target))
  const perform = async (step: (tab: typeof result.current) => unknown) => {
    // Each step gets the tab as last rendered, and the wait lets its loading end before the next
    // step reads the result.
    await act(async () => void step(result.current))
    await waitFor(() => expect(result.current.rows.loading).toBe(false), { interval: 5, timeout: 10_000 })
  }
  // An empty step, which only waits for the first load.
  await perform(() => {})
  const body = () => removalOf(target, result.current.selection, result.current.listed)
  return { result, perform, body }
}

/**
 * Read anew at each call, since removals change what the device holds.
 */
const carried = () => assignedTo(sandbox().world, sandbox().world.devices[0]!)
const failNextLoad = () => sandbox().control.addFault({ path: '/recipe/store/device/recipe/query', times: 1, status: 500 })

test('ticks by hand are sent by their ids, also when they are all that a search finds, and stay under another', async () => {
  const { result, perform, body } = await openList()
  const find = (recipeName: string) => carried().filter((recipe) => recipe.recipeName.includes(recipeName))
  // Picks a letter with 2 to 20 matches: several to tick, yet few enough to be loaded together, as
  // `isAllSelected` is true only if the count reaches the total.
  const some = [...'炒豆肉面牛鱼蛋'].find((letter) => find(letter).length > 1 && find(letter).length <= 20)!
  await perform((tab) => tab.refreshData({ recipeName: some }))
  const recipeIds = result.current.rows.list.map((row) => row.recipeId)
  // All toggles come from one render, so a tick that overwrote the one before it would show up
  // here.
  await perform((tab) => tab.rows.list.forEach(tab.toggle))
  expect(result.current.isAllSelected).toBe(true)
  const removal = { ...target, removeAll: false, recipeIds }
  expect(body()).toEqual(removal)
  await perform((tab) => tab.refreshData({ recipeName: '鸡' }))
  expect(body()).toEqual(removal)
})

test.each([11, 222, 5734, 5928, 6801, 7577])('a removal takes what the user would say (seed %i)', async (seed) => {
  const next = chance(seed)
  const pick = <T>(list: T[]) => list[Math.floor(next() * list.length)]!
  const { result, perform, body } = await openList()
  const first = carried().filter(({ enabled }) => enabled)
  let filter: DeviceRecipeFilter = {}
  const isFound = ({ recipeName, recipeStatus }: (typeof first)[0]) =>
    recipeName.includes(filter.recipeName ?? '') && (filter.recipeStatusIn ?? [recipeStatus]).includes(recipeStatus)
  // Missing and empty values give the same text: `{}` and an empty name with a null status are one
  // question, so moving between them must not end select-all.
  const question = () => JSON.stringify([filter.recipeName || '', filter.recipeStatusIn ?? ''])
  /**
   * What the user expects: `ids` are ticked, or under "全选" all others. With `isBound`, "全选" holds only for the search in which it was
   * pressed.
   */
  let said = { isAll: false, isBound: false, ids: [] as unknown[] }
  // Hand-made ticks count even if the current filter hides them. Under select-all, with `ids` [7],
  // every recipe but 7 is meant, provided that the filter finds it.
  const isMeant = (recipe: (typeof first)[0]) => said.ids.includes(recipe.recipeId) !== said.isAll && (!said.isAll || isFound(recipe))
  const tick = ({ rows, toggle }: typeof result.current) => {
    if (!rows.list.length) return
    const row = pick(rows.list)
    toggle(row)
    said = { ...said, ids: withToggled(said.ids, row.recipeId) }
  }
  const search = (tab: typeof result.current) => {
    const change = pick([{ recipeName: pick(['', '', '鸡', '炒', '豆', '没有这道菜']) }, { recipeStatusIn: pick([null, [-1], [0, 1]]) }])
    const before = question()
    filter = { ...filter, ...change }
    // Has to run after `filter` has changed, as `question` reads it.
    if (said.isBound && before !== question()) said = { isAll: false, isBound: false, ids: [] }
    // About one search in five fails to load, so the ticks must also survive a list that didn't
    // arrive.
    if (next() < 0.2) failNextLoad()
    tab.refreshData(change)
  }
  // `tick` is listed twice to make it two of the five equally likely moves.
  const steps: Parameters<typeof perform>[0][] = [
    tick,
    tick,
    (tab) => {
      tab.onAllToogleChecked(!tab.isAllSelected)
      // Without rows the hook ignores the press, so the model stays as it is, too.
      if (!tab.rows.list.length) return
      // The press selects all unless exactly the found recipes are meant already; then it clears.
      // If 1 and 2 are found and only 1 is ticked, recipe 2 differs and select-all goes on.
      const isOn = first.some((recipe) => isMeant(recipe) !== isFound(recipe))
      said = { isAll: isOn, isBound: isOn && Boolean(filter.recipeName || filter.recipeStatusIn), ids: [] }
    },
    search,
    ({ rows: { listBinding } }) => [listBinding.onScrollBeginDrag(), listBinding.onEndReached()],
  ]
  for (let round = 0; round < 6; round++) {
    for (let step = 0; step < 5; step++) {
      await perform(pick(steps))
      // The count is compared only while the hook isn't asking.
      if (!result.current.isAsking) expect(result.current.count).toBe(first.filter(isMeant).length)
    }
    expect(await removeDeviceRecipe(body())).toMatchObject({ code: 0 })
    expect(first.filter((recipe) => !carried().includes(recipe))).toEqual(first.filter(isMeant))
    // The model and `first` live on through all rounds, so the device must carry its initial
    // recipes again before the next removal is compared.
    sandbox().world.deviceLoads.delete(target.cgid)
  }
})
