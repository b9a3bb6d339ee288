/*
 * Follows rows through the edits that a user can make and checks which ids end up as additions,
 * updates and deletions.
 */
import { changesOf, rowsOfStove, withAdded } from './stoveEdits'

const held = (recipeId: number, version: number) => ({ recipeId, version, deviceVersion: 1 })

test('an outdated recipe is updated unless it is to be deleted, and a new choice replaces the last', () => {
  // Recipes 2 and 3 are outdated, and 3 and 4 are marked. So 3 counts only as a deletion, which
  // leaves 2 as the single update.
  const marked = rowsOfStove([held(1, 1), held(2, 2), held(3, 2), held(4, 1)]).map((row) => ({ ...row, isDel: Number(row.recipeId) > 2 }))
  const rows = withAdded(withAdded(marked, [{ recipeId: 7 }, { recipeId: 8 }]), [{ recipeId: 9 }, { recipeId: 8 }])
  expect(changesOf(rows)).toEqual({ add: [9, 8], update: [2], del: [3, 4] })
  expect(changesOf(rowsOfStove([held(1, 1)]))).toBeUndefined()
})
