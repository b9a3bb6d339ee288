/*
 * Gives a space its first library, groups and recipes. The space's id picks a sample, whose fill
 * function gets the kitchen and a cook function that already knows the sample's default
 * organisation and creator. The fill functions go from library to groups to recipes, since recipes
 * name group ids that must exist by then. The position of a recipe follows from the order of the
 * cook calls, and its dates from how many recipes the kitchen already holds, so moving a call
 * changes both.
 */
import { addStoveRecipes } from '../devices/stoveRecipes'
import { furnish } from '../editing/samples'
import { DAY } from '../frame/spans'
import type { World } from '../frame/world'
import { feedingText } from '../programs/feedingText'
import { addProgramSamples } from '../programs/samples'
import { type Combination, combinations } from './combinations'
import { type Dish, dishes, dishNamed, factsOf, specOfDish } from './dishes'
import { findOfficial, isStandard } from './pantry'
import { addRecipe, type Kitchen, type LibraryItem, newSpec, nextId, type Recipe } from './records'

const { k5, r28, studio, stove, stirrer, boxes } = combinations

type Size = [name: string, servings: number]
/**
 * The servings go to specOfDish together with the name, and each entry of a list becomes one spec
 * of the recipe.
 */
const standard: Size[] = [['标准份', 1]]
const three: Size[] = [
  ['小份', 1],
  ['中份', 1.5],
  ['大份', 2],
]
const five: Size[] = [...three, ['3人份', 3], ['10人份', 10]]

const styles = ['家常', '招牌', '秘制', '老式', '农家', '风味', '私房', '金牌', '传统', '大锅']

/** Adds a dish as a formal recipe. */
export type Cook = (dish: Dish, combination: Combination, changes?: Partial<Recipe>, sizes?: Size[]) => Recipe

/** What a space has when it is first looked at. The later a recipe is added, the higher it stands in the list. */
export function fillKitchen(world: World, kitchen: Kitchen) {
  // A space without an entry keeps its kitchen as it was.
  const sample = samples[kitchen.spaceId]
  if (!sample) return
  // The dates come from the number of recipes already there. The first is created 430 days before
  // the start, the second 467 (37 more), and the seventh 441, since 222 % 211 is 11. The extra
  // 60,000 for each recipe keeps two apart when their days coincide. Updates lie 3 to 42 days back
  // and so always follow creation. The changes are spread last and win over all of this, specs
  // included.
  const cook: Cook = (dish, { code }, changes, sizes = standard) =>
    addRecipe(kitchen, {
      ...factsOf(dish),
      orgId: sample.orgId,
      creatorUid: sample.creatorUid,
      combinationCode: code,
      recipeStatus: 0,
      createdAt: world.startedAt - (430 + ((kitchen.recipes.length * 37) % 211)) * DAY - kitchen.recipes.length * 60_000,
      updatedAt: world.startedAt - (3 + (kitchen.recipes.length % 40)) * DAY,
      specs: sizes.map(([name, servings]) => specOfDish(kitchen, dish, code, name, servings)),
      ...changes,
    })
  sample.fill(kitchen, cook, world)
}

/**
 * The organisation and creator are defaults that a single cook call may override. The fill
 * functions are hoisted declarations, which is why they can be named here ahead of their bodies.
 */
const samples: Record<string, { orgId: string; creatorUid: string; fill(kitchen: Kitchen, cook: Cook, world: World): void }> = {
  1001: { orgId: '1001-R', creatorUid: 'u1', fill: noodleHouse },
  1002: { orgId: '1002-R', creatorUid: 'u1', fill: dumplingBar },
  1003: { orgId: '1003-0', creatorUid: 'u44', fill: canteenChain },
  p1: { orgId: 'p1', creatorUid: 'u1', fill: homeCook },
  p4: { orgId: 'p4', creatorUid: 'u4', fill: homeCook },
}

/**
 * Wraps round at the end of the list, so index 9 in a list of 7 gives the item at 2. The list must
 * not be empty.
 */
