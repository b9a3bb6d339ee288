/*
 * Checks how choices become a query: one choice of a section restricts, while none or both leave
 * it open, and merchant groups come before store groups.
 */
import { type Choices, FIRST_CHOICES, queryOf } from './deviceRecipeFilter'

test.each<[Partial<Choices>, object]>([
  [
    { states: ['停用'], statuses: ['草稿'] },
    { enabled: false, recipeStatusIn: [-1] },
  ],
  [
    { states: ['启用', '停用'], statuses: ['正式', '草稿'] },
    { enabled: '', recipeStatusIn: [-1, 0, 1] },
  ],
  [
    { states: [], storeGroups: [1], merchantGroups: [2] },
    { enabled: '', groupIds: [2, 1] },
  ],
])('%j asks for %j', (choices, query) => expect(queryOf({ ...FIRST_CHOICES, ...choices })).toMatchObject(query))
