/*
 * Edits the recipe's name, which arrives as a route parameter, while the recipe's id comes from
 * the store. `save` checks the text, sends the trimmed name through the recipe's change queue,
 * then updates the recipe list and the status before going back. The header button and the
 * question on leaving both use it.
 */
import { useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { updateBasic } from '@/services/recipes/recipe'
import { useStore } from '@/store/useStore'

import { NameField } from '../forms/NameField'
import { sectionStyles } from '../forms/SectionItem'
import { changeRecipe } from '../shared/recipeQueue'
import { nameFault } from './nameFault'

export function RecipeName({ route }: ScreenProps<'RecipeName'>) {
  const name = route.params?.name ?? ''
  // The id is fixed on opening, so the save goes to that recipe even if the store moves on to
  // another.
  const [{ recipeId = '' }] = useState(useStore(({ recipe }) => recipe.recipeData))
  const [text, setText] = useState(name)
  // The trimmed form is what gets saved: " 炒饭 " becomes "炒饭". The field keeps the raw text, so
  // spaces don't vanish while the user is typing.
  const recipeName = text.trim()

  const { run } = useAction({ cover: 'toast', tell: 'toast' })
  const save = () => {
    keyboard.dismiss()
    const fault = nameFault(text)
    if (fault) return tipTop(fault)
    if (!name) return
    return run(async (wait) => {
      // Handed to the queue together with the request, so the editor's name is updated as part of
      // the same change. The recipe list is told separately below, once the change has succeeded.
      const show = () => dispatch({ type: 'recipe/updateName', payload: recipeName })
      await wait(changeRecipe(recipeId, () => updateBasic(recipeId, { recipeName }), show))
      void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId, recipeName } } })
      dispatch({ type: 'recipe/updateStatus', payload: 0 })
      goBack()
    })
  }
  // Disabled for a text of nothing but spaces, and for an unchanged one. The comparison uses the
  // raw text, so one added space already counts as a change.
  useHeaderAction(translate(name ? '保存' : '下一步'), save, !recipeName || text === name)
  useExitQuestion(text !== name, save)

  return (
    <Page background="#fff" contentStyle={sectionStyles.form}>
      <NameField autoFocus aria-label={translate('菜谱名称')} value={text} onChangeText={setText} />
    </Page>
  )
}