const nth = <T>(list: T[], index: number) => list[index % list.length]!

/**
 * Returns the ids in the order of the names, which the callers rely on when they take them apart
 * by position.
 */
function addGroups(kitchen: Kitchen, names: string[], storeId?: string): number[] {
  const groups = names.map((groupName) => ({ id: nextId(kitchen), groupName, storeId }))
  kitchen.groups.push(...groups)
  return groups.map(({ id }) => id)
}

function stock(kitchen: Kitchen, official: string, own: [name: string, facts: Partial<LibraryItem>][] = []) {
  // The space's own items go in ahead of the official ones. Their facts are spread last, so an
  // entry can replace the defaults, as the one with customized 3 does.
  for (const [ingredientName, facts] of own) {
    const ingredientCode = `FF${nextId(kitchen)}`
    kitchen.library.push({ ingredientCode, ingredientName, ingredientType: 1, ingredientState: 1, customized: 1, auto: 0, ...facts })
  }
  // The names are parted by single spaces, and each must be known to findOfficial, because the
  // result is used without a check.
  for (const item of official.split(' ').map((name) => findOfficial(name)!))
    kitchen.library.push({ ...item, customized: 0, auto: isStandard(item) ? 1 : 0 })
}

/**
 * Builds the list from the bottom up: program and stove samples, 42 mixed recipes, the special
 * cases, then the menu on top. The recycle bin is made last but moved to the end.
 */
