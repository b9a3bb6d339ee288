/*
 * Builds the menu for adding a spec to a recipe and the sheet for choosing one to copy. Every
 * choice but cancelling ends in `afterSaving`, directly or, for a copy, once a source is confirmed
 * in the sheet. Creating and copying share `add`, which sends the request through the recipe's
 * queue; the other entries navigate to screens of their own. The caller has to render the returned
 * `copySheet`, or choosing to copy shows nothing.
 */
import { useState } from 'react'

import type { ActionOptions, Wait } from '@/components/hooks/useAction'
import { navigate } from '@/core/navigation'
import { actionSheet, tipTop } from '@/core/popup'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { Refusal } from '@/services/http/failures'
import type { ServerId } from '@/services/recipes/ServerId'
import { copySpecs, createSpec, type RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { saving } from '../forms/saving'
import { SpecChoiceSheet } from '../forms/SpecChoiceSheet'
import { payOwedWeights } from '../shared/owedWeights'
import { changeRecipe } from '../shared/recipeQueue'
import { SpecValueSource } from '../shared/smartSpecValue'

type AfterSaving = (action: (wait: Wait) => unknown, options?: ActionOptions) => void

/** The ways to another spec: the menu that offers them, and the sheet in which one is chosen to be copied. */
export function useAddSpec(recipeId: ServerId, afterSaving: AfterSaving) {
  const { recipeSpecs, supportMultiSpecSum, orgId } = useStore(({ recipe }) => recipe.recipeData)
  const specs = recipeSpecs ?? []
  const [isCopying, setCopying] = useState(false)
  const [source, setSource] = useState<RecipeSpec>()

  // The fields that a created and a copied spec have in common.
  const unnamed = { recipeId, specNameSource: 1, specCopies: 1, copiesUnitCode: '1' }
  const add = (send: () => Promise<ApiEnvelope>, copied?: RecipeSpec) =>
    afterSaving(async (wait) => {
      // The weights still owed for the source are dealt with before the copy is requested. If this
      // fails, the copy is not sent and the sheet stays open.
      if (copied) await wait(payOwedWeights(copied.specId))
      const sent = changeRecipe(recipeId, send)
      // The sheet closes after a lost answer too: only the chips below it can tell whether the spec was made.
      sent.then(
        () => setCopying(false),
        (failure) => failure instanceof Refusal || setCopying(false),
      )
      // `sent` still rejects here: the handlers above settle a separate promise, so a failure
      // reaches `afterSaving` as well. After a `Refusal` the sheet stays open with its choice.
      await wait(sent)
    }, saving())
  // Clears the previous choice, so confirming straight away gives the hint instead of copying the
  // spec chosen last time.
  const chooseSource = () => {
    setSource(undefined)
    setCopying(true)
  }
  const copy = () => (source ? add(() => copySpecs({ ...unnamed, srcSpecId: source.specId }), source) : tipTop(translate('请选择规格')))

  // How many more specs fit: with 10 supported and 3 present it is 7. A missing limit counts as 0,
  // which leaves the aggregate entry out of the menu.
  const maxNum = (supportMultiSpecSum ?? 0) - specs.length
  const aggregate = () => afterSaving(() => navigate('SelectRecipeSpec', { recipeId, orgId: orgId ?? '', maxNum }))
  const openMenu = () =>
    actionSheet({
      title: translate('选择操作'),
      buttons: [
        { title: translate('新增规格'), onPress: () => add(() => createSpec({ ...unnamed, specValueSource: SpecValueSource.Smart })) },
        { title: translate('复制规格'), onPress: chooseSource },
        { title: translate('智能转化'), onPress: () => afterSaving(() => navigate('SpecIntelligent')) },
        ...(maxNum > 0 ? [{ title: translate('聚合菜谱'), onPress: aggregate }] : []),
        { title: translate('取消') },
      ],
    })

  const copySheet = (
    <SpecChoiceSheet
      show={isCopying}
      specs={specs}
      chosen={source}
      onChoose={setSource}
      onConfirm={copy}
      onCancel={() => setCopying(false)}
    />
  )
  return { openMenu, copySheet }
}
