import { NO_FILTER, queryOf, type RecipeFilter } from '@/screens/recipes/shared/recipeFilter'
import type { RecipeListQuery } from '@/services/recipes/library'

/** The user looks at an organisation's recipes, chooses more for it, or chooses those that it is to lose. */
export type OrgRecipeMode = 'Look' | 'Assign' | 'Remove'

/** How a mode's list is narrowed. */
export type Narrowing = { filter: RecipeFilter; recipeName: string }

export const firstNarrowing = (mode: OrgRecipeMode): Narrowing => ({
  filter: { ...NO_FILTER, marks: mode === 'Remove' ? ['启用', '可回收'] : ['启用'] },
  recipeName: '',
})

export function narrowedQuery({ filter, recipeName }: Narrowing): RecipeListQuery {
  const [isUsable, isEditable] = [filter.marks.includes('可回收'), filter.marks.includes('不可回收')]
  return { ...queryOf(filter), recipeName, editableAuth: isUsable === isEditable ? 2 : isUsable ? 0 : 1 }
}
