/*
 * Renders the picker and the organisation bar over one small tree and checks the keys and stores
 * they hand to onChange. In the tree R stands over A, B and S3, with S1 under A and S2 under B.
 * The picker tests compare what choosable gathers before and after each search or step, while the
 * bar test swaps trees under a fixed value. The tree and the mock are shared, so the mock is
 * cleared before each test.
 */
import { fireEvent, render, screen } from '@testing-library/react-native'

import { OverlayHost } from '@/components/popups/host/OverlayHost'
import { setLanguage } from '@/i18n/translate'
import { TreeHandler } from '@/store/TreeHandler'

import { orgRows } from '../../../../tests/orgRows'
import { OrgSelectorBar } from '../shared/OrgSelectorBar'
import { OrgSelectorView } from './OrgSelectorView'

/**
 * Each label is its key plus 店, so a search for 店 matches every row and leaves only the options to
 * decide.
 */
const rows = orgRows('R! A<R S1<A B<R S2<B S3<R').map((row) => ({ ...row, label: `${row.key}店` }))
const treeHandler = new TreeHandler({ dataSource: rows })
const onChange = jest.fn()

beforeAll(() => setLanguage('zh'))
beforeEach(() => jest.clearAllMocks())

/** Presses all that can be chosen and tells what was. */
const choosable = () => {
  // Drops calls of an earlier round in the same test. Presses on disabled rows don't reach
  // onChange, and the whole scope has an empty key, so with R it gives " R".
  onChange.mockClear()
  screen.getAllByRole('radio').forEach((choice) => fireEvent.press(choice))
  return onChange.mock.calls.map(([key]) => key).join(' ')
}

test.each([
  ['own nodes', {}, 'A B S3', 'A S1 B S2 S3'],
  ['those of others too', { canSelectDisabled: true }, 'A B S3', 'R A S1 B S2 S3'],
  ['no stores', { hideLeaf: true }, 'A B', 'A B'],
  ['nothing between the top and the stores, unless it is searched', { disableMiddle: true }, 'S3', 'A S1 B S2 S3'],
  ['nothing in the branch of B', { currentKey: 'B' }, 'A S3', 'A S1 S3'],
])('offers %s', (_name, options, onLevel, found) => {
  // Value A opens the level below R, so A, B and S3 are listed before the search.
  render(<OrgSelectorView treeHandler={treeHandler} value="A" onChange={onChange} {...options} />)
  expect(choosable()).toBe(onLevel)
  const field = screen.getByPlaceholderText('输入组织名称搜索…')
  fireEvent.changeText(field, '店')
  fireEvent(field, 'submitEditing')
  expect(choosable()).toBe(found)
})

test('leads down, up and to the whole scope', () => {
  render(<OrgSelectorView treeHandler={treeHandler} value="" onChange={onChange} canSelectDisabled allowSelectAll allTitle="全部组织" />)
  expect(choosable()).toBe(' R')
  fireEvent.press(screen.getByText('下级'))
  // A and B have children but S3 has none, so the second button leads into B.
  fireEvent.press(screen.getAllByText('下级')[1]!)
  expect(choosable()).toBe('S2')
  expect(onChange).toHaveBeenCalledWith('S2', ['S2'])
  fireEvent.press(screen.getByText('R店'))
  expect(choosable()).toBe('A B S3')
  fireEvent.press(screen.getByText('全部组织'))
  expect(choosable()).toBe(' R')
})

test('an account that sees nothing above its organisations finds them at the top', () => {
  // Without R, the nodes A, B and S3 have no parent, and disableMiddle spares such nodes.
  const own = new TreeHandler({ dataSource: rows.slice(1) })
  render(<OrgSelectorView treeHandler={own} value="" onChange={onChange} disableMiddle />)
  expect(choosable()).toBe('A B S3')
})

test('the bar names the way to the choice, leads up it, and leaves a choice that a new tree lacks', () => {
  const bar = (tree: TreeHandler) => (
    <OverlayHost>
      <OrgSelectorBar treeHandler={tree} value="S1" onChange={onChange} />
    </OverlayHost>
  )
  render(bar(treeHandler))
  fireEvent.press(screen.getByText('A店'))
  expect(onChange).toHaveBeenLastCalledWith('A', ['S1'])
  screen.rerender(bar(new TreeHandler({ dataSource: rows.filter(({ key }) => key !== 'S1') })))
  expect(onChange).toHaveBeenLastCalledWith('R', ['S2', 'S3'])
  screen.rerender(bar(new TreeHandler({ dataSource: rows.filter(({ key }) => !['R', 'S1'].includes(key)) })))
  expect(onChange).toHaveBeenLastCalledWith('', [])
})
