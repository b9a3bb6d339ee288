/*
 * Collects a name, a device and, in isolation mode, an organisation for a new recipe, then
 * replaces itself with the screen that `createType` asks for. `next` checks the entries and
 * settles the mode; it hands them on unsaved for 'SelectRecipeSpec' and otherwise calls `create`.
 * The device lives in the store, where the device screen or `chooseStudioDevice` puts it, while
 * the name and the chosen organisation are local. `mayBeMade` links one press to the next: after a
 * create with an unclear outcome, the next one first looks for the draft that may exist.
 */
import { useRef, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { navigate, replace, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { hasSteps } from '@/screens/lanes/shared/laneProgram'
import { surelyIsolated, useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { dataOf } from '@/services/http/dataOf'
import { mayHaveHappened } from '@/services/http/failures'
import { type DeviceCombination, getDeviceListFilter } from '@/services/recipes/combinations'
import { 查询我的菜谱 } from '@/services/recipes/library'
import { createRecipe, getRecipeDetail } from '@/services/recipes/recipe'
import type { OrgNode } from '@/store/TreeHandler'
import { useStore } from '@/store/useStore'

import { SectionInput } from '../forms/SectionInput'
import { SectionItem, sectionStyles } from '../forms/SectionItem'
import { RECIPE_NAME_MAX_LENGTH } from '../shared/entryChecks'
import { STUDIO_DEVICE } from '../shared/useAiState'
import { deviceOf } from './deviceChoice'
import { nameFault } from './nameFault'

/**
 * Looks for the combination whose first option is the studio device. If there is none, or no
 * answer, it dispatches an empty device and no scope instead of leaving the store unasked.
 */
function chooseStudioDevice(combinations: DeviceCombination[] | null) {
  const studio = combinations?.find(({ optional }) => optional?.[0]?.optionalNo === STUDIO_DEVICE)
  dispatch({ type: 'recipe/updateDevice', payload: studio ? deviceOf(studio) : {} })
  dispatch({ type: 'recipe/updateSpecValueScope', payload: studio?.optional?.[0]?.specValueScope })
}

type NewRecipe = Parameters<typeof createRecipe>[0]

/** What a create without an answer has left, if anything: the user's newest draft, of that name and with nothing in it yet. */
async function findMade({ recipeName, deviceProduct, orgId }: NewRecipe) {
  // Trimmed here and in the comparison below, so that spaces at the ends don't hide a match.
  const name = recipeName.trim()
  // Sorted by creation time, newest first, with a page size of 1: the answer is at most the latest
  // draft that fits.
  const newest = await 查询我的菜谱({
    ...{ page: 1, size: 1, recipeType: 3, sortWord: 'createTime', direction: 'DESC' },
    ...{ recipeName: name, recipeStatusIn: [-1], orgId, combinationCodes: [deviceProduct.combinationCode ?? ''] },
    createUserUuids: [getState().user?.userInfo.userUid ?? ''],
  }).then((answer) => dataOf(answer)?.content?.[0])
  // The search result isn't trusted to have exactly this name. Without a result the left side is
  // undefined, which also differs, so an empty answer ends here.
  if (newest?.recipeName?.trim() !== name) return undefined
  const made = dataOf(await getRecipeDetail({ recipeId: newest.recipeId }))
  // One ingredient or lane step in one spec is enough to show that somebody has worked on the
  // draft. It is then left alone, and a new recipe is created.
  const isWritten = made?.recipeSpecs?.some((spec) => spec.recipeIngredients?.length || hasSteps(spec.recipeLaneSteps))
  return isWritten ? undefined : made
}

/** Asks what a new recipe needs at least, and gives way to the screen on which it is written. */
export function RecipeCreate({ route }: ScreenProps<'RecipeCreate'>) {
  const { createType, cType } = route.params
  const { deviceProduct: device, supportMultiSpecSum } = useStore(({ recipe }) => recipe.recipeData)
  const [recipeName, setRecipeName] = useState('')

  // These two ways of writing work with the studio device. It is loaded and set without the user,
  // and the device row is therefore disabled.
  const isInWords = createType === 'NaturalEditor' || createType === 'AIPrompt'
  useLoad(getDeviceListFilter, undefined, { ready: isInWords, tell: 'toast', onData: chooseStudioDevice })

  // What a press on the button has found out, for as long as `useIsolationMode` doesn't know.
  const [foundMode, setFoundMode] = useState<boolean>()
  // The default applies to undefined alone, so a false from the hook is not overridden by
  // `foundMode`.
  const { isIsolated = foundMode } = useIsolationMode()
  const tree = useStore(({ org }) => org.appTreeHandler)
  const firstOrgId = useStore(({ user }) => user.菜谱修改权orgIds[0])
  const [chosenOrg, setChosenOrg] = useState<OrgNode>()
  // Until the user chooses, the first organisation with the right to edit is offered. Without such
  // an id or a tree, `org` is undefined.
  const org = chosenOrg ?? tree?.关系数据map[firstOrgId ?? '']

  const { run, running, isInFront } = useAction({ cover: 'toast', title: translate('正在保存') })
  // A ref, because the value must outlast a failed press and be readable at the next one without a
  // render in between.
  const mayBeMade = useRef(false)
  const send = (recipe: NewRecipe) => {
    // Raised before the request leaves, and lowered only by a failure that `mayHaveHappened` rules
    // out. So a clear refusal lets the next press create at once, whereas a lost answer makes it
    // search first.
    mayBeMade.current = true
    const sent = createRecipe(recipe)
    // A side branch for the flag. The caller gets the original promise and still sees the failure.
    sent.catch((failure) => void (mayBeMade.current = mayHaveHappened(failure)))
    return sent
  }
  const create = (orgId: string | undefined) =>
    run(async (wait) => {
      const deviceProduct = { combinationCode: device?.combinationCode, productNames: device?.productNameList }
      const recipe = { recipeName, deviceProduct, orgId, specCopies: 1, copiesUnitCode: '1' }
      // The search comes before the create, and if it fails no create is sent, since a draft might
      // exist unseen. A draft that is found supplies the id in place of a second recipe.
      const made = mayBeMade.current ? await wait(findMade(recipe)) : undefined
      const { recipeId } = made ?? (await wait(send(recipe)))
      void dispatch({ type: 'home/recipeList', payload: { type: 'refresh' } })
      // Replacing takes this form off the stack, so going back from the editor doesn't lead to it
      // and to a second create.
      if (createType === 'NaturalEditor') replace('NaturalEditor', { recipeId, ...(cType && { cType }) })
      else if (createType === 'AIPrompt') replace('AIPrompt', { deviceType: device?.combinationCode ?? '', action: 'create', recipeId })
      else replace('RecipeEdit', { recipeId })
    })
  const next = async () => {
    // The name's fault comes first; the device is looked at only when the name has none.
    const fault = nameFault(recipeName) ?? (device?.combinationName ? undefined : translate('请选择设备类型'))
    if (fault) return tipTop(fault)
    keyboard.dismiss()
    const mode = await surelyIsolated(isIsolated)
    setFoundMode(mode)
    // Settling the mode may take a while. If the user has left the screen meanwhile, nothing may
    // be created or opened.
    if (!isInFront()) return
    const orgId = mode ? org?.key : ''
    // No recipe is created on this way; the next screen receives the entries. A missing or zero
    // `supportMultiSpecSum` becomes 1, so at least one spec can be chosen.
    if (createType === 'SelectRecipeSpec') return replace('SelectRecipeSpec', { recipeName, orgId, maxNum: supportMultiSpecSum || 1 })
    return create(orgId)
  }
  useHeaderAction(translate('下一步'), next, !recipeName || !device?.combinationName || running)

  return (
    <Page scrolls background="#fff" contentStyle={sectionStyles.form}>
      <SectionInput
        isRequired
        noIcon
        autoFocus
        title={translate('菜谱名称')}
        placeholder={translate('请填写')}
        maxLength={RECIPE_NAME_MAX_LENGTH}
        textValue={recipeName}
        onChangeTextValue={setRecipeName}
      />
      <SectionItem
        isRequired
        title={translate('适用设备')}
        subtitle={device?.combinationName}
        placeholder={isInWords ? '' : translate('请选择')}
        disabled={isInWords}
        noIcon={isInWords}
        onPress={() => navigate('RecipeDevices', { type: 'create' })}
      />
      {isIsolated && (
        <SectionItem
          isRequired
          title={translate('菜谱修改权')}
          subtitle={org?.label}
          placeholder={translate('请选择')}
          onPress={() => navigate('SelectRecipeAuth', { popN: 1, key: org?.key, onChange: setChosenOrg })}
        />
      )}
    </Page>
  )
}
