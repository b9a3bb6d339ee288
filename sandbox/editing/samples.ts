/*
 * Rewrites a recipe in place, moving some of its feeding steps into a feed box and giving its
 * preparations the recipe's first image.
 */
import { laneConfigOf } from '../programs/laneConfigs'
import type { Recipe } from '../recipes/records'

/** Makes a recipe one that has all there is to show: its foods come from boxes, and its preparations have photos. */
export function furnish(recipe: Recipe) {
  recipe.recipeDesc = '外酥里嫩，酸甜适口。里脊提前炸好装入菜盒，糖醋汁熬至起泡再下锅，快速裹匀即可。'
  // Needs a machine with at least one feed box; for another, the asserted values are absent and
  // this throws.
  const [box] = laneConfigOf(recipe.combinationCode, (text) => text).feedBox!.data!
  const { feedBoxId, feedBoxName } = box!
  for (const spec of recipe.specs) {
    const steps = spec.program.ingredientSteps!
    // A step moves only if all its foods are of type 0, so one that also holds a seasoning stays.
    const boxed = steps.filter(({ data }) => data!.ingredients!.every(({ ingredientType }) => ingredientType === 0))
    spec.program.ingredientSteps = steps.filter((step) => !boxed.includes(step))
    spec.program.feedBoxSteps = boxed.map(({ data, ...step }) => {
      const loaded = { feedBoxId, feedBoxName, optionIndex: 1, shake: 2, speed: 1, stayTime: 2, ingredients: data!.ingredients }
      return { ...step, data: { feedBoxs: [loaded], description: `自动投放${feedBoxName}` } }
    })
    const descriptions = [...spec.preparations.map(({ description }) => description), '沥去余油，趁热装入菜盒。']
    spec.preparations = descriptions.map((description, index) => ({ description, index, image: recipe.images[0] }))
  }
}
