/*
 * Edits the recipe's description as a local draft and saves it through the recipe's change queue.
 * The header button and the question on leaving share the same `save`. After the server's change,
 * it sets the recipe's status to 0 in the store and goes back.
 */
import { useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { updateBasic } from '@/services/recipes/recipe'
import { useStore } from '@/store/useStore'

import { changeRecipe } from '../shared/recipeQueue'
import { MulTextInput } from './MulTextInput'

const MAX_LENGTH = 500

export function RecipeDesc() {
  // Keeps the recipe as it was on opening. Later store updates, the one by `show` included, change
  // neither the id that is saved to nor the text that is compared with.
  const [{ recipeId = '', recipeDesc }] = useState(useStore(({ recipe }) => recipe.recipeData))
  const [text, setText] = useState(recipeDesc ?? '')
  // A missing description counts as an empty one, so opening and leaving without typing is no
  // change.
  const isChanged = text !== (recipeDesc ?? '')

  // Covered, so that the user can't leave between the server's change and the model's.
  const { run } = useAction({ cover: 'toast', title: translate('正在保存'), tell: 'toast' })
  const save = () => {
    keyboard.dismiss()
    // The field's `maxLength` limits typing, but a stored text can already be longer. Exactly 500
    // passes and 501 is refused; `length` counts UTF-16 units, so many emoji count as two.
    if (text.length > MAX_LENGTH) return tipTop(translate('最多限制500个字'))
    return run(async (wait) => {
      const show = () => dispatch({ type: 'recipe/updateDesc', payload: text })
      await wait(changeRecipe(recipeId, () => updateBasic(recipeId, { recipeDesc: text }), show))
      dispatch({ type: 'recipe/updateStatus', payload: 0 })
      goBack()
    })
  }
  useHeaderAction(translate('保存'), save, !isChanged)
  useExitQuestion(isChanged, save)

  return (
    <Page background="#fff">
      <MulTextInput value={text} placeholder={translate('请填写菜谱简介...')} maxLength={MAX_LENGTH} onChangeText={setText} />
    </Page>
  )
}
