import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import type { Telling } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { goBack, type ParamsOf } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { genRecipeRequest, getAiRecipe, saveAiRecipe } from '@/services/recipes/aiRecipe'
import type { ServerId } from '@/services/recipes/calls'
import { useStore } from '@/store/useStore'

import { useStoppable } from '../writing/useStoppable'
import { type AiDraft, changed, generated, groupedText, refreshAiData, saveBodyOf, saved, wholeText } from './aiDraft'

type Opening = Pick<ParamsOf<'NaturalEditor'>, 'recipeId' | 'specId' | 'initText'>

/** Puts the recipe and the spec into the store; false when the server refuses, which the model tells. */
const getRecipe = ({ recipeId, specId }: Opening) =>
  specId
    ? dispatch({ type: 'recipe/getNatureDetail', payload: { recipeId, specId } })
    : dispatch({ type: 'recipe/getDetail', payload: { recipeId } })

const getAiRecipeIfAny = async (specId?: ServerId) => (specId ? getAiRecipe(specId) : null)

/** The AI recipe that the editor works on. There is no `draft` before the recipe and what was saved for its spec have both come. */
export function useAiHooks({ recipeId, specId, initText }: Opening) {
  const currentSpec = useStore(({ recipe }) => recipe.currentSpec)
  const recipeName = useStore(({ recipe }) => recipe.recipeData.recipeName)
  const deviceType = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode) ?? ''
  const isInFront = useIsInFront()
  const telling: Telling = { tell: isInFront ? 'toast' : 'quiet', duration: 3, fallback: translate('服务异常') }
  const [draft, setDraft] = useState(initText ? changed(refreshAiData(null), wholeText(initText)) : undefined)
  const change = (fields: Partial<AiDraft>) => setDraft((held) => held && changed(held, fields))

  // Until then the store may still hold another recipe.
  const [hasRecipe, setHasRecipe] = useState(false)
  const detail = useLoad(
    getRecipe,
    { recipeId, specId },
    {
      tell: 'quiet',
      onData(isFound) {
        if (isFound) setHasRecipe(true)
        else if (isInFront) goBack()
      },
    },
  )

  const stored = useLoad(getAiRecipeIfAny, currentSpec.specId, {
    ...telling,
    ready: false,
    onData: (recipe) => setDraft((held) => (held?.isTouched ? held : refreshAiData(recipe))),
  })
  const runGetAiRecipe = useEffectEvent(() => void stored.reload())
  // Also when the same spec has been loaded again, as after a save.
  useEffect(() => {
    if (hasRecipe && !initText) runGetAiRecipe()
  }, [hasRecipe, initText, currentSpec])

  const generation = useStoppable(telling)
  const runGenRecpieRequest = (content: string) =>
    generation.start(
      async (signal) => {
        if (!content.trim()) throw new Failure(translate('请输入文本'))
        return genRecipeRequest({ specId: currentSpec.specId ?? -1, content }, signal)
      },
      (recipe) => {
        if (!recipe) throw new Failure()
        change(generated(recipe))
      },
    )

  // A question may have stood open while a photo's text came in.
  const latest = useRef(draft)
  useLayoutEffect(() => {
    latest.current = draft
  })
  const save = useStoppable(telling)
  /** Gives whether it was saved. */
  async function runSaveRecipe(): Promise<boolean> {
    const sent = latest.current
    if (!sent) return false
    generation.stop()
    return save.start(
      (signal) => saveAiRecipe({ specId: currentSpec.specId, ...saveBodyOf(sent) }, signal),
      () => {
        setDraft(saved(sent))
        void detail.reload()
      },
    )
  }

  const firstLoad = hasRecipe ? stored : detail
  return {
    draft: hasRecipe ? draft : undefined,
    change,
    failed: firstLoad.failed || firstLoad.data === false,
    retry: firstLoad.reload,
    loading: detail.loading,
    recipeName: hasRecipe ? recipeName : '',
    currentSpec: hasRecipe ? currentSpec : undefined,
    deviceType,
    generate: () => draft && void runGenRecpieRequest(draft.showByGroup ? groupedText(draft) : draft.recipeText),
    generating: generation.running,
    abortGenRecipeRequest: generation.stop,
    runSaveRecipe,
    saving: save.running,
  }
}
