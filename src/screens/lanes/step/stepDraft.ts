import { isEqual } from '@/core/isEqual'
import {
  type DeviceStepData,
  type LaneStep,
  type StepData,
  type StepFeedBox,
  type StepIngredient,
  type StepKind,
  TYPES,
} from '@/services/recipes/laneSteps'

import { isSet, LOOPS } from '../pot/deviceDefine'
import { getDeviceShowText } from '../pot/getDeviceShowText'
import { isFireOff } from '../pot/optionNames'
import { changePot, followPot, freshPot } from '../pot/potRules'
import {
  changedPotData,
  foreignFields,
  getTemperatureEndCondition,
  getTemperatureWithScene,
  hasSettings,
  HEAT_FIELDS,
  type PotDevice,
  type PotValues,
  readPotValues,
  settingsAfter,
  storedPotData,
} from '../pot/potValues'
import { ENTER, isTemperature } from '../program/conditions'
import { getFeedBoxAutoDescription, getIngredientAutoDescription } from '../shared/autoDescriptions'

export type KeyChoice = 'startEnter' | 'endEnter'

/** A step as the editor shows it. Its kind says which section is open. */
export type ShownStep = {
  type: StepKind
  index: number
  /** What was stored or typed; see `descriptionOf` for what shows. */
  text: string
  customized: boolean
  images: string[]
  rows: StepIngredient[]
  enableRaiseStirArm?: number
  boxes: StepFeedBox[]
  pot: PotValues
  keyChoice?: KeyChoice
  /** Whether the key choice shows as a condition. Beside a wait for a temperature it doesn't, and "条件" is offered again. */
  hasKeyCondition: boolean
  stopHeating: boolean
}

/** What the user has changed. Whatever isn't in it goes back as it was stored. */
export type StepDraft = Partial<ShownStep>

type Given = {
  item: Omit<LaneStep, 'type'>
  type: StepKind
  isNew: boolean
  device: PotDevice
  /** The device is known to have no confirm key. */
  lacksKey?: boolean
  autoSupportList: string[]
  /** The settings in force at a second, from which a pot section starts that has none of its own. */
  settingsAt: (second: number) => DeviceStepData
}
type OpenedStep = Given & {
  shown: ShownStep
  /** A new step, or a mark: all that shows is stored, also what nobody changed. */
  isFresh: boolean
  /** A stored pot step keeps its settings wherever it goes. */
  hasOwnPot: boolean
}

const emptyRows = (): StepIngredient[] => [{}, {}, {}]
const named = (rows?: StepIngredient[] | null) => (rows ?? []).filter(({ ingredientName }) => ingredientName)

/** A stored row that doesn't say who adds it is the device's, if the device can dispense it. */
const presetInitIngredientsData = (rows: StepIngredient[], autoSupportList: string[]) =>
  rows.map((row) => (row.auto == null && autoSupportList.includes(row.ingredientCode ?? '') ? { ...row, auto: true } : row))

/** Without a key to press, its conditions would hold the program for good. */
const withoutKey = (item: Given['item']): Given['item'] => ({
  ...item,
  startCondition: undefined,
  endCondition: item.endCondition === ENTER ? undefined : item.endCondition,
  stopHeating: undefined,
})

export function openStep(given: Given): OpenedStep {
  const { type: givenType, isNew, device, lacksKey, autoSupportList, settingsAt } = given
  const item = lacksKey ? withoutKey(given.item) : given.item
  const data = item.data ?? {}
  const type = givenType === TYPES.PROMPT && [data.power, data.temperature].some(isSet) ? TYPES.DEVICE : givenType
  const isMark = !isNew && type === TYPES.DEVICE && !hasSettings(data)
  const isFresh = isNew || isMark
  const pot = isFresh ? freshPot(device, settingsAt(item.index)) : readPotValues(device, data)
  const end = item.endCondition || undefined
  const waitsForHeat = isTemperature(end) || (Boolean(end) && end === getTemperatureEndCondition(device.defines, pot))
  const keyChoice = end === ENTER ? 'endEnter' : item.startCondition === ENTER ? 'startEnter' : undefined
  const shown: ShownStep = {
    type,
    index: item.index,
    text: (!isNew && data.description) || '',
    customized: !isNew && Boolean(data.customizeDescription),
    images: (!isNew && data.images) || [],
    rows: data.ingredients?.length ? presetInitIngredientsData(data.ingredients, autoSupportList) : emptyRows(),
    enableRaiseStirArm: data.enableRaiseStirArm ?? undefined,
    boxes: data.feedBoxs ?? [],
    pot: { ...pot, checkTemperature: type === TYPES.DEVICE && waitsForHeat },
    keyChoice,
    hasKeyCondition: Boolean(keyChoice),
    stopHeating: Boolean(item.stopHeating),
  }
  return { ...given, item, shown, isFresh, hasOwnPot: type === TYPES.DEVICE && !isFresh }
}