function noodleHouse(kitchen: Kitchen, cook: Cook, world: World) {
  stock(
    kitchen,
    '食用油 盐 生抽 老抽 料酒 香醋 蚝油 白糖 鸡精 豆瓣酱 花椒 干辣椒 八角 桂皮 香叶 香油 辣椒油 高汤 孜然 芝麻酱 鸡蛋 番茄 牛肉 面条 青菜',
    [
      ['招牌红油', { ingredientState: 2, auto: 1 }],
      ['自制葱油', { ingredientState: 2 }],
      ['饺子蘸料', { ingredientState: 3, customized: 3 }],
      ['手擀宽面', { ingredientType: 0 }],
    ],
  )
  addProgramSamples(kitchen, cook)
  addStoveRecipes(cook)
  // The id of the fifth group is dropped, so no recipe here names it. The cast tells the compiler
  // that the first four ids exist.
  const [signature, stirFries, staples, vegetables] = addGroups(kitchen, ['招牌菜', '小炒', '主食', '素菜', '夜宵']) as [
    number,
    number,
    number,
    number,
  ]
  const [lunch] = addGroups(kitchen, ['午市', '晚市'], '1001-1') as [number]
  addGroups(kitchen, ['外卖'], '1001-2')
  // The cuisine is tested before the tags, so a vegetarian dish of the staple cuisine goes to the
  // staples.
  const groupOf = ({ cuisine, tags }: Dish) => (cuisine === '面点主食' ? staples : tags.includes('素食') ? vegetables : stirFries)
  const owners = [
    ['1001-R', 'u1'],
    ['1001-R', 'u5'],
    ['1001-E', 'u2'],
    ['1001-R', 'u1'],
    ['1001-1', 'u3'],
    ['1001-R', 'u1'],
    ['1001-S', 'u41'],
  ]

  // The remainders spread the states over the list, and some meet in one recipe. Index 5 is a
  // draft and disabled as well. Index 27 fits both status rules (27 % 11 is 5, 27 % 4 is 3), and
  // the draft wins because it is tested first. Index 4 belongs to store 1001-1 and so goes into
  // that store's group, while index 0 gets no group.
  for (let index = 0; index < 42; index++) {
    const dish = nth(dishes, index)
    const [orgId, creatorUid] = nth(owners, index)
    cook(dish, nth([k5, stove, r28, stove, stove], index), {
      recipeName: nth(styles, Math.floor(index / dishes.length)) + dish.name,
      orgId,
      creatorUid,
      recipeStatus: index % 11 === 5 ? -1 : index % 4 === 3 ? 1 : 0,
      enabled: index % 8 !== 5,
      shareable: index % 10 !== 9,
      groupIds: orgId === '1001-1' ? [lunch] : index % 3 ? [groupOf(dish)] : [],
    })
  }

  const odd = (recipeName: string, dish: string, changes: Partial<Recipe>) => cook(dishNamed(dish), k5, { recipeName, ...changes })
  odd('旧版糖醋里脊', '糖醋里脊', { isLegacy: true, shareable: false })
  odd('老店炒饭', '扬州炒饭', { orgId: '1001-closed', formerOrgName: '面馆老街店' })
  odd('张师傅三十年不改配方的老上海本帮风味浓油赤酱特大份油焖大虾宴席版', '油焖大虾', { recipeStatus: -1 })
  odd('试做香菇青菜', '香菇青菜', { recipeStatus: -1, needsService: true })
  // The changes take away what the dish would supply, and the new spec has neither lines nor
  // steps, which leaves little more than a name.
  odd('新菜构思', '香菇青菜', {
    recipeStatus: -1,
    images: [],
    cuisineCode: '',
    tagCodes: [],
    specs: [newSpec(kitchen, { specName: '标准份' })],
  })
  // Without complete steps isFinished is false, though the other steps stay.
  odd('未录完的土豆丝', '酸辣土豆丝', { recipeStatus: -1 }).specs[0]!.program.completeSteps = []

  // This needs a second ingredient step with at least one ingredient. The description is text made
  // from the ingredients, so it is built again after the quantity changes; otherwise it would
  // still tell the old amount.
  const short = odd('小炒牛肉', '西兰花炒牛肉', { recipeStatus: -1 }).specs[0]!.program.ingredientSteps![1]!.data!
  short.ingredients![0]!.ingredientQuantity = 450
  short.description = feedingText(short.ingredients!)

  // The dish and its moves are copied, not changed, because other recipes are cooked from the same
  // object. The added ingredient is one of the kitchen's own, stocked above.
  const tofu = dishNamed('麻婆豆腐')
  cook({ ...tofu, name: '红油豆腐', moves: [...tofu.moves, [350, { 招牌红油: 10 }]] }, r28)

  // The temperatures repeat after four steps, so the fifth is at 180 again. Each step's data is
  // replaced as a whole, which drops whatever else it held.
  const heldAt = cook(dishNamed('油焖大虾'), r28, { recipeName: '控温焖虾' }).specs[0]!.program.deviceSteps!
  heldAt.forEach((step, index) => {
    const temperature = nth(['180', '100', '160', '0'], index)
    step.data = { temperature, description: temperature === '0' ? '关火' : `温度${temperature}°C` }
  })

  const menu: [string, Combination, Size[]?, Partial<Recipe>?][] = [
    ['香菇青菜', stove],
    ['酸辣土豆丝', stove],
    ['油焖大虾', r28],
    ['猪肉水饺', stirrer, [['大份', 2]]],
    ['糖醋里脊', boxes, three],
    ['干煸四季豆', r28, standard, { isTrained: true }],
    ['扬州炒饭', k5, five, { convertedAt: world.startedAt - 9 * DAY }],
    ['西兰花炒牛肉', r28],
    ['红烧牛肉面', k5, three],
    ['麻婆豆腐', studio],
    ['宫保鸡丁', studio],
    ['番茄炒蛋', k5, three, { recipeDesc: '蛋嫩汁浓，酸甜下饭。番茄要选熟透的。' }],
  ]
  // Missing sizes fall back to the standard one. A k5 dish joins the signature group besides the
  // one for its kind, unless its changes bring their own groupIds.
  for (const [name, combination, sizes, changes] of menu) {
    const dish = dishNamed(name)
    const recipe = cook(dish, combination, { groupIds: [...(combination === k5 ? [signature] : []), groupOf(dish)], ...changes }, sizes)
    if (combination === boxes) furnish(recipe)
    // The stores that don't follow their region.
    if (combination === k5 || combination === r28) recipe.usableBy = [3, 6, 9, 12, 15, 18, 21, 24].map((store) => `1001-${store}`)
  }

  // The recycle bin, behind all that is in use.
  dishes.forEach((dish, index) => {
    // The second dish belongs to an organisation given along with its former name, so that the
    // name can still be shown.
    const owner = index === 1 ? { orgId: '1001-closed', formerOrgName: '面馆老街店' } : {}
    cook(dish, nth([k5, r28], index), { recipeName: `去年的${dish.name}`, deletedAt: world.startedAt - (1 + index) * DAY, ...owner })
    // Cooking has just put the recipe at the front, so it is taken from there and appended.
    // Nothing may be added between the two lines, or the wrong recipe would move. The bin thus
    // ends up with the latest deletion first.
    kitchen.recipes.push(kitchen.recipes.shift()!)
  })
}

