import type { TreeHandler } from '@/store/TreeHandler'

/** The keys of the chosen organisations and stores, in the order in which they were chosen. */
export type OrgChoice = ReadonlySet<string>

export const toggleNode = (chosen: OrgChoice, key: string): OrgChoice =>
  new Set(chosen.has(key) ? [...chosen].filter((other) => other !== key) : [...chosen, key])

/** What hangs below a node follows it, whatever the user's rights there. Nodes above lose their tick with it, but never gain one. */
export function toggleBranch(tree: TreeHandler, chosen: OrgChoice, key: string): OrgChoice {
  const next = new Set(chosen)
  const change = chosen.has(key) ? (other: string) => next.delete(other) : (other: string) => next.add(other)
  change(key)
  tree.查找所有子节点(key).forEach((below) => change(below.key))
  if (chosen.has(key)) tree.查找所有父节点(key).forEach((above) => change(above.key))
  return next
}
