import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'

import { useIsInFront, useOnReturn } from '@/components/hooks/useIsInFront'
import { dispatch, getState } from '@/core/state'
import { modifyRecord } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { coveredAlready, SpecDraft } from '../lines/SpecDraft'
import { settled } from '../shared/recipeQueue'

/** A change of the lines goes into the recipe's history once, when the user leaves the editor. */
function historyOf(recipeId: ServerId) {
  let hasChange = false
  let isSuppressed = false
  return {
    noteChange: () => void (hasChange = true),
    /** For a way out that doesn't count, such as to the picker of ingredients. */
    suppress: () => void (isSuppressed = true),
    resume: () => void (isSuppressed = false),
    async leave() {
      if (isSuppressed) return
      await settled(recipeId)
      if (!hasChange) return
      hasChange = false
      await modifyRecord({ recipeId, modifyType: 13 })
    },
  }
}

/** The draft of the spec that is open, if the recipe has one. What is entered is saved when the editor is left. */
export function useEditing(recipeId: ServerId) {
  const navigation = useNavigation()
  const isInFront = useIsInFront()
  const spec = useStore(({ recipe }) => recipe.currentSpec)
  const scope = useStore(({ recipe }) => recipe.recipeData.specValueScope)
  const { specId } = spec
  const [history] = useState(() => historyOf(recipeId))

  const begin = () => {
    const owner = { recipeId, handelChangeIng: history.noteChange }
    return { specId, draft: specId === undefined ? undefined : new SpecDraft({ ...spec, specId }, owner) }
  }
  const [open, setOpen] = useState(begin)
  // A screen above may have another spec open for itself.
  if (isInFront && open.specId !== specId) setOpen(begin())
  const { draft } = open
  useLayoutEffect(() => {
    if (specId !== undefined && specId === open.specId) draft?.follow({ ...spec, specId }, scope)
  }, [open, draft, spec, specId, scope])
  useOnReturn(() => {
    const { currentSpec, recipeData } = getState().recipe!
    const isStillThere = recipeData.recipeSpecs?.some((one) => isSameId(one.specId, open.specId))
    if (draft && isStillThere && !isSameId(currentSpec.specId, open.specId))
      dispatch({ type: 'recipe/updateCurrentSpec', payload: draft.getSpec() })
  })

  const leave = useEffectEvent(() => {
    void draft?.confirmSave(coveredAlready)
    history.leave().catch(() => {})
  })
  useEffect(() => {
    const stops = [navigation.addListener('focus', history.resume), navigation.addListener('blur', () => leave())]
    return () => {
      stops.forEach((stop) => stop())
      leave()
    }
  }, [navigation, history])

  return { draft, suppressRecord: history.suppress }
}
