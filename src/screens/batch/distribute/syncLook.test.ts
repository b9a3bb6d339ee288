/*
 * Checks `syncLook` on a chain of three nodes, root, region and store, for different accounts and
 * scopes.
 */
import { treeOf } from '@/store/TreeHandler'

import { syncLook } from './syncLook'

/**
 * A node is within the user's rights if the scope string contains its code.
 */
const row = (code: string, parent: string | undefined, scope: string) => {
  const [isOwn, isStore] = [scope.includes(code), code === 'store']
  return { code, label: code, parent, isStore, accountAuth: isOwn, orgAuth: isOwn, dataAuth: isOwn, syncParentRecipe: true, orgType: 10 }
}

// In the fourth case root is out of scope: region is active but has no switch, since its parent
// isn't the user's, while store has one because region is.
test.each([
  // isolated, a store's account, the user's scope: at full strength, with a switch
  [false, false, 'root region store', 'root store', 'store'],
  [false, true, 'root region store', 'store', ''],
  [true, false, 'root region store', 'root region store', 'region store'],
  [true, false, 'region store', 'region store', 'store'],
  [false, false, 'region', '', ''],
])('isolated %s, of a store %s, over %s', (isIsolated, isOfStore, scope, active, switchable) => {
  const tree = treeOf([row('root', undefined, scope), row('region', 'root', scope), row('store', 'region', scope)])
  const having = (look: 'isActive' | 'hasSwitch') =>
    tree.dataSource.flatMap((node) => (syncLook(node, tree.上级(node.key), { isIsolated, isOfStore })[look] ? node.key : [])).join(' ')
  expect([having('isActive'), having('hasSwitch')]).toEqual([active, switchable])
})
