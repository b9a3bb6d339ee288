import { isEqual } from '@/core/isEqual'
import { type LaneStep, type StepData, type StepFeedBox, type StepIngredient, type StepKind, TYPES } from '@/services/recipes/laneSteps'

import { isSet } from '../pot/deviceDefine'
import { getDeviceShowText } from '../pot/getDeviceShowText'
import { isFireOff } from '../pot/optionNames'
import { changePot } from '../pot/potRules'
import {
  controlTypeOf,
  getDefaultDeviceData,
  getTemperatureEndCondition,
  getTemperatureWithScene,
  type PotDevice,
  type PotValues,
  storedPotData,
} from '../pot/potValues'
import { ENTER, isTemperature } from '../program/conditions'
import { getFeedBoxAutoDescription, getIngredientAutoDescription } from '../shared/autoDescriptions'

export type KeyChoice = 'startEnter' | 'endEnter'

/** A step while it is edited. Its kind says which section is open. */
export type StepDraft = {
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
  /** The user has made a choice in the pot controls, if only of what they already showed. */
  isPotTouched: boolean
  keyChoice?: KeyChoice
  /** Off while the key choice stands behind a temperature end: "条件" is then offered again. */
  hasKeyCondition: boolean
  stopHeating: boolean
  /** A stored end condition that no control of this kind of step can set. */
  otherEnd?: string
}

export type OpenedStep = { item: Omit<LaneStep, 'type'>; type: StepKind; isNew: boolean; device: PotDevice; autoSupportList: string[] }

const emptyRows = (): StepIngredient[] => [{}, {}, {}]
const named = (rows?: StepIngredient[] | null) => (rows ?? []).filter(({ ingredientName }) => ingredientName)

/** A stored row that doesn't say who adds it is the device's, if the device can dispense it. */
const presetInitIngredientsData = (rows: StepIngredient[], autoSupportList: string[]) =>
  rows.map((row) => (row.auto == null && autoSupportList.includes(row.ingredientCode ?? '') ? { ...row, auto: true } : row))

/** The step as it is stored, with the device's first options where it sets nothing. */
function storedDraft({ item, type: given, isNew, device, autoSupportList }: OpenedStep): StepDraft {
  const data = item.data ?? {}
  const type = given === TYPES.PROMPT && [data.power, data.temperature].some(isSet) ? TYPES.DEVICE : given
  const pot = getDefaultDeviceData(device, data)
  const end = item.endCondition || undefined
  const waitsForHeat = isTemperature(end) || (Boolean(end) && end === getTemperatureEndCondition(device.defines, pot))
  const keyChoice = end === ENTER ? 'endEnter' : item.startCondition === ENTER ? 'startEnter' : undefined
  return {
    type,
    index: item.index,
    text: (!isNew && data.description) || '',
    customized: !isNew && Boolean(data.customizeDescription),
    images: (!isNew && data.images) || [],
    rows: data.ingredients?.length ? presetInitIngredientsData(data.ingredients, autoSupportList) : emptyRows(),
    enableRaiseStirArm: data.enableRaiseStirArm ?? undefined,
    boxes: data.feedBoxs ?? [],
    pot: { ...pot, checkTemperature: type === TYPES.DEVICE && waitsForHeat },
    isPotTouched: false,
    keyChoice,
    hasKeyCondition: Boolean(keyChoice),
    stopHeating: Boolean(item.stopHeating),
    otherEnd: type !== TYPES.DEVICE && end !== ENTER ? end : undefined,
  }
}

export function openDraft(opened: OpenedStep): StepDraft {
  const draft = storedDraft(opened)
  return { ...draft, pot: changePot(opened.device, draft.pot, {}) }
}

/** Opens the section of a kind, or, for a prompt, removes the one that is open. */
export function withKind(draft: StepDraft, type: StepKind, opened: OpenedStep): StepDraft {
  const pot = { ...openDraft(opened).pot, checkTemperature: false }
  const otherEnd = type === TYPES.DEVICE ? undefined : draft.otherEnd
  return { ...draft, type, text: '', customized: false, rows: emptyRows(), boxes: [], pot, otherEnd }
}

