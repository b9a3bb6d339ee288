import type { CourseDirectory, DirectoryId } from '@/services/courses'

/** The chosen directory of each level from the top down, as far as one is chosen. */
export type Selection = DirectoryId[]

/** Sorts every level in place. */
export function sortTreeByLevelAndIndex(tree: CourseDirectory[]): CourseDirectory[] {
  tree.sort((one, other) => (one.index ?? 0) - (other.index ?? 0))
  tree.forEach(({ child }) => sortTreeByLevelAndIndex(child ?? []))
  return tree
}

export const pathOf = (selection: Selection) => selection.map((id) => `${id}/`).join('')

type Column = {
  entries: CourseDirectory[]
  /** The entry whose children the next column shows: the chosen one, else the first. */
  open?: CourseDirectory
}

/** The three columns of the filter. */
export function columnsOf(tree: CourseDirectory[], selection: Selection): Column[] {
  let entries = tree
  return [0, 1, 2].map((level) => {
    const column = { entries, open: entries.find(({ id }) => id === selection[level]) ?? entries[0] }
    entries = column.open?.child ?? []
    return column
  })
}

/** The levels above the choice become those that the columns show; those below it are dropped. */
export function choose(columns: Column[], level: number, id: DirectoryId): Selection {
  return [...columns.slice(0, level).flatMap(({ open }) => (open ? [open.id] : [])), id]
}

/** What the filter begins with: the confirmed selection, if that lies under its first directory. */
export const restored = (tree: CourseDirectory[], confirmed: Selection): Selection => (confirmed[0] === tree[0]?.id ? confirmed : [])