/** What a pot section starts from; what a stored pot step doesn't set itself is as it is in force. */
const potAt = ({ item, device, hasOwnPot, settingsAt }: OpenedStep, second: number) =>
  freshPot(device, settingsAfter(device, [settingsAt(second), (hasOwnPot && item.data) || {}]))

export const withStart = (index: number, { index: left, pot }: ShownStep, opened: OpenedStep): StepDraft => ({
  index,
  ...(!opened.hasOwnPot && { pot: followPot(opened.device, pot, potAt(opened, left), potAt(opened, index)) }),
})

/** Opens the section of a kind, or, for a prompt, removes the one that is open. */
export const withKind = (type: StepKind, { index }: ShownStep, opened: OpenedStep): StepDraft => ({
  type,
  text: '',
  customized: false,
  rows: emptyRows(),
  boxes: [],
  pot: potAt(opened, index),
})

export const withoutKeyCondition: StepDraft = { keyChoice: undefined, hasKeyCondition: false, stopHeating: false }

export const withKeyChoice = ({ pot }: ShownStep, keyChoice: KeyChoice): StepDraft => ({
  keyChoice,
  hasKeyCondition: true,
  ...(keyChoice === 'endEnter' && { pot: { ...pot, checkTemperature: false } }),
})

const waitsForTemperature = ({ checkTemperature, controlType }: PotValues) => checkTemperature && controlType === 'temperature'

/** A pot that doesn't heat reaches no temperature. */
export const waitsInVain = (pot: PotValues, { defines }: PotDevice): boolean =>
  waitsForTemperature(pot) && isFireOff(getTemperatureWithScene(defines, pot))

export function withPot(step: ShownStep, pot: PotValues, device: PotDevice): StepDraft {
  if (waitsInVain(pot, device)) return { pot, ...withoutKeyCondition }
  const keyChoice = pot.checkTemperature && step.keyChoice === 'endEnter' ? undefined : step.keyChoice
  return { pot, keyChoice, hasKeyCondition: Boolean(keyChoice) && !waitsForTemperature(pot) }
}

/** What the open section holds, as it is stored. */
export function contentOf({ type, rows, enableRaiseStirArm, boxes, pot }: ShownStep): StepData {
  if (type === TYPES.ING) return { enableRaiseStirArm, ingredients: named(rows) }
  if (type === TYPES.FEEDBOX) return { feedBoxs: boxes.map((box) => ({ ...box, ingredients: named(box.ingredients) })) }
  return type === TYPES.DEVICE ? storedPotData(pot) : {}
}

/** The draft without what comes to the same as before, such as a row that is still empty. */
function changesOf(draft: StepDraft, { shown }: OpenedStep): StepDraft {
  const essence = (step: ShownStep): Record<string, unknown> => {
    const content = contentOf(step)
    const { ingredients: rows, feedBoxs: boxes, enableRaiseStirArm } = content
    return { ...step, rows, boxes, enableRaiseStirArm, pot: step.type === TYPES.DEVICE && content, hasKeyCondition: undefined }
  }
  const [before, after] = [essence(shown), essence({ ...shown, ...draft })]
  return Object.fromEntries(Object.entries(draft).filter(([field]) => !isEqual(before[field], after[field])))
}

const changesWait = ({ pot }: StepDraft, { shown }: OpenedStep) => Boolean(pot && pot.checkTemperature !== shown.pot.checkTemperature)

export const hasChanged = (draft: StepDraft, opened: OpenedStep): boolean =>
  Object.keys(changesOf(draft, opened)).length > 0 || changesWait(draft, opened)

/** What a stored step holds that the device has no control for. The next save removes it. */
const lostFields = ({ item, device }: OpenedStep) => foreignFields(device).filter((field) => isSet(item.data?.[field]))