export const withoutKeyCondition = (draft: StepDraft): StepDraft => ({
  ...draft,
  keyChoice: undefined,
  hasKeyCondition: false,
  stopHeating: false,
})

export const withKeyChoice = (draft: StepDraft, keyChoice: KeyChoice): StepDraft => ({
  ...draft,
  keyChoice,
  hasKeyCondition: true,
  ...(keyChoice === 'endEnter' && { pot: { ...draft.pot, checkTemperature: false }, otherEnd: undefined }),
})

const waitsForTemperature = ({ checkTemperature, controlType }: PotValues) => checkTemperature && controlType === 'temperature'

/** A pot that doesn't heat reaches no temperature. */
export const waitsInVain = (pot: PotValues, { defines }: PotDevice): boolean =>
  waitsForTemperature(pot) && isFireOff(getTemperatureWithScene(defines, pot))

export function withPot(draft: StepDraft, pot: PotValues, device: PotDevice): StepDraft {
  const keyChoice = pot.checkTemperature && draft.keyChoice === 'endEnter' ? undefined : draft.keyChoice
  const next = { ...draft, pot, isPotTouched: true, keyChoice, hasKeyCondition: Boolean(keyChoice) && !waitsForTemperature(pot) }
  return waitsInVain(pot, device) ? withoutKeyCondition(next) : next
}

/** What the open section holds, as it is stored. */
export function contentOf({ type, rows, enableRaiseStirArm, boxes, pot }: StepDraft): StepData {
  if (type === TYPES.ING) return { enableRaiseStirArm, ingredients: named(rows) }
  if (type === TYPES.FEEDBOX) return { feedBoxs: boxes.map((box) => ({ ...box, ingredients: named(box.ingredients) })) }
  return type === TYPES.DEVICE ? storedPotData(pot) : {}
}

function conditionsOf({ type, pot, keyChoice, stopHeating, otherEnd }: StepDraft, { defines }: PotDevice) {
  const heatEnd = type === TYPES.DEVICE && waitsForTemperature(pot) ? getTemperatureEndCondition(defines, pot) : otherEnd
  const endCondition = heatEnd ?? (keyChoice === 'endEnter' ? ENTER : undefined)
  return {
    block: Boolean(endCondition),
    ...(keyChoice === 'startEnter' && { startCondition: ENTER }),
    ...(endCondition && { endCondition }),
    stopHeating,
  }
}

/** The first options that the controls fill in are no change by themselves; what they correct is one. */
export function hasChanged(draft: StepDraft, opened: OpenedStep): boolean {
  const stored = storedDraft(opened)
  const { data } = opened.item
  const unfilled = { ...data, controlType: controlTypeOf(data), checkTemperature: stored.pot.checkTemperature }
  const essence = (of: StepDraft) => [of.type, of.index, of.customized, of.text, of.images, contentOf(of), conditionsOf(of, opened.device)]
  return !isEqual(essence(draft), essence(draft.isPotTouched ? { ...stored, pot: unfilled } : stored))
}

/** The user's own text, the stored one while nothing has changed, or else the one that says what the step does. */
export function descriptionOf(draft: StepDraft, opened: OpenedStep, isImperial: boolean): string {
  if (draft.customized || draft.type === TYPES.PROMPT || (!opened.isNew && !hasChanged(draft, opened))) return draft.text
  if (draft.type === TYPES.ING) return getIngredientAutoDescription(named(draft.rows), isImperial)
  if (draft.type === TYPES.FEEDBOX) return getFeedBoxAutoDescription(draft.boxes)
  return getDeviceShowText(opened.device, draft.pot, { isImperial, powerCNUnit: true })
}

/** The step that goes back to the lanes. Nothing of the old one is in it that the editor has taken off. */
export function finishStep(typing: StepDraft, opened: OpenedStep, isImperial: boolean): LaneStep {
  const draft = { ...typing, pot: changePot(opened.device, typing.pot, {}) }
  const { type, index, customized, images } = draft
  return {
    type,
    id: opened.item.id ?? undefined,
    index,
    pointTime: index,
    ...conditionsOf(draft, opened.device),
    data: { description: descriptionOf(draft, opened, isImperial), customizeDescription: customized, images, ...contentOf(draft) },
  }
}
