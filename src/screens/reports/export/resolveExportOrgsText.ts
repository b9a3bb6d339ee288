import type { OrgNode, TreeHandler } from '@/store/TreeHandler'

/** Names some stores by their organisations when they are just whole organisations, and else one by one. */
export function resolveExportOrgsText(tree: TreeHandler | undefined, storeIds: string[]): string {
  if (!tree) return ''
  const chosen = new Set(storeIds)
  const covering = (node: OrgNode): OrgNode[] => {
    const stores = tree.查找所有叶子节点(node.key)
    if (!stores.some((key) => chosen.has(key))) return []
    // Above the user's own organisations, the tree holds only some of the stores.
    const isKnown = node.isLeaf || node.accountAuth
    return isKnown && stores.every((key) => chosen.has(key)) ? [node] : (tree.关系数据map[node.key]?.children ?? []).flatMap(covering)
  }
  const covers = tree.tops.flatMap(covering)
  const named = covers.some(({ isLeaf }) => isLeaf) ? tree.dataSource.filter(({ key, isLeaf }) => isLeaf && chosen.has(key)) : covers
  return [...new Set(named.map(({ label, key }) => label || key))].join(',')
}
