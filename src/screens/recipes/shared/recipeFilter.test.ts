/*
 * Checks how `queryOf` turns marks and groups into the fields of a query.
 */
import { NO_FILTER, queryOf } from './recipeFilter'

// The last row has both marks of each pair, and so must equal the first, which has none.
test.each([
  [[], '', [-1, 0, 1]],
  [['启用', '正式'], true, [0, 1]],
  [['停用', '草稿'], false, [-1]],
  [['启用', '停用', '正式', '草稿'], '', [-1, 0, 1]],
])('the marks %j ask for enabled %j and the states %j', (marks, enabled, recipeStatusIn) => {
  expect(queryOf({ ...NO_FILTER, marks })).toMatchObject({ enabled, recipeStatusIn })
})

test('the groups of the merchant are sent before those of the store', () => {
  expect(queryOf({ ...NO_FILTER, storeGroups: [1], groups: [2] })).toMatchObject({ groupIds: [2, 1] })
})
