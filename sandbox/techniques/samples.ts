/*
 * Builds the sample cooking techniques that the sandbox serves, and the lists of parameter values
 * that go with them. Small helpers make step variables, which the table of ways combines into
 * steps. sampleGlossary then lays out shelves of names, gives each shelf a category and each name
 * the description and steps of its way. Categories and techniques draw their ids from one counter,
 * lastId, which stays in the glossary.
 */
import type { CategoryType, GlossaryLevel, GlossaryParam, TermStep, TermVar } from '@/services/recipes/glossary'

import type { World } from '../frame/world'
import { recipeNamed } from '../recipes/kitchens'

export type Category = { id: number; name: string; type: CategoryType; merchantId: string | null }

export type Technique = {
  id: number
  name: string
  level: GlossaryLevel
  /** None for the system's. */
  merchantId: string | null
  recipeId: number | null
  categoryId: number | null
  description: string | null
  steps: TermStep[]
  params: unknown[]
}

/** Techniques stand newest first. */
export type Glossary = { techniques: Technique[]; categories: Category[]; lastId: number }

/**
 * A speed's place in the list is its stored value, as with the positions below, so reordering
 * changes what existing values mean.
 */
const SPEEDS = ['静止', '低速', '中速', '高速']
const POSITIONS = ['直立位', '高斜位', '中斜位', '低斜位', '出菜位']

export function catalogue(say: (text: string) => string): GlossaryParam[] {
  const counted = (names: string[]) => names.map((name, value) => ({ value, name: say(name) }))
  // Zero is falsy, so it reads as the translated 关火 instead of a number with a unit: 500 gives
  // "500W", 0 gives no "0W".
  const measured = (unit: string, values: number[]) => values.map((value) => ({ value, name: value ? value + unit : say('关火') }))
  return [
    { id: 'power', select: measured('W', [0, 500, 1000, 2000, 3000, 4000, 5000]), range: null },
    { id: 'temperature', select: measured('℃', [100, 120, 140, 160, 180, 200, 220]), range: null },
    { id: 'position', select: counted(POSITIONS), range: null },
    { id: 'pot', select: counted(SPEEDS.map((speed) => `${speed}转锅`)), range: null },
    { id: 'mix', select: counted(SPEEDS.map((speed) => `${speed}搅拌`)), range: null },
    { id: 'swing', select: counted(['不摇摆', '开启摇摆']), range: null },
    { id: 'duration', select: null, range: [0, 3600] },
  ]
}

/**
 * The number and its readable text come from one argument, so they cannot disagree. The text is
 * stored ready-made in Chinese and does not pass through say.
 */
const power = (value: number): TermVar => ({ category: 'Fire', id: 'power', value, format: `功率：${value}w` })
const degrees = (value: number): TermVar => ({ category: 'Fire', id: 'temperature', value, format: `温度：${value}℃` })
const time = (value: number): TermVar => ({ category: 'Time', id: 'timeLen', value, format: `时长：${value}秒` })
/**
 * The value must be an index into SPEEDS, 0 to 3: turning(1) reads 转锅速度：低速转锅, while a 4 would put
 * "undefined" into the text.
 */
const turning = (value: number): TermVar => ({ category: 'Device', id: 'pot', value, format: `转锅速度：${SPEEDS[value]}转锅` })
const stirring = (value: number): TermVar => ({ category: 'Device', id: 'mix', value, format: `搅拌速度：${SPEEDS[value]}搅拌` })
/**
 * Unlike the other variables, the value is a list, here with a single ingredient.
 */
const adding = (name: string, weight: number): TermVar => ({
  category: 'Ingres',
  id: 'ingredient',
  value: [{ name, weight }],
  format: `用料：${name} ${weight}克`,
})
/**
 * Null stands for no variables of that kind; the step 按汤量收浓, for example, has only input
 * variables.
 */
const step = (notes: string, fixVars: TermVar[] | null, inputVars: TermVar[] | null = null): TermStep => ({ notes, fixVars, inputVars })

/** The ways to cook, each with what it is for and its steps. */
const ways = {
  炒: {
    description: '旺火快炒，保持食材鲜嫩',
    steps: [step('热锅下油', [degrees(180), adding('食用油', 40)]), step('快速翻动', [stirring(3), time(40)], [power(5000)])],
  },
  香: { description: '小料下锅，炒出香味', steps: [step('低温出香', [degrees(140), adding('食用油', 20), stirring(1), time(15)])] },
  烧: {
    description: '汤汁收浓，裹匀食材',
    steps: [
      step('加汤烧开', [power(3000), adding('高汤', 1200)]),
      step('转小火', [power(1000), turning(1)]),
      step('按汤量收浓', null, [time(90)]),
    ],
  },
}
type Way = keyof typeof ways

/**
 * The names are separated by exactly one space, so no name may contain one, and a doubled space
 * would make a technique without a name.
 */
const systemShelves: [category: string, Way, names: string][] = [
  ['炒制', '炒', '滑炒 爆炒 生炒 熟炒 干煸 清炒 软炒 抓炒 焦炒 水炒'],
  ['炝锅', '香', '爆香 炝锅 滑锅 炒糖色 炼葱油 煸红油'],
  ['烧焖', '烧', '收汁 红烧 干烧 黄焖 油焖 白烧 勾芡 煨汤'],
]
const noodleShelves: typeof systemShelves = [
  ['川菜', '炒', '宫保炒法 鱼香炒法 回锅煸法 小煎小炒 干锅翻炒 泡椒快炒 麻辣干煸 水煮底料'],
  ['浇头', '烧', '牛腩浇头 雪菜浇头 大排浇头 三鲜浇头 炸酱浇头 肥肠浇头 鳝丝浇头 番茄浇头'],
  ['底油', '香', '招牌葱油 红油底 蒜香底 姜葱底 花椒油底 豆豉底 虾油底'],
]

export function sampleGlossary(world: World): Glossary {
  const glossary: Glossary = { techniques: [], categories: [], lastId: 0 }
  // The spread copies only the reference to the steps, so techniques of one way share one array,
  // also across glossaries. Replace a technique's steps; don't change them in place.
  const add = (name: string, way: Way, place: Pick<Technique, 'level' | 'merchantId' | 'recipeId' | 'categoryId'>) =>
    glossary.techniques.push({ id: ++glossary.lastId, name, ...ways[way], params: [{ id: 'servings', value: 1 }], ...place })
  function shelve(type: CategoryType, merchantId: string | null, shelves: typeof systemShelves) {
    for (const [name, way, names] of shelves) {
      // The category takes its number before its techniques, which need it as categoryId: 炒制 gets
      // 1, its ten techniques 2 to 11, and 炝锅 then gets 12.
      const id = ++glossary.lastId
      glossary.categories.push({ id, name, type, merchantId })
      for (const technique of names.split(' ')) add(technique, way, { level: type, merchantId, recipeId: null, categoryId: id })
    }
  }
  shelve('sys', null, systemShelves)
  shelve('merchant', '1001', noodleShelves)
  // A technique of a recipe has a recipeId and no category, the reverse of the shelved ones. "as
  // const" keeps the level a literal, which the type of place demands.
  const ofRecipe = { level: 'recipe', merchantId: '1001', recipeId: recipeNamed(world, '宫保鸡丁').recipeId, categoryId: null } as const
  add('鸡丁滑油', '炒', ofRecipe)
  add('糊辣炝锅', '香', ofRecipe)
  return glossary
}
