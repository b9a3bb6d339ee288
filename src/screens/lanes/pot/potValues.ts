import { isEqual } from '@/core/isEqual'
import type { DefineOption, DeviceStepData, PotField, PotValueField } from '@/services/recipes/laneSteps'

import { type Defines, getCookSceneRefName, isSet, LOOPS, loopsOf, SCENE_FIELDS } from './deviceDefine'
import { DirectionEnum, SpeedEnum } from './stirModes'

export type ControlType = 'power' | 'temperature'
export type BandField = 'speed' | 'stirSpeed' | 'position'

/** A pot step while it is edited. It holds a power and a temperature; `controlType` says which of them is stored. */
export type PotValues = DeviceStepData & {
  controlType: ControlType
  /** The step waits until its temperature is reached. */
  checkTemperature: boolean
  /** A field whose text is still being typed, and so unchecked, with its value before that and the band that was chosen. */
  typing?: { field: BandField; before?: string | null; band?: DefineOption }
  /** What the user has chosen; the rest of a new step follows the settings in force. */
  touched?: PotPart[]
}

/** The parts of the settings in force. A new step takes over each one that the user hasn't touched. */
export type PotPart = 'heat' | 'motion' | 'position'

/** What the rules of the pot controls must know. */
export type PotDevice = { defines: Defines; supportStirMode: boolean }

/** In the order in which a step's text names them. */
const POT_FIELDS: PotField[] = [
  'power',
  'temperature',
  'direction',
  'speed',
  'position',
  'relativeDirection',
  'stirSpeed',
  'stirState',
  'cookScene',
  ...SCENE_FIELDS,
  ...LOOPS,
]
/** What each way of heating stores. */
export const HEAT_FIELDS: Record<ControlType, PotField[]> = {
  power: ['power'],
  temperature: ['temperature', 'cookScene', ...SCENE_FIELDS, ...LOOPS],
}

export const MOTION_FIELDS: PotValueField[] = ['direction', 'speed', 'stirState', 'stirSpeed', 'relativeDirection']

/** The part to which a field belongs. `controlType`, which says how the pot heats, belongs to the heat. */
export function partOf(field: string): PotPart {
  if (field === 'position') return 'position'
  return (MOTION_FIELDS as string[]).includes(field) ? 'motion' : 'heat'
}

/** What a stir mode sets, even where no control shows it. */
const MODE_FIELDS: PotField[] = ['power', 'direction', 'speed', 'stirSpeed', 'relativeDirection']

/** What the machine has no control for. A recipe that was copied from another machine may hold it. Without a list nobody knows. */
export const foreignFields = ({ defines, supportStirMode }: PotDevice): PotField[] =>
  Object.keys(defines).length ? POT_FIELDS.filter((field) => !defines[field] && !(supportStirMode && MODE_FIELDS.includes(field))) : []

export const controlTypeOf = (data: DeviceStepData | null | undefined): ControlType =>
  [data?.temperature, data?.cookScene, ...LOOPS.map((loop) => data?.[loop])].some(isSet) ? 'temperature' : 'power'

/** The settings that go to the device: what is set, of the chosen way of heating only. */
export function storedPotData(values: DeviceStepData & { controlType: ControlType }): DeviceStepData {
  const unused = HEAT_FIELDS[values.controlType === 'power' ? 'temperature' : 'power']
  return Object.fromEntries(
    POT_FIELDS.filter((field) => isSet(values[field]) && !unused.includes(field)).map((field) => [field, values[field]]),
  )
}

/** A stored step's settings and nothing else, but for those that no control shows. */
export function readPotValues(device: PotDevice, data: DeviceStepData): PotValues {
  const hidden = [...foreignFields(device), ...(device.defines.temperature ? LOOPS : [])]
  const set = POT_FIELDS.filter((field) => isSet(data[field]) && !hidden.includes(field))
  const fields: DeviceStepData = Object.fromEntries(set.map((field) => [field, data[field]]))
  return { ...fields, controlType: controlTypeOf(fields), checkTemperature: false }
}

