/*
 * Builds trees from short strings of rows, where `A<R` puts A under R, and checks what the walks
 * return. `keysOf` joins the keys of nodes, so one string shows both members and order. The tables
 * add rows without a clear root and rows that name each other as parents.
 */
import { orgRows } from '../../tests/orgRows'
import { type OrgNode, TreeHandler } from './TreeHandler'

const treeOf = (rows: string) => new TreeHandler({ dataSource: orgRows(rows) })
const keysOf = (nodes: OrgNode[]) => nodes.map(({ key }) => key).join(' ')

test('tells what stands below and above a node', () => {
  const tree = treeOf('R A<R S1<A B<R S2<B')
  expect(tree.rootKey).toBe('R')
  expect(keysOf(tree.查找所有子节点('R'))).toBe('A S1 B S2')
  expect(tree.查找所有子节点('R')[0]).not.toHaveProperty('children')
  expect(tree.查找所有子节点('R')).toBe(tree.查找所有子节点('R'))
  expect(tree.查找所有叶子节点('R')).toEqual(['S1', 'S2'])
  expect(tree.查找所有叶子节点('S1')).toEqual(['S1'])
  expect(keysOf(tree.查找所有父节点('S1'))).toBe('A R')
  // S1 goes because A above it is chosen too; S2 stays, as neither B nor R is chosen; an unknown
  // key has nothing above it and stays.
  expect(tree.获取提交Keys(['S1', 'A', 'S2', 'gone'])).toEqual(['A', 'S2', 'gone'])
  expect([tree.查找所有子节点('gone'), tree.查找所有叶子节点('constructor'), tree.查找所有父节点('gone')]).toEqual([[], [], []])
})

test.each([
  ['the last row without a parent', 'R A<R Q B<Q', 'R Q', 'Q', 'B'],
  ['the first row whose parent is missing, when all have one', 'S1<A A<gone B<gone2', 'A B', 'A', 'S1'],
  ['the first row, when all hang in a ring', 'A<B B<A S1<B', 'A', 'A', 'B S1'],
  ['none of no rows', '', '', undefined, ''],
])('the root is %s, and all that have nothing above them stand at the top', (_name, rows, tops, root, below) => {
  const tree = rows ? treeOf(rows) : new TreeHandler({ dataSource: [] })
  expect(keysOf(tree.tops)).toBe(tops)
  expect(tree.rootKey).toBe(root)
  expect(keysOf(tree.查找所有子节点(root ?? ''))).toBe(below)
})

// In the first case the way from A leads to B and back to A, so A is hung under R while B keeps A
// as its parent.
test.each([
  ['a ring', 'R A<B B<A S1<B', 'A B S1', 'A R'],
  ['its own parent', 'R A<A B<A', 'A B', 'A R'],
  ['two rings', 'C<D D<C R S1<D A<B B<A', 'C D S1 A B', 'A R'],
])('what hangs in a loop stands under the root: %s', (_name, rows, below, aboveB) => {
  const tree = treeOf(rows)
  expect(keysOf(tree.查找所有子节点('R'))).toBe(below)
  expect(keysOf(tree.查找所有父节点('B'))).toBe(aboveB)
})

test('whole-number keys are listed first and in rising order; a row listed twice stands twice', () => {
  expect(Object.keys(treeOf('12 k9 3 1234567890123456789 0').关系数据map)).toEqual(['0', '3', '12', 'k9', '1234567890123456789'])
  // Both rows for A lead to one node, pushed twice under R, so the walk passes A and S1 twice.
  expect(keysOf(treeOf('R A<R A<R S1<A').查找所有子节点('R'))).toBe('A S1 A S1')
})
