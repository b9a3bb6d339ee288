import type { TreeHandler } from '@/store/TreeHandler'

/** The keys of the chosen organisations and stores, in the order in which they were chosen. */
export type OrgChoice = ReadonlySet<string>

export const toggleNode = (chosen: OrgChoice, key: string): OrgChoice =>
  chosen.has(key) ? without(chosen, [key]) : new Set([...chosen, key])

/** What hangs below a node follows it, whatever the user's rights there. Nodes above lose their tick with it, but never gain one. */
export function toggleBranch(tree: TreeHandler, chosen: OrgChoice, key: string): OrgChoice {
  const branch = [key, ...tree.查找所有子节点(key).map((node) => node.key)]
  if (!chosen.has(key)) return new Set([...chosen, ...branch])
  return without(chosen, [...branch, ...tree.查找所有父节点(key).map((node) => node.key)])
}

function without(chosen: OrgChoice, keys: string[]): OrgChoice {
  const left = new Set(chosen)
  keys.forEach((key) => left.delete(key))
  return left
}
