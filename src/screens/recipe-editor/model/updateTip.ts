import { getIngredientAutoDescription } from '@/screens/lanes/shared/autoDescriptions'
import type { StoredLaneStep } from '@/services/recipes/laneSteps'

/** The steps with their descriptions written anew for what the device dispenses; those that the user wrote stay. */
export const updateTip = (steps: StoredLaneStep[] = [], autoSupportList: string[] = []): StoredLaneStep[] =>
  steps.map((step) => {
    if (!step.data || step.data.customizeDescription) return step
    const marked = (step.data.ingredients ?? []).map((line) => ({ ...line, auto: autoSupportList.includes(line.ingredientCode ?? '') }))
    return { ...step, data: { ...step.data, description: getIngredientAutoDescription(marked, false) } }
  })
