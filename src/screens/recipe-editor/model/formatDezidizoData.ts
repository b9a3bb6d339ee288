import type { RecipeData } from '@/services/recipes/recipe'

/** A recipe in the form in which it is saved as a whole. Nothing calls it yet. */
export const formatDezidizoData = (detail: RecipeData & { combinationCode?: string | null; specs?: unknown }) => ({
  recipeId: detail.recipeId,
  recipeName: detail.recipeName,
  recipeImages: detail.recipeImages,
  recipeDesc: detail.recipeDesc,
  deviceProduct: {
    combinationCode: detail.combinationCode || detail.deviceProduct?.combinationCode,
    productNames: detail.deviceProduct?.productNameList,
  },
  tagCodes: detail.recipeTags?.map(({ tagCode }) => tagCode),
  groupIds: detail.recipeGroups?.map(({ groupId }) => groupId),
  specs: detail.specs,
  cuisineCode: detail.cuisine?.cuisineCode,
})