/** Whether a pot step sets anything; a mark that was dropped while recording doesn't until it is edited. */
export const hasSettings = (data: DeviceStepData): boolean => POT_FIELDS.some((field) => isSet(data[field]))

/** Whether a step from another machine names a scene, and not the temperature that this machine wants with it. */
function lacksSceneHeat({ defines }: PotDevice, data: DeviceStepData): boolean {
  const field = defines.temperature ? 'temperature' : getCookSceneRefName(defines.cookScene?.data, data.cookScene)
  return Boolean(isSet(data.cookScene) && field && defines[field] && !isSet(data[field]))
}

/** The settings that pot steps leave in force, earliest first. What a step doesn't set, or the machine doesn't know, stays as it was. */
export function settingsAfter(device: PotDevice, steps: DeviceStepData[]): DeviceStepData {
  const settings = steps.map((step) => {
    const data = storedPotData(readPotValues(device, step))
    return Object.entries(data).filter(([field]) => partOf(field) !== 'heat' || !lacksSceneHeat(device, data))
  })
  const lastOf = (part: PotPart) => settings.map((set) => set.filter(([field]) => partOf(field) === part)).findLast((set) => set.length)
  return Object.fromEntries([lastOf('heat'), lastOf('motion'), lastOf('position')].flatMap((set) => set ?? []))
}

/** The fields that differ from the stored ones; those that are no longer set are undefined. */
export function changedPotData(stored: DeviceStepData, data: DeviceStepData): DeviceStepData {
  const fields = POT_FIELDS.filter((field) => !isEqual(data[field], isSet(stored[field]) ? stored[field] : undefined))
  return Object.fromEntries(fields.map((field) => [field, data[field]]))
}

/** A step's settings, completed by the device's first options. */
export function getDefaultDeviceData({ defines, supportStirMode }: PotDevice, stored?: DeviceStepData | null): PotValues {
  const data = readPotValues({ defines, supportStirMode }, stored ?? {})
  const swings = data.direction === DirectionEnum.Swing
  const withoutDefault: { [Field in PotValueField]?: boolean } = {
    direction: data.speed === SpeedEnum.Static,
    speed: swings,
    stirSpeed: swings || Boolean(defines.stirState),
    relativeDirection: swings || Boolean(defines.stirState) || supportStirMode,
  }
  const loops = loopsOf(defines)
  const loop = loops.find((name) => data[name]) ?? loops[0]

  function defaultOf(field: PotField) {
    const first = defines[field]?.data?.[0]
    if (LOOPS.some((name) => name === field)) return field === loop ? first : undefined
    return withoutDefault[field as PotValueField] ? undefined : first?.value
  }
  const fields: DeviceStepData = Object.fromEntries(POT_FIELDS.map((field) => [field, isSet(data[field]) ? data[field] : defaultOf(field)]))
  return { ...data, ...fields }
}

/** The temperature that a step aims at; "0" stands for no heat, and for a level, which has no degrees. */
export function getTemperatureWithScene(defines: Defines, data: DeviceStepData): string | undefined {
  if (isSet(data.temperature)) return data.temperature
  const field = getCookSceneRefName(defines.cookScene?.data, data.cookScene)
  return field === 'temperatureLevel' ? '0' : (field && data[field]) || undefined
}

function getFunTypeEnd({ rgTempLoop, szTempLoop }: DeviceStepData): string | undefined {
  const { targetTemperature } = rgTempLoop?.valueExtend ?? {}
  const { endSensor, endTemperature } = szTempLoop?.valueExtend ?? {}
  if (isSet(targetTemperature)) return `T2=${targetTemperature}`
  return isSet(endSensor) && isSet(endTemperature) ? `${endSensor}=${endTemperature}` : undefined
}

/** The condition under which the step's temperature counts as reached; none when it aims at none. */
export function getTemperatureEndCondition(defines: Defines, values: PotValues): string | undefined {
  const data = storedPotData(values)
  if (data.rgTempLoop || data.szTempLoop) return getFunTypeEnd(data)
  const temperature = getTemperatureWithScene(defines, data)
  return temperature && `temperature=${temperature}`
}
