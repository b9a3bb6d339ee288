import type { OrgTreeRow } from '@/services/authorisation'

/** One organisation or store of a merchant's tree. */
export type OrgNode = {
  key: string
  label: string
  value: string
  parent?: string
  /** The user's authority over the node, for accounts and for the organisation itself. */
  accountAuth: boolean
  orgAuth: boolean
  /** The node is a store. */
  isLeaf: boolean
  tips?: string
  image?: string
  syncParentRecipe: boolean
  orgType: number
  /** Present on the nodes of `关系数据map`. */
  children?: OrgNode[]
}

type LinkedNode = OrgNode & { children: LinkedNode[] }

/** Builds a tree from flat rows and answers what pickers and headers ask of it. Built once, then only read. */
export class TreeHandler {
  readonly dataSource: OrgNode[]
  /** Every node by its key; whole-number keys come first, in rising order. */
  readonly 关系数据map: Readonly<Record<string, LinkedNode | undefined>>
  /** The same nodes as a list. */
  readonly 所有节点: LinkedNode[]
  /** What stands at the top: several nodes for who manages them but nothing above. */
  readonly tops: LinkedNode[]
  /** One of them: the last row without a parent, else the first one whose parent the rows lack. */
  readonly rootKey?: string
  /** The row whose name stands for the whole tree; none where several are at the top. */
  readonly whole?: OrgNode
  /** The nodes as the walks hand them out. */
  private readonly copies: Record<string, OrgNode> = Object.create(null)
  private readonly descendants = new Map<string, OrgNode[]>()

  constructor({ dataSource }: { dataSource: OrgNode[] }) {
    this.dataSource = dataSource
    const map: Record<string, LinkedNode> = Object.create(null)
    for (const row of dataSource) map[row.key] = Object.assign(this.cloneNode(row), { children: [] })
    const nodes = dataSource.map(({ key }) => map[key]!)
    const root = nodes.findLast(({ parent }) => !parent) ?? nodes.find(({ parent }) => !map[parent!])
    this.rootKey = openLoops(map, nodes, root?.key)
    for (const node of nodes) map[node.parent ?? '']?.children.push(node)
    this.关系数据map = map
    this.所有节点 = Object.values(map)
    this.tops = this.所有节点.filter(({ key }) => !this.上级(key))
    this.whole = this.tops.length > 1 ? undefined : dataSource[0]
    for (const node of this.所有节点) this.copies[node.key] = this.cloneNode(node)
  }

  /** The node as a row, for the rows of another tree. */
  cloneNode({ key, label, value, parent, accountAuth, orgAuth, isLeaf, tips, image, syncParentRecipe, orgType }: OrgNode): OrgNode {
    return { key, label, value, parent, accountAuth, orgAuth, isLeaf, tips, image, syncParentRecipe, orgType }
  }

  /** The node above; none for the top of the tree and for a node whose parent the user may not see. */
  上级(key: string): LinkedNode | undefined {
    return this.关系数据map[this.关系数据map[key]?.parent ?? '']
  }

  /** All nodes below, each followed by its own. Remembered, as every tick in a picker asks for them. */
  查找所有子节点(key: string): OrgNode[] {
    const known = this.descendants.get(key)
    if (known) return known
    const below: OrgNode[] = []
    const walk = (child: LinkedNode) => {
      below.push(this.copies[child.key]!)
      child.children.forEach(walk)
    }
    this.关系数据map[key]?.children.forEach(walk)
    this.descendants.set(key, below)
    return below
  }

  /** The keys of all stores below, and of the node itself when it is one. */
  查找所有叶子节点(key: string): string[] {
    const node = this.关系数据map[key]
    return [...this.查找所有子节点(key), ...(node ? [node] : [])].flatMap(({ key, isLeaf }) => (isLeaf ? [key] : []))
  }

  /** The nodes above, nearest first. */
  查找所有父节点(key: string): OrgNode[] {
    const above = this.上级(key)
    return above ? [this.copies[above.key]!, ...this.查找所有父节点(above.key)] : []
  }

  /** The keys that no other of them covers already. */
  获取提交Keys(keys: string[]): string[] {
    const chosen = new Set(keys)
    return keys.filter((key) => !this.查找所有父节点(key).some((above) => chosen.has(above.key)))
  }
}

/**
 * Rows that name each other as parents hang on nothing: one of each such ring is hung under the root, so that every walk
 * ends. Where nothing else stands at the top, the first becomes the root. Returns the root's key.
 */
function openLoops(map: Record<string, OrgNode>, nodes: OrgNode[], rootKey: string | undefined): string | undefined {
  const sound = new Set<OrgNode | undefined>([undefined])
  for (const start of nodes) {
    const way = new Set<OrgNode>()
    let node: OrgNode | undefined = start
    while (node && !sound.has(node) && !way.has(node)) {
      way.add(node)
      node = map[node.parent ?? '']
    }
    if (node && way.has(node)) {
      node.parent = rootKey
      rootKey ??= node.key
    }
    way.forEach((passed) => sound.add(passed))
  }
  return rootKey
}

/** A row of the tree services as a row of a tree. */
const toOrgNode = ({ code, label, parent, accountAuth, orgAuth, isStore, syncParentRecipe, orgType }: OrgTreeRow): OrgNode => ({
  key: code,
  label: label || code,
  value: code,
  parent,
  accountAuth,
  orgAuth,
  isLeaf: isStore,
  syncParentRecipe,
  orgType,
})

/** The tree of what a tree service answered. */
export const treeOf = (rows: OrgTreeRow[]) => new TreeHandler({ dataSource: rows.map(toOrgNode) })
