/*
 * Tests the filter drawer from the outside: it is rendered with the app's store against a sandbox,
 * pressed by its visible texts, and judged by what it reports on confirming. One helper does the
 * whole round from signing in to collecting the reports, so a case consists of the opening
 * options, the presses and the expected selection.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'

import { restored, store } from '@/app/store'
import { dispatch } from '@/core/state'
import { setLanguage } from '@/i18n/translate'
import { setToken } from '@/services/http/tokens'

import { kitchenIn } from '../../../../sandbox/recipes/kitchens'
import { useSandbox } from '../../../../tests/useSandbox'
import type { DeviceFilterOptions } from '../shared/deviceFilter'
import { DeviceFilter } from './DeviceFilter'

const sandbox = useSandbox()
/**
 * The selection with nothing chosen. Cases name only the lists that differ, and the spread fills
 * in the rest, so a list that a case leaves out is required to be empty.
 */
const NOTHING = { selectedGroupIds: [], selectedOptionalNos: [], selectedRecipeStatus: [], selectedStoreGroupIds: [] }

// The cases find buttons by their Chinese texts, so the language is set before them, once the
// stored state has been restored.
beforeAll(() => restored.then(() => setLanguage('zh')))

/** Opens the drawer, presses the texts and then "确定"; gives every selection that was reported. */
async function choose(options: Omit<DeviceFilterOptions, 'onConfirm'>, presses: string[]) {
  // The requests need the token and the drawer's group list needs the merchant id, so both are in
  // place before rendering.
  setToken(sandbox().control.signIn('noodle', '1001'))
  dispatch({ type: 'user/updateState', payload: { chefInfo: { merchantId: '1001' } } })
  const onConfirm = jest.fn()
  render(
    <Provider store={store}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <DeviceFilter {...options} onConfirm={onConfirm} showing hide={jest.fn()} destroy={jest.fn()} />
      </SafeAreaInsetsContext>
    </Provider>,
  )
  // While options load, the footer has grey blocks instead of buttons, so the appearance of "确定"
  // tells that the presses can begin.
  await screen.findByText('确定', {}, { timeout: 10_000 })
  // `getByText` throws unless exactly one element matches, so a missing or ambiguous text fails
  // the case right here.
  for (const text of [...presses, '确定']) {
    fireEvent.press(screen.getByText(text))
    // A button acts only after the current event has ended.
    await act(() => new Promise((resolve) => setTimeout(resolve)))
  }
  await waitFor(() => expect(onConfirm).toHaveBeenCalled())
  // Flattened over all calls: one report gives an array of one selection, a second would make it
  // longer. Comparing with a one-element array thus also proves that it was reported once.
  return onConfirm.mock.calls.flat()
}

// The cases in order: a device is added to the chosen one; with `single` it replaces it; "正式"
// replaces the draft status by both 0 and 1; pressed again it clears them; and "重置" empties every
// list, including the one for groups that isn't shown.
test.each<[Omit<DeviceFilterOptions, 'onConfirm'>, string[], object]>([
  [{ selectedOptionalNos: [11] }, ['R28 智能炒锅'], { selectedOptionalNos: [11, 28] }],
  [{ selectedOptionalNos: [11], config: { single: true } }, ['R28 智能炒锅'], { selectedOptionalNos: [28] }],
  [{ selectedRecipeStatus: [-1], config: { showRecipeStatusOption: true } }, ['正式'], { selectedRecipeStatus: [0, 1] }],
  [{ selectedRecipeStatus: [0, 1], config: { showRecipeStatusOption: true } }, ['正式'], {}],
  [{ selectedOptionalNos: [11], selectedGroupIds: [1] }, ['重置'], {}],
])('opened with %j, the presses %j report %j once', async (options, presses, selection) => {
  expect(await choose(options, presses)).toEqual([{ ...NOTHING, ...selection }])
})

test("the groups of the merchant and of the caller's store are kept apart", async () => {
  // The ids are looked up by name in the sandbox's data, so the test doesn't depend on how they
  // are numbered.
  const idOf = (name: string) => kitchenIn(sandbox().world, '1001').groups.find(({ groupName }) => groupName === name)!.id
  const config = { showGroupsOptions: true, showStoreGroupsOptions: true, storeId: '1001-2' }
  expect(await choose({ config }, ['小炒', '外卖'])).toEqual([
    { ...NOTHING, selectedGroupIds: [idOf('小炒')], selectedStoreGroupIds: [idOf('外卖')] },
  ])
})
