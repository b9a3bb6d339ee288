/*
 * Opens a recipe for editing and guards the ways out of the editor. An outer part waits until the
 * model holds the recipe, then the editor draws the base facts, the spec chips and the draft of
 * the current spec. Changing the spec, previewing and opening the step editors first save what is
 * still being entered or arranged and wait for the recipe's queue. Submitting a test goes through
 * the same saving, then checks the required values, the name and the steps before the test is
 * sent.
 */
import { type ReactNode, useEffect } from 'react'
import { ScrollView, View } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { type ActionOptions, useAction, type Wait } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { CustomHeader } from '@/components/page/CustomHeader'
import { exitConfirm } from '@/components/page/exitConfirm'
import { Page } from '@/components/page/Page'
import { Failure } from '@/core/Failure'
import { goBack, navigate, replace, type ScreenProps } from '@/core/navigation'
import { toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { getRecipeStatus } from '@/services/recipes/library'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import type { RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { coveredAlready } from '../lines/SpecDraft'
import { useFreshRecipe } from '../model/useFreshRecipe'
import { consistentConfirm } from '../shared/consistentConfirm'
import { RECIPE_NAME_MAX_LENGTH } from '../shared/entryChecks'
import { payOwedWeights } from '../shared/owedWeights'
import { settled } from '../shared/recipeQueue'
import { BaseV2 } from './BaseV2'
import { findMissingRecipeSpecRequiredValue } from './findMissingRecipeSpecRequiredValue'
import { SpecList, SpecSelectorHeader } from './SpecList'
import { SpecV2 } from './SpecV2'
import { useAddSpec } from './useAddSpec'
import { useEditing } from './useEditing'
import { useStickyChips } from './useStickyChips'

/** Where a recipe is written. Every change is saved where it is made, so there is nothing to save at the end, only to test. */
export function RecipeEdit({ route }: ScreenProps<'RecipeEdit'>) {
  const { recipeId } = route.params
  // The key makes a change of recipe build everything below anew, so no draft or flag of the
  // former recipe survives.
  return <Opening key={recipeId} recipeId={recipeId} />
}

/** Nothing can be changed until the model holds this very recipe. */
function Opening({ recipeId }: { recipeId: ServerId }) {
  const { isOpen, isFresh, hasFailed, loading, shield } = useFreshRecipe(recipeId)
  const isInFront = useIsInFront()
  // Once the editor is open a further load goes on without this toast.
  useLoadingToast(loading && !isOpen)
  // Waits until this screen is in front, because going back while another one lies on top would
  // close that one instead.
  const isLost = hasFailed && !isOpen && isInFront
  useEffect(() => {
    if (isLost) goBack()
  }, [isLost])
  // The editor of another recipe may have taken this one's place.
  useEffect(() => () => void (isSameId(getState().recipe?.openedId, recipeId) && dispatch({ type: 'recipe/resetData' })), [recipeId])

  // The fresh flag goes along, as the editor can open before it is set. Preview and test stay
  // disabled until then.
  if (isOpen) return <Editor recipeId={recipeId} isFresh={isFresh} shield={shield} />
  // The same frame without handlers, so both buttons are drawn disabled and the page doesn't jump
  // when the editor takes over.
  return <Page header={<Header />} footer={<SubmitButton />} />
}

function Editor({ recipeId, isFresh, shield }: { recipeId: ServerId; isFresh: boolean; shield: ReactNode }) {
  const recipeData = useStore(({ recipe }) => recipe.recipeData)
  const specId = useStore(({ recipe }) => recipe.currentSpec.specId)
  const { recipeName, recipeSpecs, supportMultiSpecSum, merchantRecipeId } = recipeData
  // The draft can be absent, which is why each call on it below falls back to an outcome of true:
  // nothing to save counts as saved.
  const { draft, suppressRecord } = useEditing(recipeId)
  const { isSticky, onLayoutAbove, onLayoutRow, scrolling } = useStickyChips()
  const { run } = useAction()

  /**
   * Runs before every way out, and saves what was entered and arranged. If the order of the lines can't be saved, the user has been told
   * and stays.
   */
  const finish = async (wait: Wait) => {
    // Started before the keyboard is dismissed, since leaving the field could drop an entry that
    // hasn't been confirmed yet. The result is awaited afterwards.
    const entering = draft?.confirmSave(coveredAlready) ?? Promise.resolve(true)
    keyboard.dismiss()
    const isEntered = await wait(entering)
    const isArranged = await wait(draft?.finishAdjusting(coveredAlready) ?? Promise.resolve(true))
    // Comes last, so that changes the two savings have put into the queue are waited for as well.
    await wait(settled(recipeId))
    // The two results are kept apart because a refused entry doesn't hold back most ways out,
    // while an unsaved order does. Submitting looks at isEntered too.
    return { isEntered, isArranged }
  }
  // Runs an action after finish, and drops it if the order couldn't be saved. The caller's options
  // are spread last, so they may replace the toast cover.
  const afterSaving = (action: (wait: Wait) => unknown, options?: ActionOptions) =>
    void run(
      async (wait) => {
        if ((await finish(wait)).isArranged) await action(wait)
      },
      { cover: 'toast', ...options },
    )
  const { openMenu, copySheet } = useAddSpec(recipeId, afterSaving)

  // Leaves at once unless lines are being arranged. In that case the order is saved first, and if
  // this fails the user is asked, with leaving anyway and trying again passed as the two choices.
  const leave = () => {
    if (!draft?.getShown().isAdjusting) return goBack()
    void run(
      async (wait) => {
        if ((await finish(wait)).isArranged) goBack()
        else exitConfirm(goBack, leave)
      },
      { cover: 'toast' },
    )
  }
  // Returning true marks the press of the back button as handled, so the screen isn't also closed
  // by the default behaviour.
  useBackButton(() => {
    leave()
    return true
  })

  const changeSpec = (spec: RecipeSpec) =>
    afterSaving(() => dispatch({ type: 'recipe/initSpecDetail', payload: spec.specId }), {
      tell: 'toast',
      fallback: translate('切换规格失败'),
    })
  const manageSpecs = () => afterSaving(() => navigate('SpecManage'))
  const preview = () => afterSaving(() => navigate({ name: 'RecipeDetail', params: { recipeId, from: 'Edit' }, merge: true }))
  // Both loads are awaited one after the other before the screen opens, so a failure keeps the
  // user here with the fallback message.
  const openLanes = () =>
    afterSaving(
      async (wait) => {
        const payload = { specId: specId ?? '', recipeId }
        await wait(dispatch({ type: 'record/init', payload }))
        await wait(dispatch({ type: 'record/initText', payload }))
        navigate('RecipeRecord', { recipeId, title: recipeName, disableRightButton: true })
      },
      { fallback: translate('获取步骤时发生错误！') },
    )
  const openText = () => afterSaving(() => navigate('NaturalEditor', { recipeId, specId }))

  const test = async (wait: Wait) => {
    // There are three outcomes: true leads to the recipe's page, false stays in the editor, and no
    // answer asks the server for the status.
    const hasPassed = await wait(dispatch({ type: 'recipe/testRecipe', payload: { data: recipeData, type: 'normal' } }))
    suppressRecord()
    // Without an answer it may have passed all the same, and what is changed in a formal recipe would be cooked untested.
    if (hasPassed ?? (await wait(mayBeFormal(recipeId)))) replace('RecipeDetail', { recipeId })
  }
  // The order matters: entries and lines are saved first, then the owed weights and the queue, and
  // the checks come after that, so they judge what has really been stored. A refused saving
  // returns quietly, whereas a failed check throws a message for the user.
  const submit = () =>
    run(
      async (wait) => {
        // Now, as the cover is about to take the user out of the weight field, which would drop a refused one.
        const isComplete = !findMissingRecipeSpecRequiredValue([], draft?.getEditingSpecRequiredValues())
        if (isComplete && !(await wait(draft?.confirmSave(coveredAlready) ?? Promise.resolve(true)))) return
        if (!(await wait(draft?.finishAdjusting(coveredAlready) ?? Promise.resolve(true)))) return
        await wait(payOwedWeights(recipeId))
        await wait(settled(recipeId))
        // Reads the specs from the store at this moment. The recipeData of the drawing in which
        // the button was pressed would lack what the steps above have just saved.
        const missing = findMissingRecipeSpecRequiredValue(
          getState().recipe?.recipeData.recipeSpecs ?? [],
          draft?.getEditingSpecRequiredValues(),
        )
        if (missing) {
          const request = translate(missing.field === 'specCopies' ? '请输入出品份数' : '请输入出品量')
          throw new Failure(missing.spec.specName ? joinPieces(missing.spec.specName, '：', request) : request)
        }
        if (!(await finish(wait)).isEntered) return
        // A missing name counts as length 0 and passes this check.
        if ((recipeName?.length ?? 0) > RECIPE_NAME_MAX_LENGTH) throw new Failure(translate('菜谱名称超出32个字,请修改后再提交测试'))
        const mismatches = await wait(dispatch({ type: 'recipe/preTest', payload: { recipeId } }))
        // Without mismatches the test runs within this action. Otherwise the user is asked, and a
        // test that is confirmed later starts an action of its own through run, as this wait may
        // be over by then.
        await (mismatches?.length ? consistentConfirm(mismatches, () => run(test), openLanes) : test(wait))
      },
      { cover: 'toast' },
    )

  // Testing needs the fresh recipe and a merchantRecipeId. Without either the button gets no
  // handler and is disabled.
  const mayTest = isFresh && merchantRecipeId != null
  // The sticky index 1 means the second child of the scroll view, which is the row of spec chips.
  // Anything inserted before that row would stick in its place, so new content above belongs in
  // the first view, whose layout is also measured.
  return (
    <Page
      header={<Header onBack={leave} onPreview={isFresh ? preview : undefined} />}
      footer={<SubmitButton onPress={mayTest ? submit : undefined} />}
    >
      <ScrollView keyboardShouldPersistTaps="handled" stickyHeaderIndices={[1]} {...scrolling}>
        <View onLayout={onLayoutAbove}>
          <BaseV2 recipeId={recipeId} />
          <SpecSelectorHeader supportMultiSpecSum={supportMultiSpecSum} onManageSpecs={manageSpecs} />
        </View>
        <View onLayout={onLayoutRow}>
          <SpecList
            spec={recipeSpecs ?? []}
            currentSpecId={specId}
            supportMultiSpecSum={supportMultiSpecSum}
            isSticky={isSticky}
            onChangeSpec={changeSpec}
            onAddSpec={openMenu}
          />
        </View>
        {draft && (
          <SpecV2 draft={draft} handleToNoTrigger={suppressRecord} onEditRecipeRecord={openLanes} onEditRecipeRecordText={openText} />
        )}
      </ScrollView>
      {shield}
      {copySheet}
    </Page>
  )
}

/**
 * Answers true unless the status is known to be -1, so a failed request also counts as formal. The
 * toast opens at once, and the function it returns runs when the request ends either way.
 */
const mayBeFormal = (recipeId: ServerId) =>
  getRecipeStatus({ recipeId })
    .finally(toast())
    .then(
      ({ data }) => data !== -1,
      () => true,
    )

/**
 * The title bar for both the waiting page and the editor. Without onPreview its button is
 * disabled.
 */
const Header = ({ onBack, onPreview }: { onBack?: () => void; onPreview?: () => void }) => (
  <CustomHeader title={translate('菜谱编辑')} onBack={onBack}>
    <HeaderRightButton type="text" text={translate('预览')} track={{ eventName: '预览' }} disable={!onPreview} onPress={onPreview} />
  </CustomHeader>
)

/** Its press leaves the weight field in use, so that a weight which is refused stops the test. */
const SubmitButton = ({ onPress }: { onPress?: () => unknown }) => (
  <Button
    {...keyboard.keepOpen}
    type="linearGradient"
    title={translate('提交测试')}
    track={{ eventName: '提交测试' }}
    disabled={!onPress}
    onPress={onPress}
  />
)
