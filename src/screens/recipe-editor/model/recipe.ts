import { showFailure } from '@/components/popups/showFailure'
import { goBack } from '@/core/navigation'
import { tip, tipShort, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import { isSameId, type ServerId } from '@/services/recipes/calls'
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
import { getInconsistent, getPreparations, getSpecDetail, getSpecList, type RecipeSpec, updatePreparations } from '@/services/recipes/specs'
import { defineModel } from '@/store/modelStore'

import { afterPartingSaves } from './partingSaves'
import { emptyRecipeState, type HeldRecipe, type RecipeState } from './recipeState'

const held = () => getState().recipe ?? emptyRecipeState
const heldCombination = () => held().recipeData.deviceProduct?.combinationCode
const merchantId = () => getState().user?.chefInfo.merchantId ?? undefined
const updateState = (payload: Partial<RecipeState>) => dispatch({ type: 'recipe/updateState', payload })
const refreshRow = (recipeId: ServerId) => void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
const tellRefusal = ({ msg }: ApiEnvelope) => toast({ type: 'failed', title: msg || translate('请求失败'), duration: 1 })

const withData = (state: RecipeState, fields: HeldRecipe): RecipeState => ({ ...state, recipeData: { ...state.recipeData, ...fields } })

function withListed(state: RecipeState, fields: Partial<RecipeSpec>): RecipeState {
  const { recipeSpecs } = state.recipeData
  if (!recipeSpecs) return state
  return withData(state, { recipeSpecs: recipeSpecs.map((spec) => (isSameId(spec.specId, fields.specId) ? { ...spec, ...fields } : spec)) })
}

let loads = 0
let specLoads = 0

/** Takes the recipe that a request brings, unless another load or a reset has come since. */
async function open(request: () => Promise<ApiEnvelope<RecipeData | null>>, specId?: ServerId): Promise<RecipeData | undefined> {
  const load = ++loads
  updateState({ newestLoad: load })
  const { code, data } = await afterPartingSaves(request)
  if (held().newestLoad !== load) return
  if (code !== 0 || !data) return void toast({ type: 'failed', title: translate('获取菜谱详情失败'), duration: 2 })
  const specs = data.recipeSpecs ?? []
  updateState({ recipeData: data, currentSpec: specs.find((spec) => isSameId(spec.specId, specId)) ?? specs[0] ?? {} })
  return data
}

function learnDevice(detail: RecipeData, needUpdateTip?: boolean) {
  const combinationCode = detail.deviceProduct?.combinationCode
  if (!combinationCode) return
  void dispatch({ type: 'recipe/getDeviceSeasoning', payload: { combinationCode } })
  void dispatch({ type: 'recipe/getAutoSupportList', payload: { combinationCode, needUpdateTip } })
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
  const [recipeId, combination] = [held().recipeData.recipeId, heldCombination()]
  const answer = await request
  if (held().recipeData.recipeId !== recipeId || heldCombination() !== combination) return
  if (answer.code === 0) onData(answer.data)
  else tellRefusal(answer)
}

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
  endsWithSignIn: true,
  state: emptyRecipeState,
  reducers: {
    resetData: () => emptyRecipeState,
    updateCurrentSpec(state, spec) {
      const { specId, specValueSource } = state.currentSpec
      const keepsSource = isSameId(spec.specId, specId) && spec.specValueSource == null && specValueSource != null
      const currentSpec = keepsSource ? { ...spec, specValueSource } : spec
      return withListed({ ...state, currentSpec }, currentSpec)
    },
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
    updateImages: (state, key) => withData(state, { recipeCoverPhotoid: key, recipeImages: [key] }),
    updateTag: (state, { cuisineSelected, tagSelected }) => withData(state, { cuisine: cuisineSelected, recipeTags: tagSelected }),
    updateGroup: (state, recipeGroups) => withData(state, { recipeGroups }),
    updateStatus: (state, recipeState) => withData(state, { recipeState }),
    updateSteps: (state, recipeSteps) => withData(state, { recipeSteps }),
    updateFoods: (state, recipeIngredients) => withData(state, { recipeIngredients }),
  },
  effects: {
    async getDetail({ recipeId, from, needUpdateTip }) {
      const detail = await open(() => (from === 'Store' ? getStoreRecipeDetail({ recipeId }) : getRecipeDetail({ recipeId })))
      if (detail && from !== 'RecipeTest' && from !== 'Refresh') learnDevice(detail, needUpdateTip)
      return Boolean(detail)
    },
    async getNatureDetail({ recipeId, specId }) {
      const detail = await open(() => getRecipeDetail({ recipeId }), specId)
      if (detail) learnDevice(detail)
      return Boolean(detail)
    },
    async initSpecDetail(specId) {
      const [load, recipeLoad] = [++specLoads, held().newestLoad]
      const answer = await getSpecDetail(specId).catch((failure) => {
        showFailure(failure, { tell: 'toast' })
        throw failure
      })
      if (load !== specLoads || recipeLoad !== held().newestLoad) return answer
      if (answer.code === 0 && answer.data) dispatch({ type: 'recipe/updateCurrentSpec', payload: answer.data })
      else tellRefusal(answer)
      return answer
    },
    initSpecList: () =>
      take(getSpecList(held().recipeData.recipeId ?? ''), (specs) => dispatch({ type: 'recipe/updateSpecs', payload: specs ?? [] })),
    getDeviceSeasoning: (asked) =>
      take(querySystemSupportSeasons({ combinationCode: asked?.combinationCode ?? heldCombination() }), (groups) =>
        updateState({ deviceSeasoning: groups ?? [] }),
      ),
    getAutoSupportList: (asked) =>
      take(queryAutoSupportList({ combinationCode: asked?.combinationCode ?? heldCombination(), merchantId: merchantId() }), (codes) => {
        const autoSupportList = codes ?? []
        updateState({ autoSupportList })
        const { recipeId, recipeLaneSteps: steps } = held().recipeData
        // Without steps the save would empty the program.
        if (asked?.needUpdateTip && recipeId && steps)
          void dispatch({ type: 'recipe/updateTip', payload: { recipeId, steps, autoSupportList } })
      }),
    async updateTip({ recipeId, steps, autoSupportList }) {
      const { updateTip } = await import('./updateTip')
      const ingredientSteps = updateTip(steps?.ingredientSteps ?? [], autoSupportList)
      const { code } = await batchUpdateSteps({ recipeId, steps: { ...steps, ingredientSteps } })
      if (code !== 0) tip(translate('更新用料提示失败'))
    },
    async updateRecipeImages({ images, recipeId }) {
      const answer = await updateImages({ images, recipeId })
      if (answer.code !== 0) return void tellRefusal(answer)
      refreshRow(recipeId)
      if (!isSameId(held().recipeData.recipeId, recipeId)) return
      dispatch({ type: 'recipe/updateImages', payload: images[0] })
      dispatch({ type: 'recipe/updateStatus', payload: 0 })
    },
    getPreparationMaterial: (specId) => getPreparations({ recipeId: held().recipeData.recipeId ?? '', specId }),
    async updatePreparationMaterial({ preparations }) {
      const { recipeId = '' } = held().recipeData
      const { specId = '' } = held().currentSpec
      const hide = toast({ title: translate('处理中...') })
      try {
        dataOf(await updatePreparations({ specId, preparations }))
      } catch (failure) {
        showFailure(failure, translate('保存失败'))
        return false
      } finally {
        hide()
      }
      refreshRow(recipeId)
      dispatch({ type: 'recipe/updateStatus', payload: 0 })
      void dispatch({ type: 'recipe/initSpecDetail', payload: specId })
      goBack()
      return true
    },
    preTest: ({ recipeId }) => getInconsistent(recipeId),
    async testRecipe({ type, data: { specs: _specs, ...tested } }) {
      const hide = toast({ title: translate('测试提交中...') })
      const request = type === 'normal' ? 批量编译菜谱({ merchantRecipeIds: [tested.merchantRecipeId ?? ''] }) : xmSubmitAndTest(tested)
      const answer = await request.catch((failure) => showFailure(failure))
      hide()
      if (!answer) return undefined
      if (answer.code === 0) {
        refreshRow(tested.recipeId ?? '')
        tipShort(translate('测试成功'))
        return true
      }
      const { showTestFailure } = await import('./showTestFailure')
      showTestFailure(answer.msg || translate('请求失败'), answer.data === 0 ? getState().app?.service_phone : undefined)
      return false
    },
    getNormalSeasoning: (combinationCode) => loadLibrary('normalSeasoning', 1, combinationCode),
    getNormalIngredients: (combinationCode) => loadLibrary('normalIngredients', 0, combinationCode),
    getCustomIngredients: () => loadCustom('customIngredients', 0),
    getCustomSupportSeasons: () => loadCustom('customSupportSeasons', 1),
    getDefaultUnits: () => take(getIngredientUnitList(), (units) => updateState({ defaultUnits: units ?? [] })),
    clearStep: ({ recipeId }) =>
      batchUpdateSteps({ recipeId, steps: { completeSteps: [], deviceSteps: [], ingredientSteps: [], promptSteps: [] } }),
  },
})
