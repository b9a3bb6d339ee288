import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'

import type { ServerId } from '@/services/recipes/calls'
import { modifyRecord } from '@/services/recipes/recipe'
import { useStore } from '@/store/useStore'

import { SpecDraft } from '../lines/SpecDraft'
import { notePartingSaves } from '../model/partingSaves'

/** A change of the lines goes into the recipe's history once, when the user leaves the editor. */
function historyOf(recipeId: ServerId) {
  let hasChange = false
  let isSuppressed = false
  return {
    noteChange: () => void (hasChange = true),
    /** For a way out that doesn't count, such as to the picker of ingredients. */
    suppress: () => void (isSuppressed = true),
    resume: () => void (isSuppressed = false),
    async leave(saves: Promise<unknown>) {
      if (isSuppressed) return
      await saves
      if (!hasChange) return
      hasChange = false
      await modifyRecord({ recipeId, modifyType: 13 }).catch(() => {})
    },
  }
}

/** The draft of the spec that is open, if the recipe has one. What is entered is saved when the editor is left. */
export function useEditing(recipeId: ServerId) {
  const navigation = useNavigation()
  const spec = useStore(({ recipe }) => recipe.currentSpec)
  const scope = useStore(({ recipe }) => recipe.recipeData.specValueScope)
  const { specId } = spec
  const [history] = useState(() => historyOf(recipeId))

  const begin = () => {
    const owner = { recipeId, handelChangeIng: history.noteChange, isInFront: () => navigation.isFocused() }
    return { specId, draft: specId === undefined ? undefined : new SpecDraft({ ...spec, specId }, owner) }
  }
  const [open, setOpen] = useState(begin)
  if (open.specId !== specId) setOpen(begin())
  const { draft } = open
  useLayoutEffect(() => {
    if (specId !== undefined) draft?.follow({ ...spec, specId }, scope)
  }, [draft, spec, specId, scope])

  /** Gives whether what was entered has been saved, once every save has ended. */
  const saveAll = async () => {
    const isSaved = await draft?.confirmSave()
    await draft?.settled()
    return isSaved !== false
  }

  const leave = useEffectEvent(() => {
    const saves = saveAll()
    notePartingSaves(saves)
    void history.leave(saves)
  })
  useEffect(() => {
    const stops = [navigation.addListener('focus', history.resume), navigation.addListener('blur', () => leave())]
    return () => {
      stops.forEach((stop) => stop())
      leave()
    }
  }, [navigation, history])

  return { draft, saveAll, suppressRecord: history.suppress }
}
