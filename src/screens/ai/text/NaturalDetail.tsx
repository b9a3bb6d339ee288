/*
 * Shows a saved text read-only, with a tab for its steps. One request brings both, so switching
 * tabs only changes which part is turned into editor content. A failed load puts a reload view in
 * place of the editor.
 */
import { useState } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { textToEditorHtml } from '@/screens/lanes/shared/textToEditorHtml'
import { getTextContent } from '@/services/recipes/naturalText'
import { useStore } from '@/store/useStore'

import { RecipeHeader } from '../writing/RecipeHeader'
import { previewToStepLines } from './markup'
import { RichEditor } from './RichEditor'
import { TextTabs } from './TextTabs'

/** The text that was saved for the spec that was open, and the steps that were saved with it. */
export function NaturalDetail({ route }: ScreenProps<'NaturalDetail'>) {
  // The store hook runs on each render, but useState keeps its first value, so a later change of
  // the current spec alters neither the title nor the request.
  const [{ specId, specName }] = useState(useStore(({ recipe }) => recipe.currentSpec))
  const [recipeName] = useState(useStore(({ recipe }) => recipe.recipeData.recipeName))
  const { data, loading, failed, reload } = useLoad(
    getTextContent,
    { recipeId: route.params.recipeId, specId },
    { tell: 'toast', duration: 1 },
  )
  useLoadingToast(loading)
  const [showsSteps, setShowsSteps] = useState(false)
  // Both converters are also called while data is still undefined, before the load has finished.
  const content = showsSteps ? previewToStepLines(data?.preview?.stepList) : textToEditorHtml(data?.content)

  return (
    <Page header={<RecipeHeader recipeName={recipeName} specName={specName} />} background="#fff">
      <TextTabs showsSteps={showsSteps} onText={() => setShowsSteps(false)} onPreview={() => setShowsSteps(true)} />
      {failed ? <EmptyView type="reload" onReloadPress={reload} /> : <RichEditor readOnly shown={{ content }} />}
    </Page>
  )
}
