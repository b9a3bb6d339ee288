/*
 * Defines sample dishes as short timelines and turns them into full recipe specs. Each entry lists
 * moves at given seconds, and specOfDish makes a heating, feeding or prompting step of each,
 * scaled to the servings. The ingredients of the feeding steps are collected on the way and then
 * summed by linesFor, which is why a spec's lines match its steps. Names of ingredients, cuisines
 * and tags are resolved to codes, so they must be written as in their tables.
 */
import type { StepData, StepIngredient, StepKind } from '@/services/recipes/laneSteps'

import { feedingText } from '../programs/feedingText'
import { cuisineCodeOf, tagCodesOf } from './attributes'
import { dispensedCodes, ingredientNamed } from './pantry'
import { emptyProgram, type Kitchen, newSpec, nextId, type Spec } from './records'

/** At a second: watts to heat with, grams to add by name, or a word to the cook. */
type Move = [second: number, what: number | Record<string, number> | string]

/**
 * `seconds` is the full cooking time for one serving, and quantities in `moves` are for one
 * serving as well.
 */
export type Dish = { name: string; picture: string; cuisine: string; tags: string[]; prepare: string[]; moves: Move[]; seconds: number }

const dish = (name: string, picture: string, kinds: string, prepare: string[], seconds: number, ...moves: Move[]): Dish => {
  // The first word of `kinds` is the cuisine and the rest are tags.
  const [cuisine = '', ...tags] = kinds.split(' ')
  // Every dish turns the heat off five seconds before its end: one of 180 seconds gets a power of
  // 0 at 175. Moves should be listed by rising time, since steps are stored in that order.
  return { name, picture, cuisine, tags, prepare, seconds, moves: [...moves, [seconds - 5, 0]] }
}

// prettier-ignore
export const dishes: Dish[] = [
  dish('番茄炒蛋', 'tomato-egg', '家常菜 下饭 快手', ['鸡蛋打散。', '番茄去蒂，切成小块。'], 180,
    [0, 3000], [20, { 食用油: 30 }], [35, { 鸡蛋: 200 }], [70, { 番茄: 300 }], [75, 2000], [140, { 盐: 3, 白糖: 5 }], [165, '番茄出汁即可出锅']),
  dish('宫保鸡丁', 'kung-pao-chicken', '川菜 下饭 麻辣', ['鸡腿肉切丁，上浆十分钟。', '大葱切段。'], 240,
    [0, 3000], [25, { 食用油: 40 }], [40, { 干辣椒: 8, 花椒: 2 }], [55, { 鸡腿肉: 350 }], [140, { 大葱: 60, 生抽: 15, 香醋: 12, 白糖: 15 }],
    [145, 2000], [195, { 水淀粉: 25 }], [220, { 花生米: 50 }]),
  dish('麻婆豆腐', 'mapo-tofu', '川菜 下饭 麻辣', ['豆腐切成两厘米见方的块，用淡盐水焯过。'], 360,
    [0, 3000], [20, { 食用油: 35 }], [35, { 猪肉末: 80 }], [80, { 豆瓣酱: 25, 辣椒粉: 4 }], [110, { 豆腐: 450, 水: 150, 生抽: 10 }], [115, 1000],
    [300, { 水淀粉: 30 }], [340, { 花椒: 1.5, 蒜苗: 20 }]),
  dish('干煸四季豆', 'green-beans', '川菜 下饭', ['四季豆去筋，掰成段，沥干。'], 420,
    [0, 3000], [20, { 食用油: 50 }], [40, { 四季豆: 400 }], [120, 2000], [290, '四季豆须煸至起皱、熟透'], [300, { 猪肉末: 60, 大蒜: 15, 干辣椒: 5 }],
    [380, { 生抽: 10, 盐: 2 }]),
  dish('红烧牛肉面', 'noodle-soup', '面点主食 高蛋白', ['牛腩预先炖软，切块。', '青菜洗净。'], 480,
    [0, 3000], [15, { 食用油: 15 }], [30, { 牛腩: 150, 豆瓣酱: 15 }], [80, { 高汤: 600, 生抽: 15, 盐: 3 }], [240, { 面条: 200 }], [245, 2000],
    [430, { 青菜: 60 }]),
  dish('扬州炒饭', 'fried-rice', '面点主食 快手 儿童餐', ['米饭打散。', '火腿、胡萝卜切小丁。'], 210,
    [0, 3000], [20, { 食用油: 25 }], [35, { 鸡蛋: 100 }], [60, { 火腿: 40, 豌豆: 30, 胡萝卜: 30 }], [90, { 米饭: 350 }],
    [175, { 盐: 3, 白胡椒粉: 0.5, 小葱: 10 }]),
  dish('猪肉水饺', 'dumplings', '面点主食', ['冷冻饺子不必解冻。'], 720,
    [0, 3000], [1, { 水: 1200, 盐: 4 }], [230, '水开后再下饺子'], [240, { 猪肉饺子: 400 }], [330, 2000], [700, '饺子全部浮起后捞出']),
  dish('糖醋里脊', 'sweet-sour-pork', '鲁菜 酸甜 儿童餐', ['里脊切条，挂糊炸至金黄。'], 150,
    [0, 2000], [15, { 食用油: 15 }], [25, { 番茄酱: 50, 白糖: 45, 白醋: 25, 水: 60 }], [85, { 水淀粉: 20 }], [105, { 炸里脊: 350 }], [135, { 白芝麻: 3 }]),
  dish('西兰花炒牛肉', 'broccoli-beef', '粤菜 高蛋白', ['牛肉逆纹切片，上浆。', '西兰花掰成小朵，焯水。'], 200,
    [0, 3000], [25, { 食用油: 40 }], [40, { 牛肉: 500 }], [105, { 西兰花: 300, 大蒜: 10 }], [150, { 蚝油: 20, 生抽: 10, 黑胡椒: 0.5 }], [175, { 水淀粉: 20 }]),
  dish('油焖大虾', 'prawns', '鲁菜 宴席 高蛋白', ['大虾剪去虾须，挑去虾线。'], 360,
    [0, 3000], [20, { 食用油: 45 }], [40, { 基围虾: 400, 生姜: 10 }], [140, { 料酒: 15, 生抽: 15, 老抽: 3, 白糖: 15, 水: 80 }], [145, 1000], [310, 3000]),
  dish('酸辣土豆丝', 'potato-shreds', '家常菜 快手 素食', ['土豆切细丝，冲去淀粉，沥干。'], 150,
    [0, 3000], [20, { 食用油: 25 }], [35, { 干辣椒: 4, 大蒜: 8 }], [45, { 土豆: 400, 青椒: 40 }], [115, { 白醋: 15, 盐: 4 }]),
  dish('香菇青菜', 'mushrooms', '江浙菜 清淡 素食', ['香菇去蒂切片。', '青菜对半切开。'], 170,
    [0, 3000], [20, { 食用油: 20 }], [35, { 香菇: 150 }], [85, { 青菜: 300 }], [125, { 盐: 3, 蚝油: 10 }], [150, { 水淀粉: 15 }]),
]

