/*
 * Checks both ways of ticking on one small tree: toggleBranch, which carries the change to other
 * nodes, and toggleNode, which doesn't. Results are compared as arrays, so the order of choice
 * counts too.
 */
import { TreeHandler } from '@/store/TreeHandler'

import { orgRows } from '../../../../tests/orgRows'
import { toggleBranch, toggleNode } from './orgChoice'

const tree = new TreeHandler({ dataSource: orgRows('R A<R S1<A! B<R S2<B') })

test.each([
  ['a tick takes all below along, rights or not', '', 'A', 'A S1'],
  ['what is ticked already keeps its place', 'S2 B', 'R', 'S2 B R A S1'],
  ['a store that loses its tick takes those above along, and leaves their other branches', 'R A S1 B S2', 'S1', 'B S2'],
  ['so does an organisation, with all below it', 'R A S1 B S2', 'B', 'A S1'],
  ['the last tick below an organisation does not tick it', 'S1', 'S2', 'S1 S2'],
])('%s', (_name, before, pressed, after) => {
  // Splitting '' gives [''], so without the filter the empty choice would hold a key ''.
  const chosen = new Set(before.split(' ').filter(Boolean))
  expect([...toggleBranch(tree, chosen, pressed)]).toEqual(after.split(' '))
})

test('without the cascade only the pressed node changes', () => {
  // S1 joins at the end, then R leaves; A stays although it hangs below R.
  const chosen = toggleNode(toggleNode(new Set(['R', 'A']), 'S1'), 'R')
  expect([...chosen]).toEqual(['A', 'S1'])
})
