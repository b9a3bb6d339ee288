/*
 * Completes the draft of an ingredient and adds it to the merchant's library. The draft is held in
 * the shared `customIngredientLibrary` state, so each choice is a dispatch and the form redraws
 * from the store. Saving checks for open questions, sends the draft, informs whoever opened the
 * screen, clears the name and leaves. Leaving without a successful save calls `callback` instead.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import { FormRow, FormRows } from '@/components/forms/FormRow'
import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { Failure } from '@/core/Failure'
import { pop, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { dispatch } from '@/core/state'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import {
  addCustomIngredient,
  AutoEnum,
  CustomizedEnum,
  type IngredientDraft,
  IngredientStateEnum,
  IngredientTypeEnum,
} from '@/services/recipes/ingredients'
import { useStore } from '@/store/useStore'

import { autoEnumToChinese, ingredientStateEnumToChinese, ingredientTypeEnumToChinese } from '../shared/ingredientLabels'
import { Choice, KindChoice } from './Choice'
import { feedingOf } from './drafts'

const change = (fields: Partial<IngredientDraft>) => dispatch({ type: 'customIngredientLibrary/updateState', payload: fields })

/**
 * Null marks a question as open. Only the first open one is returned, so the user is asked for one
 * thing at a time; undefined means that the draft is complete.
 */
function openQuestion({ ingredientType, ingredientState, auto }: IngredientDraft): Translated | undefined {
  if (ingredientType === null) return translate('分类')
  if (ingredientState === null) return translate('形态')
  if (auto === null) return translate('投料方式')
}

/** Asks what the draft leaves open, and adds the item to the merchant's library. */
export function AddCustomIngredient({ route }: ScreenProps<'AddCustomIngredient'>) {
  // With `isGoBack` the opener gets the finished item through `onConfirm` and the recipe lists are
  // fetched again. `successPopCount` is how many screens to leave after saving, one unless the
  // opener says otherwise.
  const { isGoBack, successPopCount = 1, ingredientType: fixedKind, onConfirm, onSaveSuccess, callback } = route.params ?? {}
  const draft = useStore((state) => state.customIngredientLibrary)
  // The draft loses its name while the screen is still sliding away.
  const [name] = useState(draft.ingredientName)
  const { run, running } = useAction({ tell: 'top', sends: true })

  const navigation = useNavigation()
  // A ref, because the leave listener and a second press must see the new value at once, without
  // waiting for a render.
  const isSaved = useRef(false)
  // `addListener` returns its own unsubscribe function, which the effect passes on as cleanup, so
  // a changed `callback` replaces the old listener instead of adding a second one.
  useEffect(() => navigation.addListener('beforeRemove', () => void (isSaved.current || callback?.())), [navigation, callback])

  /** Those who list the library hear of the item even when the form has been left. */
  async function add() {
    const ingredientCode = dataOf(await addCustomIngredient(draft))
    // Set only after the reply has been unpacked, so an error up to there leaves the form open for
    // another try. It has to come before `pop`, or the leave listener would report a saved item as
    // abandoned.
    isSaved.current = true
    if (isGoBack) {
      void dispatch({ type: 'recipe/getDeviceSeasoning' })
      void dispatch({ type: 'recipe/getAutoSupportList' })
    }
    onSaveSuccess?.()
    return { ...draft, ingredientCode }
  }
  const save = () =>
    run(async (wait) => {
      // A further press while the screen slides away would otherwise add the same item twice.
      if (isSaved.current) return
      const title = openQuestion(draft)
      if (title) throw new Failure(translate('请选择{{title}}', { title }))
      const added = await wait(add())
      tipTop(translate('添加成功'))
      // Called after `wait`, unlike `onSaveSuccess`, which runs inside `add`: this one serves the
      // form's opener, the other those who list the library.
      if (isGoBack) onConfirm?.(added)
      change({ ingredientName: '', ingredientCode: '' })
      pop(successPopCount)
    })
  useHeaderAction(translate('确定'), save)

  // Only a custom item is asked for its shape, and for its kind only if the route doesn't fix one.
  // In the other cases the draft must arrive with these fields filled, or `openQuestion` names
  // something that the form doesn't offer. A new kind also resets `auto` through `feedingOf`, so a
  // feeding choice made for the previous kind isn't carried over.
  const isNew = draft.customized === CustomizedEnum.Custom
  return (
    <Page scrolls locked={running} contentStyle={styles.form}>
      <FormRows>
        <FormRow label={joinPieces(translate('名称'), ':')} value={name} />
        {draft.customized === CustomizedEnum.System && (
          <FormRow label={translate('形态')} value={ingredientStateEnumToChinese(draft.ingredientState)} />
        )}
        {draft.ingredientType === IngredientTypeEnum.Ingredient && (
          <FormRow label={translate('投料方式')} value={autoEnumToChinese(draft.auto)} />
        )}
        {fixedKind !== undefined && <FormRow label={translate('分类')} value={ingredientTypeEnumToChinese(fixedKind)} />}
      </FormRows>
      {isNew && fixedKind === undefined && (
        <KindChoice value={draft.ingredientType} onChange={(kind) => change({ ingredientType: kind, auto: feedingOf(kind) })} />
      )}
      {isNew && (
        <Choice
          title={translate('形态')}
          options={[
            [translate('固态'), IngredientStateEnum.Solid],
            [translate('液态'), IngredientStateEnum.Liquid],
          ]}
          value={draft.ingredientState}
          onChange={(ingredientState) => change({ ingredientState })}
        />
      )}
      {draft.ingredientType === IngredientTypeEnum.Seasoning && (
        <Choice
          title={translate('投料方式')}
          options={[
            [translate('自动'), AutoEnum.Auto],
            [translate('手动'), AutoEnum.Manual],
          ]}
          value={draft.auto}
          onChange={(auto) => change({ auto })}
        />
      )}
    </Page>
  )
}

const styles = StyleSheet.create({ form: { gap: 12, padding: 12 } })
