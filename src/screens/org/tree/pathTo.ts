import type { OrgNode, TreeHandler } from '@/store/TreeHandler'

/** The nodes from the top of the tree down to one, which is the last; none when the tree lacks it. */
export function pathTo(tree: TreeHandler, key: string): OrgNode[] {
  const node = tree.关系数据map[key]
  return node ? [...tree.查找所有父节点(key).reverse(), node] : []
}

/** Where a node stands, without its own name. */
export const placeOf = (tree: TreeHandler, key: string): string =>
  pathTo(tree, key)
    .slice(0, -1)
    .map(({ label }) => label)
    .join('/')

/** The organisation with which a walk through the tree begins: the first of the user's own, else the root. It is "" above several tops. */
export const firstLevel = (tree: TreeHandler): string =>
  tree.tops.length > 1 ? '' : (tree.dataSource.find(({ orgAuth, isLeaf }) => orgAuth && !isLeaf)?.key ?? tree.rootKey ?? '')
