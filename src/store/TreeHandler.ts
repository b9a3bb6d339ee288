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
  children?: OrgNode[]
}

/** Builds a tree from flat rows and answers what pickers and headers ask of it. Built once, then only read. */
export class TreeHandler {
  readonly dataSource: OrgNode[]

  constructor({ dataSource }: { dataSource: OrgNode[] }) {
    this.dataSource = dataSource
  }
}