function dumplingBar(kitchen: Kitchen, cook: Cook) {
  stock(kitchen, '盐 陈醋 香油 猪肉饺子', [['饺子蘸料', { ingredientState: 3 }]])
  // Only the first group's id is kept, so the second group gets no recipe here.
  const groupIds = addGroups(kitchen, ['水饺', '凉菜']).slice(0, 1)
  cook(dishNamed('酸辣土豆丝'), stove, { recipeName: '炝拌土豆丝', orgId: '1002-2' })
  cook(dishNamed('香菇青菜'), k5, { recipeName: '清炒时蔬', orgId: '1002-1', recipeStatus: -1 })
  cook(dishNamed('猪肉水饺'), k5, { recipeName: '鲜肉水饺', groupIds }, three)
}

function canteenChain(kitchen: Kitchen, cook: Cook, world: World) {
  stock(kitchen, '食用油 盐 生抽 白糖 米饭')
  const groupIds = addGroups(kitchen, ['早餐', '午餐', '晚餐', '学生餐'])
  // Counts down because each recipe goes in at the front, so index 0 ends at the top.
  for (let index = 999; index >= 0; index--) {
    const dish = nth(dishes, index)
    const round = Math.floor(index / dishes.length)
    const combination = nth([k5, r28, stove, k5, studio, r28, stove], index)
    // The style changes once all dishes have had their turn, and a number is added when the styles
    // run out: round 12 takes the style at 2 and the suffix 2, which keeps the names distinct.
    // Indexes that 3 divides go to the stores, such as 0 to 1003-1, 3 to 1003-4 and 6 to 1003-3;
    // the rest stay with 1003-0.
    const recipe = cook(
      dish,
      combination,
      {
        recipeName: `${nth(styles, round)}${dish.name}${round < styles.length ? '' : Math.floor(round / styles.length) + 1}`,
        orgId: `1003-${index % 3 ? 0 : (index % 4) + 1}`,
        recipeStatus: index % 19 === 9 ? -1 : 0,
        enabled: index % 23 !== 22,
        groupIds: [nth(groupIds, round)],
        convertedAt: combination === k5 && index % 4 === 3 ? world.startedAt - (1 + round) * DAY : undefined,
      },
      combination === k5 ? nth([five, standard, three, standard, standard], index) : standard,
    )
    // A draft loses the complete steps of its last spec, so at least that spec counts as
    // unfinished.
    if (recipe.recipeStatus === -1) recipe.specs.at(-1)!.program.completeSteps = []
  }
}

/**
 * Serves two personal spaces. Each run gets its own kitchen and a cook function bound to that
 * space's owner, so the two share no recipes.
 */
function homeCook(kitchen: Kitchen, cook: Cook) {
  stock(kitchen, '盐 生抽 鸡蛋')
  const groupIds = addGroups(kitchen, ['拿手菜'])
  cook(dishNamed('麻婆豆腐'), k5, { recipeName: '少油麻婆豆腐', recipeStatus: -1 })
  cook(dishNamed('酸辣土豆丝'), stove, { recipeName: '醋溜土豆丝' })
  cook(dishNamed('番茄炒蛋'), stove, { recipeName: '妈妈的番茄炒蛋', groupIds })
}
