import type { DeviceRecipeQuery } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/calls'

/** What is chosen in each section of the filter; states and statuses go by their labels. */
export type Choices = Record<'merchantGroups' | 'storeGroups' | 'states' | 'statuses', ServerId[]>

export const FIRST_CHOICES: Choices = { merchantGroups: [], storeGroups: [], states: ['启用'], statuses: [] }

/** Both choices of a section restrict as little as none. */
export function queryOf({ merchantGroups, storeGroups, states, statuses }: Choices) {
  const status = statuses.length === 1 ? statuses[0] : undefined
  return {
    enabled: states.length === 1 ? states[0] === '启用' : '',
    recipeStatusIn: status ? statusCodesOf(status) : [-1, 0, 1],
    groupIds: [...merchantGroups, ...storeGroups],
  } satisfies Partial<DeviceRecipeQuery>
}

export const STATUSES = ['正式', '草稿'] as const

export const statusCodesOf = (label: ServerId) => (label === '草稿' ? [-1] : [0, 1])
