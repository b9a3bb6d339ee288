/*
 * Checks the filter's tree functions on a small tree, from the columns shown to the selection that
 * a press makes.
 */
import { choose, columnsOf, restored } from './directoryTree'

const tree = [
  {
    id: 1,
    child: [
      { id: 11, child: [{ id: 111 }, { id: 112 }] },
      { id: 12, child: [{ id: 121 }] },
    ],
  },
  { id: 2, child: [{ id: 21, child: [{ id: 211 }] }] },
  { id: 3, child: null },
]

// The first row presses 112 with nothing chosen: 1 and 11 are the first entries of their columns,
// so they become its path.
test.each([
  [[], 2, 112, [1, 11, 112]],
  [[], 1, 12, [1, 12]],
  [[2], 2, 211, [2, 21, 211]],
  [[1, 12, 121], 1, 11, [1, 11]],
  [[1, 12, 121], 0, 3, [3]],
])('after %j, a press in column %i on %i chooses %j', (before, level, id, after) =>
  expect(choose(columnsOf(tree, before), level, id)).toEqual(after),
)

test('a directory without children leaves the further columns empty', () =>
  expect(columnsOf(tree, [3]).map(({ entries }) => entries.length)).toEqual([3, 0, 0]))

test('only a path under the first directory is restored', () => {
  expect(restored(tree, [1, 12])).toEqual([1, 12])
  expect(restored(tree, [2, 21])).toEqual([])
})
