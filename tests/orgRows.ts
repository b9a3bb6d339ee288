import type { OrgNode } from '@/store/TreeHandler'

/** Rows of a tree: "S1<A" is S1 under A, a "!" behind it takes the user's authority away, and names with S are stores. */
export const orgRows = (rows: string): OrgNode[] =>
  rows.split(' ').map((row) => {
    const [key, parent] = row.replace('!', '').split('<') as [string, string?]
    const [isLeaf, isOwn] = [key.startsWith('S'), !row.endsWith('!')]
    return {
      key,
      value: key,
      label: key,
      parent,
      isLeaf,
      accountAuth: isOwn,
      orgAuth: isOwn,
      syncParentRecipe: true,
      orgType: isLeaf ? 11 : 10,
    }
  })
