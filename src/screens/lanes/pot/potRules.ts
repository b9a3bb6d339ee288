import type { DefineOption, DeviceStepData, LoopName } from '@/services/recipes/laneSteps'

import { type Defines, isInBand, isSet, LOOPS } from './deviceDefine'
import {
  type BandField,
  getDefaultDeviceData,
  getTemperatureEndCondition,
  HEAT_FIELDS,
  MOTION_FIELDS,
  partOf,
  type PotDevice,
  type PotPart,
  type PotValues,
} from './potValues'
import {
  CO_STIR,
  COUNTER_STIR,
  DirectionEnum,
  FULL_STOP,
  getStirMode,
  NO_STIR,
  NOT_STIRRING,
  SpeedEnum,
  STIRRING,
  SWING,
} from './stirModes'

// Each choice gives the fields that it changes; `changePot` takes them over and draws the consequences.

export type PotChange = Partial<PotValues>
type StirCache = Pick<DeviceStepData, 'relativeDirection' | 'stirSpeed'>

const { Clockwise, Anticlockwise, Swing } = DirectionEnum
const { Static, Slow } = SpeedEnum

/** "Slow" as the machine knows it: where speeds are bands, each has a value of its own. */
const slowOf = (defines: Defines, field: 'speed' | 'stirSpeed'): string =>
  defines[field]?.data?.find((option) => isInBand(option, Slow))?.value ?? Slow

export function handleChangeStirMode(defines: Defines, values: PotValues, mode: string): PotChange {
  const raised = (field: 'speed' | 'stirSpeed') => {
    const speed = values[field]
    return isSet(speed) && speed !== Static ? speed : slowOf(defines, field)
  }
  const stirring = { relativeDirection: Clockwise, speed: raised('speed'), stirSpeed: raised('stirSpeed') }
  const changes: Record<string, PotChange> = {
    [COUNTER_STIR.value]: { ...stirring, direction: Anticlockwise },
    [CO_STIR.value]: { ...stirring, direction: Clockwise },
    [NO_STIR.value]: { direction: Anticlockwise, speed: raised('speed'), stirSpeed: Static, relativeDirection: undefined },
    [SWING.value]: { direction: Swing, speed: undefined, stirSpeed: undefined, relativeDirection: undefined },
    [FULL_STOP.value]: {
      direction: undefined,
      speed: Static,
      stirSpeed: Static,
      relativeDirection: undefined,
      power: '0',
      controlType: 'power',
    },
  }
  return changes[mode] ?? {}
}

/** A speed chip of a device with stir modes. */
export const chooseModeSpeed = ({ direction, relativeDirection }: PotValues, change: PotChange): PotChange =>
  isSet(direction) || isSet(relativeDirection) ? change : { ...change, relativeDirection: Clockwise, direction: Anticlockwise }

export function handleChangeSpeed(defines: Defines, { direction }: PotValues, speed: string): PotChange {
  if ((defines.direction?.data?.length ?? 0) <= 2) return { speed }
  return { speed, direction: speed === Static ? undefined : direction || Clockwise }
}

export function chooseDirection(defines: Defines, values: PotValues, direction: string): PotChange {
  if (direction === Swing) return { direction, speed: undefined, stirSpeed: undefined, relativeDirection: undefined }
  return {
    direction,
    speed: values.speed || slowOf(defines, 'speed'),
    relativeDirection: values.relativeDirection || defines.relativeDirection?.data?.[0]?.value,
    stirSpeed: values.stirSpeed || defines.stirSpeed?.data?.[0]?.value,
  }
}

export const chooseLoop = (defines: Defines, loop: LoopName): PotChange => ({
  controlType: 'temperature',
  ...Object.fromEntries(LOOPS.map((name) => [name, name === loop ? defines[loop]?.data?.[0] : undefined])),
})

/** The band in which a field's value lies, of several the chosen one; while it is typed, the band in which the typing began. */
export function bandOf(defines: Defines, values: PotValues, field: BandField, chosen?: DefineOption): DefineOption | undefined {
  const typing = values.typing?.field === field ? values.typing : undefined
  if (typing?.band) return typing.band
  const value = typing ? typing.before : values[field]
  const options = defines[field]?.data ?? []
  if (!isSet(value)) return undefined
  if (chosen && isInBand(chosen, value)) return chosen
  return options.find((option) => Number(option.value) === Number(value)) ?? options.find((option) => isInBand(option, value))
}

/** Takes a keystroke as it is: on the way to 120 lies 1, which would mean "stand still". */
export const typeValue = (values: PotValues, field: BandField, text: string, band?: DefineOption): PotValues => ({
  ...values,
  [field]: text,
  typing: values.typing ?? { field, before: values[field], band },
})

