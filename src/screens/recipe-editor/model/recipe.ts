/*
 * Holds the one recipe that is open in the store and runs its traffic with the server: loading,
 * saving, testing and reading what its device supports. Effects ask the server and pass the
 * answers to reducers, which copy the state and put the new values into `recipeData` and
 * `currentSpec`. A spec lives in two places, as `currentSpec` and in `recipeData.recipeSpecs`, and
 * the reducers for single specs change both. Since another recipe may be opened while a request
 * runs, loads compare the recipe held before and after waiting, and drop answers that no longer
 * fit.
 */
import { coverLongWork } from '@/components/popups/coverLongWork'
import { showFailure } from '@/components/popups/showFailure'
import { EVENT_RECIPE_PASSED, EventBus } from '@/core/eventBus'
import { goBack } from '@/core/navigation'
import { tip, tipShort, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import {
  getAllIngredients,
  getIngredientUnitList,
  type IngredientType,
  queryAutoSupportList,
  queryCustomIngredientList,
  querySystemSupportSeasons,
} from '@/services/recipes/ingredients'
import { getStoreRecipeDetail } from '@/services/recipes/mall'
import { batchUpdateSteps } from '@/services/recipes/programs'
import { getRecipeDetail, type RecipeData, updateImages, xmSubmitAndTest, 批量编译菜谱 } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { getInconsistent, getPreparations, getSpecDetail, getSpecList, type RecipeSpec, updatePreparations } from '@/services/recipes/specs'
import { defineModel } from '@/store/modelStore'

import { payOwedWeights } from '../shared/owedWeights'
import { changeRecipe, duringTest, inTurn, readRecipe, settled } from '../shared/recipeQueue'
import { withKnownSource } from '../shared/smartSpecValue'
import { quantityText } from '../shared/units'
import { readUnitSystem } from '../shared/useUnitSystem'
import { emptyRecipeState, type HeldRecipe, type RecipeState } from './recipeState'
import { showTestFailure } from './showTestFailure'

/**
 * Reads the store at each call, so a call after an `await` sees what has changed meanwhile. The
 * empty state stands in until the slice exists, which lets callers destructure without checks.
 */
const held = () => getState().recipe ?? emptyRecipeState
const heldCombination = () => held().recipeData.deviceProduct?.combinationCode
const merchantId = () => getState().user?.chefInfo.merchantId ?? undefined
const updateState = (payload: Partial<RecipeState>) => dispatch({ type: 'recipe/updateState', payload })
const refreshRow = (recipeId: ServerId) => void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
const tellRefusal = ({ msg }: ApiEnvelope) => toast({ type: 'failed', title: msg || translate('请求失败'), duration: 1 })

/**
 * A shallow merge: a field passed as undefined overwrites the held one, and lists are replaced
 * whole.
 */
const withData = (state: RecipeState, fields: HeldRecipe): RecipeState => ({ ...state, recipeData: { ...state.recipeData, ...fields } })

/**
 * Merges the fields into the listed spec with the same id and leaves the others as they are.
 * Without a loaded list the state comes back unchanged, so no partial list is made up from one
 * spec.
 */
function withListed(state: RecipeState, fields: Partial<RecipeSpec>): RecipeState {
  const { recipeSpecs } = state.recipeData
  if (!recipeSpecs) return state
  return withData(state, { recipeSpecs: recipeSpecs.map((spec) => (isSameId(spec.specId, fields.specId) ? { ...spec, ...fields } : spec)) })
}

/**
 * `from` steers the opening: "Store" picks another request, "Refresh" keeps the open spec and
 * stays quiet on a refusal, and "RecipeTest" skips the reading of device data.
 */
type Opening = { recipeId: ServerId; specId?: ServerId; from?: string; needUpdateTip?: boolean }

/** Takes a recipe, unless another one has been opened or the model has been reset since. */
async function open({ recipeId, specId, from, needUpdateTip }: Opening): Promise<boolean> {
  // Must be set before the wait. If recipe 1 is opened and then recipe 2, `openedId` is 2 when the
  // answer for 1 arrives, and that answer is dropped below.
  updateState({ openedId: recipeId })
  const { code, data } = await readRecipe(recipeId, () =>
    from === 'Store' ? getStoreRecipeDetail({ recipeId }) : getRecipeDetail({ recipeId }),
  )
  // `recipeData` and `currentSpec` are still the former ones here. The comparisons below need them
  // after the update has replaced them in the store.
  const { openedId, recipeData, currentSpec } = held()
  if (!isSameId(openedId, recipeId)) return false
  // A refresh counts as one only if that recipe is still held. Otherwise it's treated as a first
  // opening: a refusal is told and the given `specId` is used.
  const isAgain = from === 'Refresh' && isSameId(recipeData.recipeId, recipeId)
  if (code !== 0 || !data) {
    if (!isAgain) toast({ type: 'failed', title: translate('获取菜谱详情失败'), duration: 2 })
    return false
  }

  const specs = data.recipeSpecs ?? []
  const wantedId = isAgain ? currentSpec.specId : specId
  // The wanted spec may have been deleted on the server, so the first one takes its place. A
  // recipe without specs gets an empty object.
  const spec = specs.find((one) => isSameId(one.specId, wantedId)) ?? specs[0] ?? {}
  // Recipe, spec and staleness change in one dispatch, so nobody sees the new recipe with the old
  // spec. `recipeData` is replaced, not merged, which keeps fields of the former recipe out.
  updateState({ recipeData: data, currentSpec: withKnownSource(spec, currentSpec), isStale: false })
  const hasSameDevice = recipeData.deviceProduct?.combinationCode === data.deviceProduct?.combinationCode
  // Has to follow the update above: `take` notes the held recipe and device when it's called, and
  // would drop the answers if these changed afterwards. A refresh reads the device data again only
  // when the combination code differs.
  if (from !== 'RecipeTest' && !(isAgain && hasSameDevice)) learnDevice(data, needUpdateTip)
  return true
}

function learnDevice(detail: RecipeData, needUpdateTip?: boolean) {
  const combinationCode = detail.deviceProduct?.combinationCode
  if (!combinationCode) return
  void dispatch({ type: 'recipe/getDeviceSeasoning', payload: { combinationCode } })
  void dispatch({ type: 'recipe/getAutoSupportList', payload: { combinationCode, needUpdateTip } })
  // Each missing flag is set to its default, so that a flag of the previous device doesn't carry
  // over.
  updateState({
    supportTemperatureKey: detail.supportTemperatureKey ?? false,
    supportEnterKey: detail.supportEnterKey ?? false,
    supportEnterKeySetHeating: detail.supportEnterKeySetHeating ?? false,
    supportEnterKeyAsCondition: detail.supportEnterKeyAsCondition ?? emptyRecipeState.supportEnterKeyAsCondition,
    supportStirMode: detail.supportStirMode ?? false,
  })
}

/** Hands on the data of an answer and tells a refusal, as long as the recipe and its device are those that it was asked for. */
async function take<T>(request: Promise<ApiEnvelope<T>>, onData: (data: T) => void) {
  // Runs before the first `await`, so it notes the state at the time of asking. A request that
  // rejects isn't caught here; the rejection reaches the caller.
  const [recipeId, combination] = [held().recipeData.recipeId, heldCombination()]
  const answer = await request
  if (held().recipeData.recipeId !== recipeId || heldCombination() !== combination) return
  if (answer.code === 0) onData(answer.data)
  else tellRefusal(answer)
}

/**
 * One request for up to 999 entries; no further page is fetched. Without a `code` the device of
 * the held recipe is used.
 */
const loadLibrary = (field: 'normalSeasoning' | 'normalIngredients', ingredientType: IngredientType, code = heldCombination()) =>
  take(getAllIngredients({ merchantId: merchantId(), combinationCode: code, ingredientType, page: 0, size: 999 }), (page) =>
    updateState({ [field]: page?.content ?? [] }),
  )

const loadCustom = (field: 'customIngredients' | 'customSupportSeasons', ingredientType: IngredientType) =>
  take(queryCustomIngredientList({ ingredientType, size: 999, merchantId: merchantId() }), (page) =>
    updateState({ [field]: page?.content ?? [] }),
  )

/** The one recipe that is read or edited, and the spec of it that is open. */
export const recipe = defineModel({
  namespace: 'recipe',
  endsWithSession: true,
  state: emptyRecipeState,
  reducers: {
    resetData: () => emptyRecipeState,
    // Replaces the current spec as a whole, then merges the same object into the list so that both
    // agree.
    updateCurrentSpec(state, spec) {
      const currentSpec = withKnownSource(spec, state.currentSpec)
      return withListed({ ...state, currentSpec }, currentSpec)
    },
    // Merges rather than replaces. For a spec that isn't open only the list changes, so a save
    // that ends after the user has switched specs leaves the open one alone.
    updateSpecFields(state, fields) {
      const isCurrent = isSameId(fields.specId, state.currentSpec.specId)
      return withListed(isCurrent ? { ...state, currentSpec: { ...state.currentSpec, ...fields } } : state, fields)
    },
    updateSpecs: (state, recipeSpecs) => withData(state, { recipeSpecs }),
    updateSpecUnitOptions: (state, copyUnitOptions) => ({ ...state, copyUnitOptions }),
    updateSupportMultiSpecSum: (state, supportMultiSpecSum) => withData(state, { supportMultiSpecSum }),
    updateSpecValueScope: (state, specValueScope) => withData(state, { specValueScope }),
    updateDevice: (state, deviceProduct) => withData(state, { deviceProduct }),
    updateEnableDynamic: (state, enableDynamicSpecQty) => withData(state, { enableDynamicSpecQty }),
    updateOrg: (state, { orgId, orgName }) => withData(state, { orgId, orgName }),
    updateName: (state, recipeName) => withData(state, { recipeName }),
    updateDesc: (state, recipeDesc) => withData(state, { recipeDesc }),
    // One key goes into both fields, so the cover and the list of images stay in step; other
    // images in the list are dropped.
    updateImages: (state, key) => withData(state, { recipeCoverPhotoid: key, recipeImages: [key] }),
    updateTag: (state, { cuisineSelected, tagSelected }) => withData(state, { cuisine: cuisineSelected, recipeTags: tagSelected }),
    updateGroup: (state, recipeGroups) => withData(state, { recipeGroups }),
    updateStatus: (state, recipeState) => withData(state, { recipeState }),
    updateSteps: (state, recipeSteps) => withData(state, { recipeSteps }),
    updateFoods: (state, recipeIngredients) => withData(state, { recipeIngredients }),
  },
  effects: {
    getDetail: open,
    // Without `from` this is a first opening, so a refusal is told and the device data is read.
    getNatureDetail: ({ recipeId, specId }) => open({ recipeId, specId }),
    initSpecDetail(specId) {
      const { recipeId = '' } = held().recipeData
      return inTurn(recipeId, async () => {
        // The failure is told here and thrown again, so the caller still gets a rejection and
        // shouldn't tell it a second time.
        const answer = await getSpecDetail(specId).catch((failure) => {
          showFailure(failure, { tell: 'toast' })
          throw failure
        })
        // The caller gets the answer even when another recipe is held by now; only the store is
        // left untouched.
        if (held().recipeData.recipeId !== recipeId) return answer
        if (answer.code === 0 && answer.data) dispatch({ type: 'recipe/updateCurrentSpec', payload: answer.data })
        else tellRefusal(answer)
        return answer
      })
    },
    initSpecList() {
      const { recipeId = '' } = held().recipeData
      return take(
        readRecipe(recipeId, () => getSpecList(recipeId)),
        (specs) => dispatch({ type: 'recipe/updateSpecs', payload: specs ?? [] }),
      )
    },
    getDeviceSeasoning: (asked) =>
      take(querySystemSupportSeasons({ combinationCode: asked?.combinationCode ?? heldCombination() }), (groups) =>
        updateState({ deviceSeasoning: groups ?? [] }),
      ),
    getAutoSupportList: (asked) =>
      take(queryAutoSupportList({ combinationCode: asked?.combinationCode ?? heldCombination(), merchantId: merchantId() }), (codes) => {
        const autoSupportList = codes ?? []
        updateState({ autoSupportList })
        // `take` has just checked that recipe and device are unchanged, so these steps belong to
        // the codes that have arrived.
        const { recipeId, recipeLaneSteps: steps } = held().recipeData
        // Without steps the save would empty the program.
        if (asked?.needUpdateTip && recipeId && steps)
          void dispatch({ type: 'recipe/updateTip', payload: { recipeId, steps, autoSupportList } })
      }),
    // Rewrites only the ingredient steps and sends the other kinds along unchanged, because the
    // save takes the program as a whole. The new steps aren't written to the store here.
    async updateTip({ recipeId, steps, autoSupportList }) {
      const { updateTip } = await import('./updateTip')
      const ingredientSteps = updateTip(steps?.ingredientSteps ?? [], autoSupportList)
      const { code } = await batchUpdateSteps({ recipeId, steps: { ...steps, ingredientSteps } })
      if (code !== 0) tip(translate('更新用料提示失败'))
    },
    async updateRecipeImages({ images, recipeId }) {
      // Changes the store only if the recipe is still held when the upload has been saved.
      const show = () => {
        if (!isSameId(held().recipeData.recipeId, recipeId)) return
        dispatch({ type: 'recipe/updateImages', payload: images[0] })
        dispatch({ type: 'recipe/updateStatus', payload: 0 })
      }
      // Both outcomes are handled here, so the promise resolves even after a failed change.
      // Callers can't tell from it whether the images were saved.
      await changeRecipe(recipeId, () => updateImages({ images, recipeId }), show).then(
        () => refreshRow(recipeId),
        (failure) => showFailure(failure, { tell: 'toast', duration: 1 }),
      )
    },
    getPreparationMaterial(specId) {
      const { recipeId = '' } = held().recipeData
      return readRecipe(recipeId, () => getPreparations({ recipeId, specId }))
    },
    // The default spec is read when the call starts, before any wait, so switching specs during
    // the save doesn't redirect it.
    async updatePreparationMaterial({ preparations, specId = held().currentSpec.specId ?? '' }) {
      const { recipeId = '' } = held().recipeData
      const hide = toast({ title: translate('处理中...') })
      try {
        await changeRecipe(
          recipeId,
          () => updatePreparations({ specId, preparations }),
          () => dispatch({ type: 'recipe/updateSpecFields', payload: { specId, recipePreparations: preparations } }),
        )
      } catch (failure) {
        showFailure(failure, translate('保存失败'))
        return false
      } finally {
        // Runs after success and failure alike, so the progress toast can't stay behind.
        hide()
      }
      // Reached only after a successful save, since the `catch` above returns. After a failure the
      // screen therefore stays open with the user's entries.
      refreshRow(recipeId)
      dispatch({ type: 'recipe/updateStatus', payload: 0 })
      goBack()
      return true
    },
    preTest({ recipeId }) {
      // Runs only once `payOwedWeights` has resolved, so the comparison isn't asked for before
      // that.
      const ask = async () => {
        const answer = await readRecipe(recipeId, () => getInconsistent(recipeId))
        const unitSystem = await readUnitSystem()
        // Amounts are compared as the user reads them: if both texts are "5 g", the entry is
        // dropped even when the stored values differ slightly. An answer without data becomes
        // null, not an empty list.
        const differences = answer.data?.filter(({ presetQuantity, laneQuantity }) => {
          const preset = quantityText(presetQuantity, unitSystem)
          // What reads the same is no difference, unless the units haven't come.
          return !preset || preset !== quantityText(laneQuantity, unitSystem)
        })
        return { ...answer, data: differences ?? null }
      }
      return duringTest(recipeId, payOwedWeights(recipeId).then(ask))
    },
    // `specs` is taken out so that it isn't sent with the rest.
    async testRecipe({ type, data: { specs: _specs, ...tested }, isCovered }) {
      // The servers take up to a minute; the end is told wherever the user is.
      const hide = isCovered ? undefined : coverLongWork(translate('测试提交中...'))
      // Kept as a function so that the request starts only after `settled` has resolved.
      const send = () =>
        type === 'normal' ? 批量编译菜谱({ merchantRecipeIds: [tested.merchantRecipeId ?? ''] }) : xmSubmitAndTest(tested)
      const recipeId = tested.recipeId ?? ''
      const answer = await duringTest(recipeId, settled(recipeId).then(send)).catch((failure: unknown) => showFailure(failure))
      hide?.()
      // Callers can tell three outcomes apart: true for a pass, false for a refusal by the server,
      // and undefined when no answer came, which has been told already.
      if (!answer) return undefined
      if (answer.code === 0) {
        refreshRow(recipeId)
        EventBus.publish(EVENT_RECIPE_PASSED, recipeId)
        tipShort(translate('测试成功'))
        return true
      }
      // The phone number is offered only when `data` is exactly 0; null or a missing value doesn't
      // count.
      showTestFailure(answer.msg || translate('请求失败'), answer.data === 0 ? getState().app?.service_phone : undefined)
      return false
    },
    getNormalSeasoning: (combinationCode) => loadLibrary('normalSeasoning', 1, combinationCode),
    getNormalIngredients: (combinationCode) => loadLibrary('normalIngredients', 0, combinationCode),
    getCustomIngredients: () => loadCustom('customIngredients', 0),
    getCustomSupportSeasons: () => loadCustom('customSupportSeasons', 1),
    getDefaultUnits: () => take(getIngredientUnitList(), (units) => updateState({ defaultUnits: units ?? [] })),
    // Sends all four lists empty, which clears the program on the server. The store keeps its
    // steps, and a refusal is left to the caller.
    clearStep: ({ recipeId }) =>
      batchUpdateSteps({ recipeId, steps: { completeSteps: [], deviceSteps: [], ingredientSteps: [], promptSteps: [] } }),
  },
})
