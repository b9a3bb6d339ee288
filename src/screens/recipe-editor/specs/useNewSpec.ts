import { useRef, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { isEqual } from '@/core/isEqual'
import { dataOf } from '@/services/http/dataOf'
import { Refusal } from '@/services/http/failures'
import { isSameId } from '@/services/recipes/ServerId'
import { getSpecList } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { saving } from '../forms/saving'
import { payOwedWeights } from '../shared/owedWeights'
import { changeRecipe, readRecipe } from '../shared/recipeQueue'

/**
 * Sends the spec that a form makes, and then leaves the form. After a lost answer the next press first looks whether it was made; the same
 * spec isn't made again, a corrected one is.
 */
export function useNewSpec(leave: () => void) {
  const [{ recipeId = '', recipeSpecs }] = useState(useStore(({ recipe }) => recipe.recipeData))
  const known = useRef(recipeSpecs)
  const made = useRef<object[]>([])
  const unanswered = useRef<object>(undefined)
  const { run } = useAction(saving())

  const lookFor = async (spec: object) => {
    const specs = await readRecipe(recipeId, () => getSpecList(recipeId).then(dataOf))
    if (specs?.some(({ specId }) => !known.current?.some((one) => isSameId(one.specId, specId)))) made.current.push(spec)
    known.current = specs
    unanswered.current = undefined
  }
  const save = <Spec extends object>(send: (spec: Spec) => Promise<unknown>, spec: Spec) =>
    run(async (wait) => {
      await wait(payOwedWeights(recipeId))
      if (unanswered.current) await wait(lookFor(unanswered.current))
      if (!made.current.some((one) => isEqual(one, spec))) {
        unanswered.current = spec
        const sent = changeRecipe(recipeId, () => send(spec))
        sent.catch((failure) => failure instanceof Refusal && (unanswered.current = undefined))
        await wait(sent)
      }
      leave()
    })
  return { recipeId, save }
}