function endTyping(defines: Defines, values: PotValues): PotValues {
  if (!values.typing) return values
  const { field } = values.typing
  const band = bandOf(defines, values, field)
  const text = values[field] ?? ''
  const isAllowed = band && /^-?\d*$/.test(text) && isInBand(band, text)
  const value = isAllowed ? String(Number(text)) : (band?.value ?? '0')
  return { ...values, ...(field === 'speed' ? handleChangeSpeed(defines, values, value) : { [field]: value }), typing: undefined }
}

function followStirState(defines: Defines, values: PotValues, cache: StirCache): PotChange {
  if (!defines.stirState) return {}
  if (Number(values.stirState) === Number(NOT_STIRRING)) return { stirSpeed: undefined, relativeDirection: undefined }
  if (Number(values.stirState) !== Number(STIRRING)) return {}
  return {
    stirSpeed: values.stirSpeed || cache.stirSpeed || defines.stirSpeed?.data?.slice(0, 3).at(-1)?.value,
    relativeDirection: values.relativeDirection || cache.relativeDirection || defines.relativeDirection?.data?.[0]?.value,
  }
}

/** A device with stir modes is always in one of them, unless its arm is switched off. */
function followStirMode({ defines, supportStirMode }: PotDevice, values: PotValues): PotChange {
  if (!supportStirMode || (defines.stirState && Number(values.stirState) === Number(NOT_STIRRING))) return {}
  const mode = getStirMode(values)
  return !mode || (mode === FULL_STOP && values.controlType !== 'power') ? handleChangeStirMode(defines, values, COUNTER_STIR.value) : {}
}

/** Brings the settings of a new step, or those of a pot that is to move otherwise, at one with each other. */
export function completePot(device: PotDevice, before: PotValues, cache: StirCache): PotValues {
  const values = { ...before, ...followStirState(device.defines, before, cache) }
  return { ...values, ...followStirMode(device, values) }
}

/** What a pot section starts with. */
export const freshPot = (device: PotDevice, data?: DeviceStepData | null): PotValues =>
  completePot(device, getDefaultDeviceData(device, data), {})

/** The settings of a new step that starts at another time: what nobody has touched is as it is in force there. */
export function followPot(device: PotDevice, before: PotValues, left: PotValues, inForce: PotValues): PotValues {
  const now = changePot(device, before, {})
  const { checkTemperature } = now
  const touched: PotPart[] = [...(now.touched ?? []), ...(now.controlType === left.controlType ? [] : (['heat'] as const))]
  const kept = Object.fromEntries(Object.entries(now).filter(([field]) => touched.includes(partOf(field))))
  return completePot(device, { ...inForce, ...kept, touched, checkTemperature }, {})
}

/** The values after a choice, with all that depends on it adjusted. Without a choice, only the typing of a value ends. */
export function changePot(
  device: PotDevice,
  before: PotValues,
  cache: StirCache,
  choice: PotChange | ((values: PotValues) => PotChange) = {},
): PotValues {
  const typed = endTyping(device.defines, before)
  const chosen = typeof choice === 'function' ? choice(typed) : choice
  // Turning to the other way of heating chooses nothing yet: the user may only be looking at it.
  const fields = Object.keys(chosen).join() === 'controlType' ? [] : Object.keys(chosen)
  const touched = [...fields, ...(before.typing ? [before.typing.field] : [])].map(partOf)
  let values: PotValues = { ...typed, ...chosen, touched: [...new Set([...(before.touched ?? []), ...touched])] }
  if (values.controlType !== typed.controlType) values = { ...values, ...firstHeat(device, values) }
  const untyped = before.typing ? { ...before, [before.typing.field]: before.typing.before } : before
  const movesOtherwise = MOTION_FIELDS.some((field) => values[field] !== untyped[field])
  if (movesOtherwise || getStirMode(untyped) === FULL_STOP) values = completePot(device, values, cache)
  const lacksTarget = values.controlType === 'temperature' && !getTemperatureEndCondition(device.defines, values)
  return lacksTarget ? { ...values, checkTemperature: false } : values
}

/** A way of heating that was never set begins with the device's first options. */
function firstHeat(device: PotDevice, values: PotValues): PotChange {
  const fields = HEAT_FIELDS[values.controlType]
  if (fields.some((field) => isSet(values[field]))) return {}
  const complete = getDefaultDeviceData(device, values)
  return Object.fromEntries(fields.map((field) => [field, complete[field]]))
}
