import { useRef, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { dataOf } from '@/services/http/dataOf'
import { Refusal } from '@/services/http/failures'
import { isSameId } from '@/services/recipes/ServerId'
import { getSpecList } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { saving } from '../forms/saving'
import { changeRecipe, readRecipe } from '../shared/recipeQueue'

/** Sends the one spec that a form makes, and then leaves the form. After a lost answer the next press first looks whether it was made. */
export function useNewSpec(leave: () => void) {
  const [{ recipeId = '', recipeSpecs }] = useState(useStore(({ recipe }) => recipe.recipeData))
  const mayBeMade = useRef(false)
  const { run } = useAction(saving())

  const isMade = async () => {
    const specs = await readRecipe(recipeId, () => getSpecList(recipeId).then(dataOf))
    return specs?.some(({ specId }) => !recipeSpecs?.some((known) => isSameId(known.specId, specId)))
  }
  const save = (send: () => Promise<unknown>) =>
    run(async (wait) => {
      if (!(mayBeMade.current && (await wait(isMade())))) {
        mayBeMade.current = true
        const sent = changeRecipe(recipeId, send)
        sent.catch((failure) => void (mayBeMade.current = !(failure instanceof Refusal)))
        await wait(sent)
      }
      leave()
    })
  return { recipeId, save }
}
