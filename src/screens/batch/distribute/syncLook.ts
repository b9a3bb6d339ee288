import type { OrgNode } from '@/store/TreeHandler'

type Setting = { isIsolated: boolean; isOfStore: boolean }

/** Whether a node has recipes that concern the user, and whether the user decides if it follows the one above. */
export function syncLook(node: OrgNode, above: OrgNode | undefined, { isIsolated, isOfStore }: Setting) {
  return {
    isActive: node.accountAuth && (isIsolated || node.isLeaf || (!isOfStore && !node.parent)),
    hasSwitch: node.accountAuth && (isIsolated ? Boolean(above?.accountAuth) : node.isLeaf && !isOfStore),
  }
}
