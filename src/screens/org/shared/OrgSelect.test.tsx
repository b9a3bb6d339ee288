/*
 * Drives the organisation panel as a user would, by pressing checkboxes, searching and confirming,
 * and checks the ticks on screen and what the confirm callback receives. The tests share one small
 * tree, two mocks and the app's real store; the mocks are cleared before each test, the store is
 * not. The overlay host in the wrapper gives the panel a place to be drawn.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import type { PropsWithChildren } from 'react'
import { Provider } from 'react-redux'

import { store } from '@/app/store'
import { OverlayHost } from '@/components/popups/host/OverlayHost'
import { dispatch } from '@/core/state'
import { setLanguage } from '@/i18n/translate'
import { TreeHandler } from '@/store/TreeHandler'

import { orgRows } from '../../../../tests/orgRows'
import { OrgSelect } from './OrgSelect'

/**
 * R is the root with A and B below it; S1 is a store of A, S2 and S3 are stores of B. The user has
 * no authority over S3, which the tests rely on.
 */
const treeHandler = new TreeHandler({ dataSource: orgRows('R A<R S1<A B<R S2<B S3<B!') })
const onConfirm = jest.fn()
const onClose = jest.fn()
const wrapper = ({ children }: PropsWithChildren) => (
  <Provider store={store}>
    <OverlayHost>{children}</OverlayHost>
  </Provider>
)
const picker = (keys: string[], options: Partial<Parameters<typeof OrgSelect>[0]> = {}) => (
  <OrgSelect show keys={keys} treeHandler={treeHandler} onConfirm={onConfirm} onClose={onClose} {...options} />
)
const press = (...names: string[]) => names.forEach((name) => fireEvent.press(screen.getByRole('checkbox', { name })))
/**
 * Lists labels in drawing order. It throws when nothing is ticked, so empty choices are checked
 * through the confirm callback instead.
 */
const ticked = () => screen.getAllByRole('checkbox', { checked: true }).map((tick) => tick.props.accessibilityLabel)
/**
 * The panel calls onConfirm before onClose, so once onClose was seen the last confirmed pair of
 * keys and stores is there.
 */
const confirmed = async () => {
  fireEvent.press(screen.getByText('确定'))
  await waitFor(() => expect(onClose).toHaveBeenCalled())
  return onConfirm.mock.lastCall
}

beforeAll(() => setLanguage('zh'))
beforeEach(() => jest.clearAllMocks())

test('any number: a tick runs down the tree, and its loss runs up; a node without authority goes along but can not be pressed', async () => {
  render(picker([]), { wrapper })
  // R ticks all six nodes, S3 included. S1 then loses its tick and takes those of A and R with it.
  // The press on S3 does nothing, which leaves B, S2 and S3.
  press('R', 'S1', 'S3')
  expect(ticked()).toEqual(['B', 'S2', 'S3'])
  expect(await confirmed()).toEqual([
    ['B', 'S2', 'S3'],
    ['S2', 'S3'],
  ])
})

test('all: exactly the nodes over which the user has authority, and none with the next press', async () => {
  render(picker(['S1']), { wrapper })
  press('全选')
  expect(ticked()).toEqual(['R', 'A', 'S1', 'B', 'S2', '全选'])
  press('全选')
  expect(await confirmed()).toEqual([[], []])
})

test('one: the next choice replaces it, and it covers all stores below it', async () => {
  render(picker(['S1'], { onlyOne: true, disabledOrgMap: { A: true } }), { wrapper })
  // A is disabled, so S1 stays; the first press on B replaces it, and the second changes nothing
  // because an empty choice is not allowed.
  press('A', 'B', 'B')
  expect(await confirmed()).toEqual([['B'], ['S2', 'S3']])
})

test('one that may be given up', async () => {
  render(picker(['S1'], { onlyOne: true, allowEmpty: true }), { wrapper })
  press('S1')
  expect(await confirmed()).toEqual([[], []])
})

test('the ticks outlast the device counts and keys that come or go with the tree, but not other keys', () => {
  const { rerender } = render(picker(['S1']), { wrapper })
  rerender(picker(['S1', 'B']))
  press('S2')
  // Both lists are harmless: the first still shares S1 with the keys given at the start, and an
  // empty one is ignored. The last rerender shares none, so it replaces the ticks.
  for (const keys of [['S1', 'B', 'A'], []]) rerender(picker(keys))
  act(() => dispatch({ type: 'org/updateState', payload: { appTreeDevices: [{ orgId: 'S2', deviceNum: 4 }] } }))
  expect(screen.getByText('（4台设备）')).toBeTruthy()
  expect(ticked()).toEqual(['S1', 'B', 'S2'])
  rerender(picker(['A', 'gone']))
  expect(ticked()).toEqual(['A'])
})

test('the search finds own nodes only, and a choice ends it', () => {
  render(picker([]), { wrapper })
  const field = screen.getByPlaceholderText('输入组织名称搜索…')
  fireEvent.changeText(field, 'S')
  fireEvent(field, 'submitEditing')
  // The three are S1, S2 and the box that selects all; S3 matches the text but lies outside the
  // user's authority.
  expect(screen.getAllByRole('checkbox')).toHaveLength(3)
  fireEvent.press(screen.getByText('S2'))
  expect(field.props.value).toBe('')
  expect(ticked()).toEqual(['S2'])
})

test('without its tree nothing can be confirmed, so that the choice is not lost', () => {
  render(picker(['S1'], { treeHandler: undefined }), { wrapper })
  expect(screen.queryByText('确定')).toBeNull()
  screen.rerender(picker(['S1']))
  expect(ticked()).toEqual(['S1'])
})
