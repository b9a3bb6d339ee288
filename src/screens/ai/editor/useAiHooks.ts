import { useLayoutEffect, useRef, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { askUser } from '@/components/popups/askUser'
import { showFailure, type Telling } from '@/components/popups/showFailure'
import { EndedError, Failure } from '@/core/Failure'
import { isEqual } from '@/core/isEqual'
import { navigate } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { hasSteps } from '@/screens/lanes/shared/laneProgram'
import { oweWeight, weigh } from '@/screens/recipe-editor/shared/owedWeights'
import { changeRecipe } from '@/screens/recipe-editor/shared/recipeQueue'
import { dataOf } from '@/services/http/dataOf'
import { stayInSession } from '@/services/http/session'
import { genRecipeRequest, getAiRecipe, saveAiRecipe } from '@/services/recipes/aiRecipe'
import type { StoredLaneSteps } from '@/services/recipes/laneSteps'
import { getRecordSteps } from '@/services/recipes/programs'

import { useStoppable } from '../writing/useStoppable'
import { type AiDraft, changed, generated, groupedText, refreshAiData, saveBodyOf, saved } from './aiDraft'
import type { Writing } from './openWriting'

// A question to the AI is a hook: this one has a text made into a recipe, `useImageIdentify` reads a photo and `usePromptIdentify` a wish.
// All are stopped by `useStoppable`; answers that come bit by bit grow in `useStreamedText`. What an answer changes in the draft is told
// in `aiDraft.ts`.

/** The draft of one spec's AI recipe, and what the server does with it: the generation, the save and the lanes that follow from it. */
export function useAiHooks(opened: Writing) {
  const [{ recipeId, recipeName, specId }] = useState(opened)
  const [draft, setDraft] = useState(opened.draft)
  const change = (fields: Partial<AiDraft>) => setDraft((held) => changed(held, fields))
  const telling: Telling = { tell: 'toast', duration: 3, fallback: translate('服务异常') }

  const generation = useStoppable(telling)
  const generate = () =>
    void generation.start(
      async (signal) => {
        const content = draft.showByGroup ? groupedText(draft) : draft.recipeText
        if (!content.trim()) throw new Failure(translate('请输入文本'))
        return genRecipeRequest({ specId, content }, signal)
      },
      (recipe) => {
        if (!recipe) throw new Failure()
        change(generated(recipe))
      },
    )

  // Its toast keeps the cook here until the server has answered.
  const { run, running } = useAction({ cover: 'toast', ...telling })
  // The question about the lanes may have stood open while a photo's text came in.
  const latest = useRef(draft)
  useLayoutEffect(() => {
    latest.current = draft
  })

  /**
   * The program that was made from the text, as far as this editor knows: none before its first save, as the stored one may have been
   * refined by hand. After a save the server makes it anew, so whatever the lanes hold is the text's own until the cook goes there.
   */
  const ownLanes = useRef<StoredLaneSteps | null | 'any'>(null)

  /** A save replaces the lanes: it asks first if they may hold any other work. */
  async function mayReplaceLanes(): Promise<boolean> {
    if (ownLanes.current === 'any') return true
    let isOwn = false
    const isRead = await run(async (wait) => {
      const lanes = await wait(getRecordSteps({ specId }))
      isOwn = !hasSteps(lanes) || isEqual(lanes, ownLanes.current)
    })
    if (!isRead || isOwn) return isRead
    const message = translate('泳道中已有步骤，保存后将被文本生成的步骤替换，确认保存？')
    return askUser(translate('温馨提示'), message, translate('确认保存'))
  }

  /** Gives whether it was saved. */
  async function save({ hasAsked = false } = {}): Promise<boolean> {
    generation.stop()
    if (!hasAsked && !(await mayReplaceLanes())) return false
    const sent = latest.current
    const isSaved = await run(
      async (wait) => {
        const send = async () => {
          const goOn = stayInSession()
          const lanes = await getRecordSteps({ specId })
            .then(dataOf)
            .catch(() => undefined)
          goOn()
          // If the lanes couldn't be read, the weight is worked out anew in any case.
          oweWeight({ recipeId, specId }, lanes === null ? {} : lanes)
          await saveAiRecipe({ specId, ...saveBodyOf(sent) })
        }
        await wait(changeRecipe(recipeId, send))
        setDraft(saved(sent))
      },
      { title: translate('正在保存') },
    )
    if (isSaved) {
      ownLanes.current = 'any'
      weigh({ recipeId, specId }).catch((failure) => {
        showFailure(failure, { tell: 'quiet' })
        if (!(failure instanceof EndedError)) tip(translate('步骤已保存，出品量保存失败'))
      })
    }
    void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
    return isSaved
  }

  /** The server fills the lanes from what was saved. */
  const enterLanes = () =>
    run(async (wait) => {
      const payload = { recipeId, specId }
      // The models tell the user when one of these three loads fails, but not that the first found no network: `run` does.
      if (!(await wait(dispatch({ type: 'recipe/getNatureDetail', payload })))) throw new EndedError()
      if (ownLanes.current === 'any') {
        // The server has also read the text anew since the save, so the draft is loaded again.
        const made = await wait(getAiRecipe(specId))
        if (made) setDraft((held) => (held.isTouched ? held : { ...refreshAiData(made), recordId: held.recordId }))
        ownLanes.current = await wait(getRecordSteps({ specId }))
      }
      for (const type of ['record/init', 'record/initText'] as const) {
        await wait(dispatch({ type, payload })).catch(() => Promise.reject(new EndedError()))
      }
      navigate('RecipeRecord', { recipeId, title: recipeName })
    })

  return { draft, change, generate, generating: generation.running, stopGenerating: generation.stop, save, enterLanes, running }
}
