/*
 * Chooses one of four ready dishes, by the words of a prompt or by a photo's size in bytes, and
 * writes it out as a text with headings. A photo of 1001 bytes gets the second dish, as 1001 % 4
 * is 1.
 */
import { identify } from './identify'

type Suggestion = { words: RegExp; prepare: string[]; steps: string[] }

// prettier-ignore
const suggestions: Suggestion[] = [
  { words: /家常|快手|下饭|home/i, prepare: ['鸡蛋加少许清水打散', '番茄去蒂，切成小块'], steps: [
    '热锅至170度，放油30克', '倒入鸡蛋200克，中速搅拌25秒', '下番茄300克，功率3000w，中速转锅60秒', '加盐3克、白糖5克，低速搅拌20秒', '关火，转到出菜位出锅'] },
  { words: /川|辣|sichuan|spicy|hot/i, prepare: ['牛柳逆纹切条，上浆十分钟', '青椒去籽切块，干辣椒剪段'], steps: [
    '热锅至180度，放油40克', '下干辣椒6克、花椒2克、豆瓣酱20克，低速搅拌15秒', '下牛柳500克，功率5000w，高速搅拌40秒', '加青椒200克，中速转锅45秒',
    '加生抽15克、白糖4克，淋入水淀粉20克，中速搅拌20秒', '关火，转到出菜位出锅'] },
  { words: /甜|酸|sweet|sour/i, prepare: ['里脊切条，挂糊炸至金黄', '菠萝切块，用淡盐水泡过'], steps: [
    '热锅至150度，放油15克', '加番茄酱50克、白糖45克、白醋25克、水60克，低速搅拌50秒', '淋入水淀粉20克，功率2000w，收汁15秒',
    '下炸里脊350克、菠萝120克，高速转锅25秒', '关火，撒白芝麻3克后出锅'] },
  { words: /粤|清淡|素|light|veg/i, prepare: ['西兰花掰成小朵，焯水沥干', '香菇去蒂切片'], steps: [
    '热锅至160度，放油20克', '下大蒜10克，爆香10秒', '下香菇150克、西兰花300克，功率3000w，中速搅拌70秒', '加蚝油15克、盐2克，低速转锅20秒', '关火，转到出菜位出锅'] },
]

function writeOut({ prepare, steps }: Suggestion): string {
  const stepText = steps.join('\n')
  // The ingredient list is worked out from the steps, so it can't drift from them. The headings
  // are those that identify splits at, so the text can be identified again.
  return `1）用料清单\n${identify(stepText).ingredientText}\n\n2) 备菜处理：\n${prepare.join('\n')}\n\n3) 烹饪步骤：\n${stepText}`
}

/**
 * The first match in list order wins: 'sweet and spicy' gives the spicy dish. A prompt that
 * matches nothing gets the first dish.
 */
export const recipeForPrompt = (prompt: string) => writeOut(suggestions.find(({ words }) => words.test(prompt)) ?? suggestions[0]!)

/** The same photo always shows the same dish. */
export const recipeForPhoto = (bytes: number) => writeOut(suggestions[bytes % suggestions.length]!)
