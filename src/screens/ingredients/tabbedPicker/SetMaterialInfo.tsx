/*
 * Asks for the kind of an ingredient whose name is already typed. The choice is kept locally and
 * reaches the opener through callback when the header action is pressed; leaving by the back
 * button reports nothing.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { FormRow, FormRows } from '@/components/forms/FormRow'
import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { useTitle } from '@/components/page/useTitle'
import { goBack, type ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { IngredientTypeEnum } from '@/services/recipes/ingredients'

import { KindChoice } from '../adding/Choice'
import { ingredientTypeEnumToChinese } from '../shared/ingredientLabels'

/** Asks whether a typed name is a food or a seasoning. */
export function SetMaterialInfo({ route }: ScreenProps<'SetMaterialInfo'>) {
  const { ingredientName, ingredientType, callback } = route.params
  // The parameter gives just the starting choice, with food as the default; later changes come
  // from KindChoice.
  const [kind, setKind] = useState(ingredientType ?? IngredientTypeEnum.Ingredient)
  const { isInFront } = useAction()
  // The title follows the choice, so it changes as soon as the other kind is tapped.
  useTitle(translate('添加{{slot0}}', { slot0: ingredientTypeEnumToChinese(kind) }))
  // The callback runs before this screen closes. It may itself go back, as the official tab's
  // does, and the goBack here then closes one more screen. The front check keeps a second press
  // from repeating both.
  useHeaderAction(translate('确定'), () => {
    if (!isInFront()) return
    callback(kind)
    goBack()
  })

  return (
    <Page scrolls contentStyle={styles.form}>
      <FormRows>
        <FormRow label={joinPieces(translate('调料名称'), ':')} value={ingredientName} />
      </FormRows>
      <KindChoice value={kind} onChange={setKind} />
    </Page>
  )
}

const styles = StyleSheet.create({ form: { gap: 12, padding: 12 } })
