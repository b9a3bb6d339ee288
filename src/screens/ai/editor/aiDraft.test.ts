/*
 * Checks the draft's rules as a chain: load, change, then save or build the request. Each table
 * row applies one set of fields to the same loaded draft, which `changed` copies and never alters,
 * so the rows don't affect each other.
 */
import { type AiDraft, changed, earlierVersion, generated, refreshAiData, saveBodyOf, saved, wholeText } from './aiDraft'

/**
 * The unnamed ingredient and the sugar of weight 0 must drop out of a save. `ingredientText` says
 * 五克 where the weight gives 5克, which shows whether a text was kept or put together anew.
 */
const recipe = {
  stepText: '热锅\n加盐5克',
  prepareText: '切葱',
  ingredientText: '盐 五克',
  ingredients: [{ name: '', weight: 9 }],
  seasonings: [
    { name: '盐', weight: 5 },
    { name: '糖', weight: 0 },
  ],
  stepCollect: 'kept',
}
const loaded = refreshAiData(recipe)

test.each<[string, Partial<AiDraft>, boolean]>([
  ['other line ends and blanks around the steps', { stepText: ' 热锅\r\n加盐5克\n' }, false],
  ['the free text', { recipeText: '别的' }, false],
  ['a preparation', { prepareText: '切姜' }, true],
  ['a generation that brings the same texts', generated(recipe), true],
  ['an earlier version', earlierVersion({ stepText: '热锅' }, 1), true],
])('whether the lanes are behind after %s', (_, fields, expected) => {
  const draft = changed(loaded, fields)
  expect(draft.isUpdateContent).toBe(expected)
  // After a save the snapshot has moved along, so one added blank is no difference.
  expect(changed(saved(draft), { stepText: `${draft.stepText} ` }).isUpdateContent).toBe(false)
})

// Only the edits rebuild the text from its sections, hence 盐5克 there. Their blank preparation line
// is dropped.
test.each<[string, Partial<AiDraft>, string, boolean]>([
  ['nothing', {}, '1）用料清单\n盐 五克\n\n2) 备菜处理：\n切葱\n\n3) 烹饪步骤：\n热锅\n加盐5克', false],
  ['a generation', generated(recipe), '热锅\n加盐5克', false],
  ['a photo', wholeText('看图'), '看图', true],
  [
    'edits',
    { stepText: '翻炒', prepareText: '切葱\r\n \n', isGen: false },
    '1）用料清单\n盐5克\n\n2) 备菜处理：\n切葱\n\n3) 烹饪步骤：\n翻炒',
    true,
  ],
])('what is saved after %s', (_, fields, originalText, forceIdentify) => {
  expect(saveBodyOf(changed(loaded, fields))).toMatchObject({
    originalText,
    forceIdentify,
    prepareText: '切葱',
    ingredients: [],
    seasonings: [{ name: '盐', weight: 5 }],
    stepCollect: 'kept',
  })
})

// 0 is the newest row. New steps or a cleared `isGen` lead there; the preparation alone has
// neither and stays at -1.
test.each<[string, Partial<AiDraft>, number]>([
  ['an earlier version', earlierVersion({ stepText: '热锅' }, 1), 0],
  ['a generation', generated({ stepText: '热锅' }), 0],
  ['a preparation alone, which the history never gets', { prepareText: '切姜' }, -1],
])('which row of the history is the saved one after %s', (_, fields, recordId) => {
  expect(saved(changed(loaded, fields)).recordId).toBe(recordId)
})
