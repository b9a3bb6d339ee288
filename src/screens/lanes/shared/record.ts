import { failureText } from '@/components/popups/showFailure'
import { goBack } from '@/core/navigation'
import { tipShort, toast } from '@/core/popup'
import { EndedError } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import {
  calculateLaneSmartSpecValue,
  getSpecValueSource,
  hasLaneFoodUsageChanged,
  isSameSpecValue,
} from '@/screens/recipe-editor/shared/smartSpecValue'
import { readUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { dataOf } from '@/services/http/dataOf'
import { isSameId, type ServerId } from '@/services/recipes/calls'
import type {
  DeviceDefine,
  DeviceStepData,
  FeedBoxDefine,
  IngredientDefine,
  PresetGroup,
  PromptDefine,
  RecipeLaneSteps,
  StepIngredient,
} from '@/services/recipes/laneSteps'
import { changeToText, getTextContent, type StepsToText } from '@/services/recipes/naturalText'
import { batchUpdateSteps, getPresetMateriel, getRecordConfig, getRecordSteps } from '@/services/recipes/programs'
import { getSpecDetail, updateSpec } from '@/services/recipes/specs'
import { defineModel } from '@/store/modelStore'

import { lastSecondOf } from '../program/availability'
import { separateSlots } from '../program/separateSlots'
import { atSecond, bySecond, laneStepsOf, programOf, readLaneSteps } from './laneProgram'
import { textToEditorHtml } from './textToEditorHtml'

/** The program that is being edited, with all that its editors must know. */
export type RecordState = RecipeLaneSteps & {
  /** Whose program it is. The recipe's current spec may have become another since it was loaded. */
  specId?: ServerId
  /** The number of the load that brought it. */
  load?: number
  /** The program as last loaded or saved. */
  steps: RecipeLaneSteps
  ingredientDefine: IngredientDefine
  deviceDefine: DeviceDefine
  feedBoxDefine: FeedBoxDefine
  promptDefine: PromptDefine
  preset: PresetGroup[]
  flatPreset: StepIngredient[]
  /** The steps as a text, for the rich-text editor, and that text as it was loaded. */
  text: string
  textOri: string
  /** The stir settings that were set aside when stirring was switched off. */
  cacheData: Pick<DeviceStepData, 'relativeDirection' | 'stirSpeed'>
}

type SpecOfRecipe = { specId: ServerId; recipeId: ServerId }
type Submission = SpecOfRecipe & { steps: RecipeLaneSteps; noBack?: boolean; noTips?: boolean }

declare module '@/core/state' {
  interface RootState {
    record: RecordState
  }
  interface Actions {
    'record/updateState': (fields: Partial<RecordState>) => void
    'record/resetState': () => void
    /** A lane that is absent becomes empty; an absent end stays. */
    'record/saveAll': (lists: Partial<RecipeLaneSteps>) => void
    /** What is absent stays. */
    'record/save': (fields: Partial<RecordState>) => void
    'record/clear': () => void
    'record/clearSteps': () => void
    /** The three loads tell their failure themselves, and then fail. */
    'record/init': (spec: SpecOfRecipe) => Promise<void>
    'record/initText': (spec: SpecOfRecipe) => Promise<void>
    'record/toText': (body: StepsToText) => Promise<void>
    'record/submit': (submission: Submission) => Promise<boolean>
  }
}

const NO_STEPS = programOf(() => [])
const NOT_OFFERED = { enable: false, data: [] }
const first: RecordState = {
  ...NO_STEPS,
  steps: NO_STEPS,
  ingredientDefine: NOT_OFFERED,
  deviceDefine: NOT_OFFERED,
  feedBoxDefine: NOT_OFFERED,
  promptDefine: { enable: false },
  preset: [],
  flatPreset: [],
  text: '',
  textOri: '',
  cacheData: {},
}

/** The lists sorted, no two steps in one slot, and the end after the last step. */
function inOrder(program: RecipeLaneSteps): RecipeLaneSteps {
  const steps = separateSlots(laneStepsOf(program))
  const lanes = programOf((kind) => steps.filter(({ type }) => type === kind))
  const earliestEnd = steps.length ? lastSecondOf(lanes) + 1 : 0
  return { ...lanes, completeSteps: program.completeSteps.map((end) => atSecond(end, Math.max(end.index, earliestEnd))) }
}

/** Without a temperature of its own, each cook scene gets the parameter that holds its value. */
function linkScenes(device: DeviceDefine): DeviceDefine {
  const named = (name?: string | null) => device.data?.find((define) => define.name === name)
  if (named('temperature')) return device
  const data = device.data?.map((define) =>
    define.name === 'cookScene' ? { ...define, data: define.data?.map((scene) => ({ ...scene, data: named(scene.refVarName) })) } : define,
  )
  return { ...device, data }
}

async function whileLoading(load: () => Promise<void>) {
  const close = toast({ type: 'loading', title: translate('正在加载') })
  try {
    await load()
  } catch (failure) {
    if (!(failure instanceof EndedError)) tipShort(failureText(failure, translate('获取步骤时发生错误！')))
    throw failure
  } finally {
    close()
  }
}

function currentSpecIf(specId: ServerId) {
  const spec = getState().recipe?.currentSpec
  return spec && isSameId(spec.specId, specId) ? { ...spec, specId } : undefined
}

/** An output weight that wasn't entered by hand follows the foods on the lanes. */
async function updateSmartWeight({ specId, steps }: Submission, recipeIngredients: StepIngredient[]) {
  const spec = currentSpecIf(specId) ?? dataOf(await getSpecDetail(specId))
  if (!spec || getSpecValueSource(spec.specValueSource) !== 2) return
  const specValue = calculateLaneSmartSpecValue({
    recipeIngredients,
    recipeLaneSteps: steps,
    specValueScope: getState().recipe?.recipeData?.specValueScope,
    unitSystem: await readUnitSystem(),
  })
  if (Number.isNaN(specValue) || isSameSpecValue(specValue, spec.specValue)) return
  const weighed = { ...spec, specValue, specValueSource: 2 }
  dataOf(await updateSpec({ ...weighed, specNameSource: spec.specNameSource ?? 1 }))
  if (currentSpecIf(specId)) dispatch({ type: 'recipe/updateCurrentSpec', payload: { ...weighed, recipeLaneSteps: steps } })
}

const tellResult = (type: 'success' | 'failed', title: string) => void toast({ type, title, duration: 1.5 })

async function submit(submission: Submission): Promise<boolean> {
  const { recipeId, specId, steps, noBack, noTips } = submission
  const tell = noTips ? () => {} : tellResult
  const before = getState().record ?? first
  const close = noTips ? undefined : toast({ type: 'loading', title: translate('正在保存') })
  try {
    const { code, msg } = await batchUpdateSteps({ recipeId, specId, steps })
    if (code !== 0) {
      tell('failed', msg || translate('保存失败'))
      return false
    }
    if (hasLaneFoodUsageChanged(before.steps, steps)) await updateSmartWeight(submission, before.flatPreset)
  } catch (failure) {
    if (!(failure instanceof EndedError)) tellResult('failed', translate('保存失败'))
    return false
  } finally {
    close?.()
  }

  dispatch({ type: 'record/save', payload: { steps } })
  dispatch({ type: 'recipe/updateSteps', payload: steps })
  void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
  tell('success', translate('保存成功'))
  try {
    const spec = dataOf(await getSpecDetail(specId))
    if (spec && currentSpecIf(specId)) dispatch({ type: 'recipe/updateCurrentSpec', payload: spec })
  } catch (failure) {
    if (failure instanceof EndedError) return true
    tell('failed', failureText(failure, translate('获取规格详情失败')))
  }
  if (!noBack) goBack()
  return true
}

let newestLoad = 0

export const record = defineModel({
  namespace: 'record',
  endsWithSignIn: true,
  state: first,
  reducers: {
    saveAll: (state, lists) => ({
      ...state,
      ...programOf((kind) => bySecond(lists[kind] ?? [])),
      completeSteps: lists.completeSteps ?? state.completeSteps,
    }),
    save: (state, fields) => ({ ...state, ...fields, ...inOrder({ ...state, ...fields }) }),
    clear: () => first,
    clearSteps: (state) => ({ ...state, ...NO_STEPS }),
  },
  effects: {
    init: ({ specId, recipeId }) =>
      whileLoading(async () => {
        const load = ++newestLoad
        const steps = readLaneSteps(dataOf(await getRecordSteps({ specId })))
        const config = dataOf(await getRecordConfig({ recipeId }))
        const preset = dataOf(await getPresetMateriel({ specId })) ?? []
        if (load !== newestLoad) throw new EndedError()
        const payload = {
          ...steps,
          specId,
          load,
          steps,
          ingredientDefine: config?.ingredient ?? NOT_OFFERED,
          deviceDefine: linkScenes(config?.device ?? NOT_OFFERED),
          feedBoxDefine: config?.feedBox ?? NOT_OFFERED,
          promptDefine: config?.prompt ?? first.promptDefine,
          preset,
          flatPreset: preset.flatMap(({ ingredientList }) => ingredientList ?? []),
        }
        dispatch({ type: 'record/save', payload })
      }),
    initText: ({ specId, recipeId }) =>
      whileLoading(async () => {
        const text = textToEditorHtml(dataOf(await getTextContent({ specId, recipeId }))?.content)
        dispatch({ type: 'record/updateState', payload: { text, textOri: text } })
      }),
    toText: (body) =>
      whileLoading(async () => {
        dispatch({ type: 'record/updateState', payload: { text: textToEditorHtml(dataOf(await changeToText(body))) } })
      }),
    submit,
  },
})
