/*
 * Holds the fixed lists of cuisines and tags and turns their names into codes.
 */
import type { Cuisine, RecipeTag } from '@/services/recipes/recipe'

/**
 * Codes follow the position, from C01 to C08, so new names belong at the end: inserting one shifts
 * the codes after it.
 */
export const cuisines: Cuisine[] = ['家常菜', '川菜', '粤菜', '湘菜', '鲁菜', '江浙菜', '东北菜', '面点主食'].map((cuisineName, index) => ({
  cuisineCode: `C0${index + 1}`,
  cuisineName,
}))

export const tags: RecipeTag[] = ['下饭', '快手', '麻辣', '清淡', '酸甜', '素食', '高蛋白', '儿童餐', '时令', '宴席'].map(
  (tagName, index) => ({
    tagCode: `T${String(index + 1).padStart(2, '0')}`,
    tagName,
    disabled: tagName === '时令',
  }),
)

export const cuisineCodeOf = (name: string) => cuisines.find(({ cuisineName }) => cuisineName === name)?.cuisineCode ?? ''

/**
 * Unknown names are dropped, and codes come in the table's order.
 */
export const tagCodesOf = (names: string[]) => tags.filter(({ tagName }) => names.includes(tagName)).map(({ tagCode }) => tagCode)
