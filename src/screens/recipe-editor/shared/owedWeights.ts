import { Failure } from '@/core/Failure'
import { dispatch, getState } from '@/core/state'
import { Storage } from '@/core/storage'
import { dataOf } from '@/services/http/dataOf'
import type { RequestFailure } from '@/services/http/failures'
import type { StoredLaneSteps } from '@/services/recipes/laneSteps'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { getSpecList } from '@/services/recipes/specs'

import { smartWeight } from '../lines/readEntries'
import { editSpec, type SpecOfRecipe } from './editSpec'
import { changeRecipe, readRecipe, settled } from './recipeQueue'
import { hasLaneFoodUsageChanged } from './smartSpecValue'
import { readUnitSystem } from './useUnitSystem'

/** `before`: the steps to which the weight belongs, as long as that is certain. */
type Debt = SpecOfRecipe & { before?: StoredLaneSteps }

const KEY = 'owedWeights'

/** By its id, each spec whose foods may have changed since its output weight was worked out. */
const owed = new Map<string, Debt>()

/** The phone's copy, for the next start: read once, then written after each change. */
let copied = Storage.get<[string, Debt][]>(KEY, [])
  .then((kept) => kept.forEach(([id, debt]) => owed.has(id) || owed.set(id, debt)))
  .catch(() => {})
const copy = () => void (copied = copied.then(() => Storage.set(KEY, [...owed])).catch(() => {}))

function forget(id: string) {
  owed.delete(id)
  copy()
}

/**
 * Notes that a weight must be worked out anew. Called before the foods change, as even a failed change may have happened. If only the steps
 * change, `steps` are those before the change.
 */
export function oweWeight({ recipeId, specId }: SpecOfRecipe, steps?: StoredLaneSteps) {
  const id = String(specId)
  owed.set(id, { recipeId, specId, before: owed.has(id) ? undefined : steps })
  copy()
}

/** Has an output weight that is owed follow the foods, unless it was typed. */
export async function weigh({ recipeId, specId }: SpecOfRecipe) {
  const id = String(specId)
  const debt = owed.get(id)
  if (!debt) return
  const { before } = debt
  const send = async () => {
    if (!getState().app?.unitFuns.length) await dispatch({ type: 'app/getUnitFuns' })
    const unitSystem = await readUnitSystem()
    return editSpec(debt, (spec, scope) => {
      if (before && !hasLaneFoodUsageChanged(before, spec.recipeLaneSteps)) return undefined
      const change = smartWeight(spec, unitSystem, scope)
      if (Number.isNaN(change?.specValue)) throw new Failure()
      return change
    })
  }
  await changeRecipe(recipeId, send, (spec) => {
    dispatch({ type: 'recipe/updateSpecFields', payload: spec })
    if (owed.get(id) === debt) forget(id)
  })
}

/** Whoever may no longer change a recipe can still copy it. */
function unlessForbidden(failure: unknown) {
  const { status, code } = failure as Partial<RequestFailure>
  if (status !== 403 && code !== 403) throw failure
}

/** Works out the owed weights before recipes or specs are tested, copied or converted, as all of that starts from their weights. */
export async function payOwedWeights(...ids: ServerId[]) {
  await copied
  for (const id of ids) await settled(id)
  const isMeant = ({ recipeId, specId }: Debt) => ids.some((id) => isSameId(id, recipeId) || isSameId(id, specId))
  for (const [id, debt] of [...owed]) {
    if (!isMeant(debt)) continue
    const specs = dataOf(await readRecipe(debt.recipeId, () => getSpecList(debt.recipeId)))
    if (specs?.some(({ specId }) => isSameId(specId, debt.specId))) await weigh(debt).catch(unlessForbidden)
    else forget(id)
  }
}
