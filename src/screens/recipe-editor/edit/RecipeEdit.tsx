import { useEffect } from 'react'
import { ScrollView, View } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction, type Wait } from '@/components/hooks/useAction'
import { useIsInFront, useOnReturn } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { useLoadingToast } from '@/components/hooks/useLoadingToast'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import type { Telling } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import { goBack, navigate, replace, type ScreenProps } from '@/core/navigation'
import { EndedError } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { isSameId, type ServerId } from '@/services/recipes/calls'
import type { RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { consistentConfirm } from '../shared/consistentConfirm'
import { RECIPE_NAME_MAX_LENGTH } from '../shared/entryChecks'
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
  return <Opening key={recipeId} recipeId={recipeId} />
}

async function openRecipe(recipeId: ServerId) {
  // The model has told why not.
  if (!(await dispatch({ type: 'recipe/getDetail', payload: { recipeId } }))) throw new EndedError()
  return true
}

/** Nothing can be changed until the model holds this very recipe, freshly loaded. */
function Opening({ recipeId }: { recipeId: ServerId }) {
  const { data: isLoaded, loading, failed, reload } = useLoad(openRecipe, recipeId, { fallback: translate('获取菜谱详情失败') })
  const isHeld = useStore(({ recipe }) => isSameId(recipe.recipeData.recipeId, recipeId))
  const isInFront = useIsInFront()
  useLoadingToast(loading)
  useEffect(() => {
    if (failed && isInFront) goBack()
  }, [failed, isInFront])
  useEffect(() => () => dispatch({ type: 'recipe/resetData' }), [])
  // A screen above may have opened another recipe.
  useOnReturn(() => void (!isHeld && reload()))

  if (isLoaded && isHeld) return <Editor recipeId={recipeId} />
  return <Page header={<Header />} footer={<SubmitButton />} />
}

function Editor({ recipeId }: { recipeId: ServerId }) {
  const recipeData = useStore(({ recipe }) => recipe.recipeData)
  const specId = useStore(({ recipe }) => recipe.currentSpec.specId)
  const { recipeName, recipeSpecs, supportMultiSpecSum, merchantRecipeId } = recipeData
  const { draft, saveAll, suppressRecord } = useEditing(recipeId)
  const { openMenu, copySheet } = useAddSpec(recipeId, saveAll)
  const { isSticky, onLayoutAbove, onLayoutRow, scrolling } = useStickyChips()
  const { run } = useAction()

  /** For whatever reads the spec from the server, or puts another in its place. */
  const afterSaving = (action: (wait: Wait) => unknown, telling?: Telling) =>
    void run(
      async (wait) => {
        keyboard.dismiss()
        if (await wait(saveAll())) await action(wait)
      },
      { cover: 'toast', ...telling },
    )

  const changeSpec = (spec: RecipeSpec) =>
    afterSaving(() => dispatch({ type: 'recipe/initSpecDetail', payload: spec.specId }), {
      tell: 'toast',
      fallback: translate('切换规格失败'),
    })
  const manageSpecs = () =>
    afterSaving(async (wait) => {
      await wait(dispatch({ type: 'recipe/initSpecList' }))
      navigate('SpecManage')
    })
  const preview = () => afterSaving(() => navigate({ name: 'RecipeDetail', params: { recipeId, from: 'Edit' }, merge: true }))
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
    const hasPassed = await wait(dispatch({ type: 'recipe/testRecipe', payload: { data: recipeData, type: 'normal' } }))
    suppressRecord()
    if (hasPassed) replace('RecipeDetail', { recipeId })
  }
  const submit = () =>
    run(async (wait) => {
      await draft?.settled()
      const missing = findMissingRecipeSpecRequiredValue(
        getState().recipe?.recipeData.recipeSpecs ?? [],
        draft?.getEditingSpecRequiredValues(),
      )
      if (missing) {
        const request = translate(missing.field === 'specCopies' ? '请输入出品份数' : '请输入出品量')
        throw new Failure(missing.spec.specName ? `${missing.spec.specName}：${request}` : request)
      }
      keyboard.dismiss()
      if (!(await wait(saveAll()))) return
      if ((recipeName?.length ?? 0) > RECIPE_NAME_MAX_LENGTH) throw new Failure(translate('菜谱名称超出32个字,请修改后再提交测试'))
      const mismatches = await wait(dispatch({ type: 'recipe/preTest', payload: { recipeId } }))
      await (mismatches?.length ? consistentConfirm(mismatches, () => run(test), openLanes) : test(wait))
    })

  return (
    <Page header={<Header onPreview={preview} />} footer={<SubmitButton onPress={merchantRecipeId == null ? undefined : submit} />}>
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
      {copySheet}
    </Page>
  )
}

const Header = ({ onPreview }: { onPreview?: () => void }) => (
  <CustomHeader title={translate('菜谱编辑')}>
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
