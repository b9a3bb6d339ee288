import { useStateOf } from '@/components/hooks/useStateOf'
import type { OrgNode, TreeHandler } from '@/store/TreeHandler'

/** A visible node; the top stands on level 1. */
export type TreeRow = { node: OrgNode; level: number; isFolded: boolean }

const none: ReadonlySet<string> = new Set()

/** The visible rows of a tree whose nodes fold away what is below them. Another merchant's is all unfolded. */
export function useFolding(tree: TreeHandler | undefined) {
  const [folded, hold] = useStateOf(tree?.rootKey, none)
  const setFolded = (keys: Iterable<string>) => hold(new Set(keys))

  return {
    rows: visibleRows(tree, folded),
    isAnyFolded: folded.size > 0,
    toggle: (key: string) => setFolded(folded.has(key) ? [...folded].filter((other) => other !== key) : [...folded, key]),
    unfoldAll: () => setFolded([]),
    foldAll: () => setFolded((tree?.所有节点 ?? []).filter(({ children }) => children.length).map(({ key }) => key)),
  }
}

function visibleRows(tree: TreeHandler | undefined, folded: ReadonlySet<string>): TreeRow[] {
  const rows: TreeRow[] = []
  const show = (node: OrgNode, level: number) => {
    const isFolded = folded.has(node.key)
    rows.push({ node, level, isFolded })
    if (!isFolded) node.children?.forEach((child) => show(child, level + 1))
  }
  tree?.tops.forEach((top) => show(top, 1))
  return rows
}
