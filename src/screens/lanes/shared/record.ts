import { failureText, showFailure } from '@/components/popups/showFailure'
import { EndedError } from '@/core/Failure'
import { goBack } from '@/core/navigation'
import { tipShort, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { SpecOfRecipe } from '@/screens/recipe-editor/shared/editSpec'
import { oweWeight, weigh } from '@/screens/recipe-editor/shared/owedWeights'
import { changeRecipe, readRecipe } from '@/screens/recipe-editor/shared/recipeQueue'
import { hasLaneFoodUsageChanged } from '@/screens/recipe-editor/shared/smartSpecValue'
import { dataOf } from '@/services/http/dataOf'
import { Refusal } from '@/services/http/failures'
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
import { isSameId, type ServerId } from '@/services/recipes/ServerId'
import { getSpecDetail } from '@/services/recipes/specs'
import { defineModel } from '@/store/modelStore'

import { getDeviceDefine } from '../pot/deviceDefine'
import { withOwnOff } from '../pot/ownOff'
import { spaceProgram } from '../program/spaceProgram'
import { bySecond, holdsSameSteps, programOf, readLaneSteps } from './laneProgram'
import { textToEditorHtml } from './textToEditorHtml'

/** The program that is being edited, which is the steps on a recipe's lanes, with all that its editors must know. */
type RecordState = RecipeLaneSteps & {
  /** Whose program it is. The recipe's current spec may have become another since it was loaded. */
  specId?: ServerId
  /** The number of the load that brought it. */
  load?: number
  /** The program as last loaded or saved. */
  steps: RecipeLaneSteps
  /** Steps from another machine were changed to fit this one as they were loaded. The server gets them so with the next save. */
  isFitted?: boolean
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
    /** What is absent stays; the steps are spaced by the rules of the lanes. */
    'record/save': (fields: Partial<RecordState>) => void
    'record/clear': () => void
    'record/clearSteps': () => void
    /** The three loads tell their failure themselves, and then fail. */
    'record/init': (spec: SpecOfRecipe) => Promise<void>
    'record/initText': (spec: SpecOfRecipe) => Promise<void>
    /** Nothing dispatches it yet. */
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

/** A save whose answer was lost may have been carried out all the same. */
async function store({ recipeId, specId, steps }: Submission) {
  // Until the server has told what it makes of them, the recipe's editor shows the steps as they were sent.
  const show = () =>
    dispatch({ type: 'recipe/updateSpecFields', payload: { specId, recipeLaneSteps: steps, recipeTime: steps.completeSteps[0]?.index } })
  try {
    await changeRecipe(recipeId, () => batchUpdateSteps({ recipeId, specId, steps }), show)
  } catch (failure) {
    if (failure instanceof EndedError || failure instanceof Refusal) throw failure
    const stored = await readRecipe(recipeId, () => getRecordSteps({ specId })).then(dataOf, () => undefined)
    if (!stored || !holdsSameSteps(readLaneSteps(stored), steps)) throw failure
  }
}

/** Lets the recipe's row and its editor show what the server has made of the program. */
async function showInRecipe({ recipeId, specId, steps }: Submission) {
  dispatch({ type: 'recipe/updateSteps', payload: steps })
  void dispatch({ type: 'home/updateRecipeList', payload: { recipeItem: { recipeId } } })
  const spec = dataOf(await readRecipe(recipeId, () => getSpecDetail(specId)))
  // Only the program is taken over, and only if no newer one has come: the rest may have been edited since.
  if (!spec || currentSpecIf(specId)?.recipeLaneSteps !== steps) return
  const { recipeLaneSteps, stepPreviews } = spec
  dispatch({ type: 'recipe/updateSpecFields', payload: { specId, recipeLaneSteps, stepPreviews, recipeTime: spec.recipeTime } })
}

const tellResult = (type: 'success' | 'failed', title: Translated) => void toast({ type, title, duration: 1.5 })

async function submit(submission: Submission): Promise<boolean> {
  const { steps, noBack, noTips } = submission
  const tell = noTips ? () => {} : tellResult
  const before = getState().record ?? first
  const close = noTips ? undefined : toast({ type: 'loading', title: translate('正在保存') })
  let isWeighed = true
  try {
    if (hasLaneFoodUsageChanged(before.steps, steps)) oweWeight(submission, before.steps)
    await store(submission)
    if (getState().record?.load === before.load) dispatch({ type: 'record/updateState', payload: { steps, isFitted: false } })
    await weigh(submission).catch((failure) => {
      if (failure instanceof EndedError) throw failure
      showFailure(failure, { tell: 'quiet' })
      isWeighed = false
    })
  } catch (failure) {
    if (failure instanceof Refusal) tell('failed', failureText(failure, translate('保存失败')))
    else if (!(failure instanceof EndedError)) tellResult('failed', translate('保存失败'))
    return false
  } finally {
    close?.()
  }

  if (isWeighed) tell('success', translate('保存成功'))
  else tellResult('failed', translate('步骤已保存，出品量保存失败'))
  // What was saved shows already, so nobody misses the server's version of it.
  showInRecipe(submission).catch((failure) => showFailure(failure, { tell: 'quiet' }))
  if (!noBack) goBack()
  return true
}

let newestLoad = 0

export const record = defineModel({
  namespace: 'record',
  endsWithSession: true,
  state: first,
  reducers: {
    saveAll: (state, lists) => ({
      ...state,
      ...programOf((kind) => bySecond(lists[kind] ?? [])),
      completeSteps: lists.completeSteps ?? state.completeSteps,
    }),
    save: (state, fields) => ({ ...state, ...fields, ...spaceProgram({ ...state, ...fields }) }),
    clear: () => first,
    clearSteps: (state) => ({ ...state, ...NO_STEPS }),
  },
  effects: {
    init: ({ specId, recipeId }) =>
      whileLoading(async () => {
        const load = ++newestLoad
        const stored = readLaneSteps(dataOf(await readRecipe(recipeId, () => getRecordSteps({ specId }))))
        const config = dataOf(await getRecordConfig({ recipeId }))
        const preset = dataOf(await readRecipe(recipeId, () => getPresetMateriel({ specId }))) ?? []
        if (load !== newestLoad) throw new EndedError()
        const device = { defines: getDeviceDefine(config?.device?.data), supportStirMode: Boolean(getState().recipe?.supportStirMode) }
        const deviceSteps = stored.deviceSteps.map((step) => withOwnOff(device, step))
        const steps = { ...stored, deviceSteps }
        const payload = {
          ...steps,
          specId,
          load,
          steps,
          isFitted: deviceSteps.some((step, at) => step !== stored.deviceSteps[at]),
          ingredientDefine: config?.ingredient ?? NOT_OFFERED,
          deviceDefine: linkScenes(config?.device ?? NOT_OFFERED),
          feedBoxDefine: config?.feedBox ?? NOT_OFFERED,
          promptDefine: config?.prompt ?? first.promptDefine,
          preset,
          flatPreset: preset.flatMap(({ ingredientList }) => ingredientList ?? []),
        }
        dispatch({ type: 'record/updateState', payload })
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
