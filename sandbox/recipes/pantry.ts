import type { IngredientState, IngredientType } from '@/services/recipes/ingredients'

import { combinations, findCombination } from './combinations'
import type { Ingredient, Kitchen } from './records'

/** The form of a code tells a plain ingredient from a prepared one, which starts with "FF". */
const shelf = (code: string, ingredientType: IngredientType, ingredientState: IngredientState, names: string): Ingredient[] =>
  names.split(' ').map((entry, index) => {
    const [ingredientName = '', ingredientBrand] = entry.split('@')
    return { ingredientCode: code + String(index + 1).padStart(3, '0'), ingredientName, ingredientType, ingredientState, ingredientBrand }
  })

export const officialIngredients: Ingredient[] = [
  ...shelf(
    '0101000000',
    0,
    1,
    '鸡蛋 牛肉 猪里脊 五花肉 猪肉末 鸡胸肉 鸡腿肉 鸡翅 排骨 牛腩 肥牛 羊肉 鸭肉 腊肉 腊肠 火腿 培根 猪肝 肥肠 鸡胗',
  ),
  ...shelf('0102000000', 0, 1, '番茄 土豆 西兰花 四季豆 青椒 红椒 洋葱 胡萝卜 黄瓜 茄子 白菜 包菜 青菜 菠菜 生菜 芹菜 韭菜 蒜苔 蒜苗 莴笋'),
  ...shelf(
    '0103000000',
    0,
    1,
    '莲藕 山药 南瓜 冬瓜 丝瓜 苦瓜 西葫芦 花菜 豆芽 豌豆 玉米粒 荷兰豆 空心菜 油麦菜 白萝卜 冬笋 芦笋 菠萝 花生米 腰果',
  ),
  ...shelf('0104000000', 0, 1, '虾仁 基围虾 鱿鱼 带鱼 鲈鱼 草鱼 花蛤 扇贝 螃蟹 海带 香菇 杏鲍菇 金针菇 平菇 口蘑 木耳 茶树菇 银耳'),
  ...shelf('0105000000', 0, 1, '豆腐 豆干 腐竹 千张 米饭 面条 河粉 米粉 粉丝 年糕 大葱 小葱 生姜 大蒜 香菜 小米椒'),
  ...shelf('FF10600000', 0, 1, '猪肉饺子 腌鸡丁 浆牛肉 炸里脊 卤牛腱 鱼丸 酸菜 雪菜'),
  ...shelf('0201000000', 1, 2, '食用油 水 水淀粉 生抽 老抽 料酒 香醋 陈醋 白醋 香油 花椒油 辣椒油 菜籽油 花生油 高汤 蒸鱼豉油'),
  ...shelf(
    '0202000000',
    1,
    1,
    '盐 白糖 鸡精 味精 冰糖 白胡椒粉 黑胡椒 花椒 干辣椒 辣椒粉 孜然 五香粉 八角 桂皮 香叶 淀粉 白芝麻 咖喱粉 椒盐 陈皮',
  ),
  ...shelf('0203000000', 1, 3, '蚝油 豆瓣酱 番茄酱 甜面酱 黄豆酱 芝麻酱 剁椒 豆豉 蜂蜜 猪油 沙茶酱 腐乳'),
  ...shelf('0204000000', 1, 2, '特级生抽@禾田 红烧酱油@禾田 酿造米醋@江南坊 陈年花雕@江南坊 藤椒油@蜀山 鲜鸡汁@百味居'),
  ...shelf('FF20500000', 1, 3, '宫保汁 鱼香汁 糖醋汁 黑椒汁 红烧汁 麻辣底料'),
]

const officialByName = new Map(officialIngredients.map((one) => [one.ingredientName, one]))

export const findOfficial = (name: string) => officialByName.get(name)

export const isOfficial = (code: string) => officialIngredients.some(({ ingredientCode }) => ingredientCode === code)

/** The official ingredient of that name, or the kitchen's own. */
export function ingredientNamed(kitchen: Kitchen, name: string): Ingredient {
  const found = findOfficial(name) ?? kitchen.library.find(({ ingredientName }) => ingredientName === name)
  if (!found) throw new Error(`no ingredient "${name}"`)
  return found
}

/** What some machine has a place for; the others leave it to the cook. */
const standard = new Set(Object.values(combinations).flatMap(({ dispenses }): string[] => dispenses))

export const isStandard = ({ ingredientName }: Ingredient) => standard.has(ingredientName)

/** What a machine feeds by itself: its standard seasonings, and what else the kitchen's library sets to "自动", but nothing that it sets to "手动". */
export function dispensedBy(kitchen: Kitchen, combinationCode: string | null | undefined): Ingredient[] {
  const combination = findCombination(combinationCode)
  if (!combination?.dispenses.length) return []
  const byHand = new Set(kitchen.library.flatMap(({ auto, ingredientCode }) => (auto === 0 ? ingredientCode : [])))
  const others = kitchen.library.filter((item) => item.auto === 1 && !isStandard(item))
  return [...combination.dispenses.map((name) => ingredientNamed(kitchen, name)), ...others].filter(
    ({ ingredientCode }) => !byHand.has(ingredientCode),
  )
}

export const dispensedCodes = (kitchen: Kitchen, combinationCode: string | null | undefined) =>
  dispensedBy(kitchen, combinationCode).map(({ ingredientCode }) => ingredientCode)
