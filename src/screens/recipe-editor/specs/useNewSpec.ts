import { useRef, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { isEqual } from '@/core/isEqual'
import { dataOf } from '@/services/http/dataOf'
import { Refusal } from '@/services/http/failures'
import { isSameId } from '@/services/recipes/ServerId'
import { getSpecList, type NewSpec, type RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { saving } from '../forms/saving'
import { payOwedWeights } from '../shared/owedWeights'
import { changeRecipe, readRecipe } from '../shared/recipeQueue'
import { isSameSpecValue } from '../shared/smartSpecValue'

type Weighed = Pick<NewSpec, 'specValue'>

/**
 * Sends the spec that a form makes, and then leaves the form. After a lost answer the next press first looks whether it was made; the same
 * spec isn't made again, a corrected one is.
 */
export function useNewSpec(leave: () => void) {
  const [{ recipeId = '', recipeSpecs }] = useState(useStore(({ recipe }) => recipe.recipeData))
  /** What was sent without an answer, each with the specs that there were before it. */
  const unanswered = useRef<{ spec: Weighed; before?: RecipeSpec[] | null }[]>([])
  const { run } = useAction(saving())

  const save = <Spec extends Weighed>(send: (spec: Spec) => Promise<unknown>, spec: Spec) =>
    run(async (wait) => {
      await wait(payOwedWeights(recipeId))
      const isSure = unanswered.current.length === 0
      const specs = isSure ? recipeSpecs : await wait(readRecipe(recipeId, () => getSpecList(recipeId).then(dataOf)))
      const isNew = (one: RecipeSpec, before?: RecipeSpec[] | null) => !before?.some(({ specId }) => isSameId(specId, one.specId))
      // A spec that was made after all is known by its weight, if it has one, as others may have added specs too.
      const made = unanswered.current.filter(({ spec: { specValue }, before }) =>
        specs?.some((one) => isNew(one, before) && (!specValue || isSameSpecValue(one.specValue, specValue))),
      )
      unanswered.current = made
      if (!made.some((one) => isEqual(one.spec, spec))) {
        made.push({ spec, before: specs })
        const sent = changeRecipe(recipeId, () => send(spec))
        sent.catch((failure) => failure instanceof Refusal && made.pop())
        await wait(sent)
      }
      leave()
    })
  return { recipeId, save }
}