export function dishNamed(name: string): Dish {
  const found = dishes.find((one) => one.name === name)
  // A plain Error and not a Refusal, so a wrong name is not answered as a refused request.
  if (!found) throw new Error(`no dish "${name}"`)
  return found
}

/** What a recipe says of its dish. */
export const factsOf = ({ name, picture, cuisine, tags }: Dish) => ({
  recipeName: name,
  images: [`samples/dishes/${picture}`],
  cuisineCode: cuisineCodeOf(cuisine),
  tagCodes: tagCodesOf(tags),
})

/** The dish for a number of servings, as a finished spec whose lines and steps agree. */
export function specOfDish(
  kitchen: Kitchen,
  { moves, seconds, prepare }: Dish,
  combinationCode: string,
  specName = '标准份',
  servings = 1,
): Spec {
  const dispensed = dispensedCodes(kitchen, combinationCode)
  const program = emptyProgram()
  // Gathers what the feeding steps use, already multiplied by the servings.
  const used: StepIngredient[] = []
  const add = (kind: StepKind, second: number, data: StepData | null) => {
    // Time grows with the fourth root of the servings, while grams grow in proportion. For 4
    // servings the factor is about 1.41, so second 100 becomes 141 with four times the food. Below
    // one serving the times are not shortened.
    const index = Math.round(second * Math.max(1, servings) ** 0.25)
    // A kind for which the program has no list is skipped silently.
    program[kind]?.push({ id: nextId(kitchen), index, pointTime: index, data })
  }

  for (const [second, what] of moves) {
    // The type of `what` decides the step: text becomes a prompt, a number becomes a power, where
    // 0 means off, and an object holds grams by name.
    if (typeof what === 'string') add('promptSteps', second, { description: what, customizeDescription: true })
    else if (typeof what === 'number') add('deviceSteps', second, { power: String(what), description: what ? `功率${what}w` : '关火' })
    else {
      const ingredients = Object.entries(what).map(([ingredientName, grams]) => {
        const { ingredientCode, ingredientType } = ingredientNamed(kitchen, ingredientName)
        // Marks what the machine feeds by itself, so the same dish gives different flags on
        // different combinations.
        const auto = dispensed.includes(ingredientCode)
        return { ingredientCode, ingredientName, ingredientType, ingredientQuantity: grams * servings, ingredientUnit: 'g', auto }
      })
      used.push(...ingredients)
      add('ingredientSteps', second, { ingredients, description: feedingText(ingredients) })
    }
  }
  add('completeSteps', seconds, null)

  // Ingredients are merged by code: 10 g in one step and 5 g in another give one line of 15 g,
  // placed where the ingredient was first used.
  const lines = linesFor(kitchen, used)
  // Only lines of type 0 count towards the weight of the spec, which is then given in kilograms:
  // 500 g of them make a `specValue` of 0.5.
  const foods = lines.reduce((grams, line) => grams + (line.ingredientType === 0 ? line.ingredientQuantity : 0), 0)
  const preparations = prepare.map((description, index) => ({ description, image: null, index }))
  return newSpec(kitchen, { specName, specNameSource: 2, specCopies: servings, specValue: foods / 1000, lines, preparations, program })
}

/** One line for each ingredient, with all that the steps use of it. */
export const linesFor = (kitchen: Kitchen, used: StepIngredient[]) =>
  [...new Map(used.map((one) => [one.ingredientCode, one])).values()].map(({ ingredientCode, ingredientName, ingredientType }) => ({
    id: nextId(kitchen),
    ingredientCode: ingredientCode ?? '',
    ingredientName: ingredientName ?? '',
    ingredientType: ingredientType ?? 0,
    ingredientQuantity: used.reduce((grams, one) => grams + (one.ingredientCode === ingredientCode ? (one.ingredientQuantity ?? 0) : 0), 0),
  }))
