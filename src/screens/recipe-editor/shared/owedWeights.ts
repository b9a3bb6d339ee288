import { Failure } from '@/core/Failure'
import { dispatch, getState } from '@/core/state'
import { dataOf } from '@/services/http/dataOf'
import { currentSession } from '@/services/http/session'
import type { StoredLaneSteps } from '@/services/recipes/laneSteps'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { getSpecList } from '@/services/recipes/specs'

import { smartWeight } from '../lines/readEntries'
import { editSpec, type SpecOfRecipe } from './editSpec'
import { changeRecipe, readRecipe, settled } from './recipeQueue'
import { hasLaneFoodUsageChanged } from './smartSpecValue'
import { readUnitSystem } from './useUnitSystem'

/** `before`: the steps to which the weight belongs, as long as that is certain. */
type Debt = SpecOfRecipe & { isOfSteps: boolean; before?: StoredLaneSteps }

/** The specs whose foods may have changed since their output weight was worked out. */
const owed = new Map<string, Debt>()
const nameOf = (specId: ServerId) => `${currentSession().begun} ${specId}`

/** Before a change of the foods, which may happen although it fails. A change of the steps alone names those that it replaces. */
export function oweWeight({ recipeId, specId }: SpecOfRecipe, steps?: StoredLaneSteps) {
  const name = nameOf(specId)
  owed.set(name, { recipeId, specId, isOfSteps: Boolean(steps), before: owed.has(name) ? undefined : steps })
}

/** Has an output weight that is owed follow the foods, unless it was typed. */
export async function weigh({ recipeId, specId }: SpecOfRecipe) {
  const name = nameOf(specId)
  const debt = owed.get(name)
  if (!debt) return
  const { isOfSteps, before } = debt
  const send = async () => {
    if (!getState().app?.unitFuns.length) await dispatch({ type: 'app/getUnitFuns' })
    const unitSystem = await readUnitSystem()
    return editSpec(debt, (spec, scope) => {
      if (before && !hasLaneFoodUsageChanged(before, spec.recipeLaneSteps)) return undefined
      const change = smartWeight(spec, unitSystem, scope, isOfSteps)
      if (Number.isNaN(change?.specValue)) throw new Failure()
      return change
    })
  }
  await changeRecipe(recipeId, send, (spec) => {
    dispatch({ type: 'recipe/updateSpecFields', payload: spec })
    if (owed.get(name) === debt) owed.delete(name)
  })
}

/** Before recipes, or specs, are tested, copied or converted: all of that starts from their weights. */
export async function payOwedWeights(...ids: ServerId[]) {
  for (const id of ids) await settled(id)
  const isMeant = ({ recipeId, specId }: Debt) => ids.some((id) => isSameId(id, recipeId) || isSameId(id, specId))
  for (const [name, debt] of [...owed]) {
    if (name !== nameOf(debt.specId) || !isMeant(debt)) continue
    const specs = dataOf(await readRecipe(debt.recipeId, () => getSpecList(debt.recipeId)))
    if (specs?.some(({ specId }) => isSameId(specId, debt.specId))) await weigh(debt)
    else owed.delete(name)
  }
}