/** A text that nobody typed is written anew when what it tells of has changed; else the stored one stays. */
export function descriptionOf(draft: StepDraft, opened: OpenedStep, isImperial: boolean): string {
  const { type, text, customized, rows, boxes, pot } = { ...opened.shown, ...draft }
  const changes = changesOf(draft, opened)
  const isOutdated =
    (opened.isFresh && !text) ||
    (lostFields(opened).length > 0 && Object.keys(draft).length > 0) ||
    ['type', 'text', 'customized', 'rows', 'boxes', 'pot'].some((field) => field in changes)
  if (customized || type === TYPES.PROMPT || !isOutdated) return text
  if (type === TYPES.ING) return getIngredientAutoDescription(named(rows), isImperial)
  if (type === TYPES.FEEDBOX) return getFeedBoxAutoDescription(boxes)
  return getDeviceShowText(opened.device, pot, { isImperial, powerCNUnit: true })
}

/** Whether a stored end may be that of a heat which the device has no control for; such an end could hold the program for good. */
function mayWaitForForeignHeat(opened: OpenedStep): boolean {
  const [foreign, lost] = [foreignFields(opened.device), lostFields(opened)]
  return HEAT_FIELDS.temperature.every((field) => foreign.includes(field)) || HEAT_FIELDS.temperature.some((field) => lost.includes(field))
}

function endConditionOf(draft: StepDraft, opened: OpenedStep): string | null | undefined {
  const { item, shown, device } = opened
  const { type, keyChoice, pot } = { ...shown, ...draft }
  if (keyChoice === 'endEnter') return ENTER
  const stored = item.endCondition === ENTER ? undefined : item.endCondition
  const isForeign = mayWaitForForeignHeat(opened)
  if (type !== TYPES.DEVICE) return shown.type === TYPES.DEVICE || isForeign ? undefined : stored

  const endOf = (values: PotValues) => (waitsForTemperature(values) ? getTemperatureEndCondition(device.defines, values) : undefined)
  // Such a step may have been stored as waiting for a loop that no control shows.
  const hasHiddenLoop = device.defines.temperature && LOOPS.some((loop) => item.data?.[loop])
  const isUntouched = shown.type === type && !changesWait(draft, opened) && endOf(pot) === endOf(shown.pot) && !(draft.pot && hasHiddenLoop)
  return isUntouched && !isForeign ? stored : endOf(pot)
}

/** The fields of one object replaced by those of another, without those that have gone. */
const merged = <T extends object>(before: T, after: Partial<T>): T =>
  Object.fromEntries(Object.entries({ ...before, ...after }).filter(([, value]) => value !== undefined)) as T

function stepDataOf(draft: StepDraft, opened: OpenedStep, isImperial: boolean): StepData {
  const { item, isFresh, shown } = opened
  const step = { ...shown, ...draft }
  // The `index` keeps the draft from being empty, so that saving alone also rewrites a text about settings that the device lacks.
  const description = descriptionOf({ index: shown.index, ...draft }, opened, isImperial)
  const changes = changesOf(draft, opened)
  const content = contentOf(step)
  if (isFresh || changes.type) return { description, customizeDescription: step.customized, images: step.images, ...content }
  const stored = item.data ?? {}
  return merged(stored, {
    ...Object.fromEntries(lostFields(opened).map((field) => [field, undefined])),
    ...(description !== shown.text && { description }),
    ...('customized' in changes && { customizeDescription: step.customized }),
    ...('images' in changes && { images: step.images }),
    ...('rows' in changes && { ingredients: content.ingredients }),
    ...('enableRaiseStirArm' in changes && { enableRaiseStirArm: step.enableRaiseStirArm }),
    ...('boxes' in changes && { feedBoxs: content.feedBoxs }),
    ...('pot' in changes && changedPotData(stored, content)),
  })
}

/** The step that goes back to the lanes. */
export function finishStep(typing: StepDraft, opened: OpenedStep, isImperial: boolean): LaneStep {
  const { item, shown, device } = opened
  const draft = typing.pot ? { ...typing, pot: changePot(device, typing.pot, {}) } : typing
  const { type, index, keyChoice, stopHeating } = { ...shown, ...draft }
  const endCondition = endConditionOf(draft, opened)
  return merged<LaneStep>(
    { ...item, type },
    {
      index,
      pointTime: index,
      block: Boolean(endCondition),
      startCondition: keyChoice === shown.keyChoice ? item.startCondition : keyChoice === 'startEnter' ? ENTER : undefined,
      endCondition,
      stopHeating: stopHeating === shown.stopHeating ? item.stopHeating : stopHeating,
      data: stepDataOf(draft, opened, isImperial),
    },
  )
}
