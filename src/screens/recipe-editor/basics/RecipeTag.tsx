/*
 * Lets the user pick a cuisine and tags for the recipe in the store and saves them. The choice
 * lives in local state, and its codes are compared with those the page opened with. That
 * comparison switches both the header's save button and the question on leaving, which share one
 * save function.
 */
import { useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { isEqual } from '@/core/isEqual'
import { goBack } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { Tags } from '@/screens/recipes/shared/Tags'
import { type Cuisine, type RecipeTag as Tag, updateAttributes } from '@/services/recipes/recipe'
import { useStore } from '@/store/useStore'

import { saving } from '../forms/saving'
import { changeRecipe } from '../shared/recipeQueue'

/**
 * Reduces both sides to plain codes before they are compared or sent. A missing cuisine gives the
 * same code whether it is null or undefined, so the two don't count as a change.
 */
const codesOf = (cuisine?: Cuisine | null, tags?: Tag[] | null) => ({
  cuisineCode: cuisine?.cuisineCode ?? '',
  recipeTags: tags?.map(({ tagCode }) => tagCode) ?? [],
})

export function RecipeTag() {
  // Only the first render's value is kept, so the store update made while saving doesn't move the
  // baseline for isChanged.
  const [{ recipeId = '', cuisine, recipeTags }] = useState(useStore(({ recipe }) => recipe.recipeData))
  const [choice, setChoice] = useState({ cuisineSelected: cuisine, tagSelected: recipeTags ?? [] })
  const codes = codesOf(choice.cuisineSelected, choice.tagSelected)
  const isChanged = !isEqual(codes, codesOf(cuisine, recipeTags))

  const { run } = useAction(saving())
  const save = () =>
    run(async (wait) => {
      const show = () => dispatch({ type: 'recipe/updateTag', payload: choice })
      await wait(changeRecipe(recipeId, () => updateAttributes({ recipeId, ...codes }), show))
      // Reached only once the awaited change has succeeded; if it throws, the page stays open with
      // the choice intact.
      dispatch({ type: 'recipe/updateStatus', payload: 0 })
      void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
      goBack()
    })
  useHeaderAction(translate('保存'), save, !isChanged)
  useExitQuestion(isChanged, save)

  return (
    <Page background="#fff">
      <Tags
        cuisine={choice.cuisineSelected}
        tags={choice.tagSelected}
        onChange={(cuisineSelected, tagSelected) => setChoice({ cuisineSelected, tagSelected })}
      />
    </Page>
  )
}
