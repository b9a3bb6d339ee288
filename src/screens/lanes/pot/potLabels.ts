/*
 * Words the settings of a pot step as a row of short tags and as a single temperature text. Both
 * look up option names in the device's definitions, first by exact value and then by band. Stored
 * temperatures are Celsius and are converted only for display. Where a cooking scene is chosen,
 * its definition says which field holds the temperature that counts.
 */
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { DeviceStepData, LoopName, PotValueField } from '@/services/recipes/laneSteps'

import { type Defines, getCookSceneRefName, getCookSceneText, isSet, LOOPS, optionOf } from './deviceDefine'
import {
  degreesText,
  degreeSymbol,
  firstPartOf,
  formatTempLoopOptionName,
  getOptionsName,
  getOptionsNameWithTotalRange,
  isFireOff,
  shownDegrees,
} from './optionNames'
import type { PotDevice } from './potValues'
import { getStirMode } from './stirModes'

// What a block and a preview call the settings of a pot step.

export const settingName = (defines: Defines, data: DeviceStepData, field: PotValueField): string =>
  optionOf(defines[field]?.data, data[field])?.name ?? getOptionsName(defines[field]?.data, data[field])

/**
 * A power that matches no option still gets a text: 750 becomes 750w.
 */
export const powerName = (defines: Defines, data: DeviceStepData): string =>
  isSet(data.power) ? settingName(defines, data, 'power') || `${data.power}w` : ''

function getTempLoopText({ defines, supportStirMode }: PotDevice, data: DeviceStepData, loop: LoopName, isImperial: boolean): string {
  // A loop that isn't set finds no option and gives an empty text, which callers rely on to leave
  // it out.
  const name = formatTempLoopOptionName(optionOf(defines[loop]?.data, data[loop]?.value)?.name, isImperial)
  return loop === 'fcTempLoop' && supportStirMode ? firstPartOf(name) : name
}

/** A text whose first number is a temperature becomes that temperature in the user's unit. */
function transTemperature(text: string, isImperial: boolean): string {
  const celsius = Number(/-?\d+(\.\d+)?/.exec(text)?.[0])
  // Text without a number gives NaN, fails the comparison and stays as it is, as does a negative
  // one. Otherwise the number replaces the whole text: "135 度" becomes 135°C.
  return celsius >= 0 ? degreesText(celsius, isImperial) : text
}

function temperatureTags(defines: Defines, data: DeviceStepData, isImperial: boolean): string[] {
  const { temperature } = data
  const field = getCookSceneRefName(defines.cookScene?.data, data.cookScene)
  // Zero is caught first, as it would otherwise read as a temperature, 32°F in imperial units. The
  // word for it holds no number and so passes the conversion unchanged.
  const fixed = isFireOff(temperature) ? translate('关火') : settingName(defines, data, 'temperature') || (temperature ?? '')
  // The name is asked for in Celsius on purpose: transTemperature converts it below, and a name
  // already in Fahrenheit would be converted twice.
  const ofScene = field ? getOptionsNameWithTotalRange(defines[field], data[field], translate('度')) : ''
  return [
    transTemperature(fixed, isImperial),
    field === 'temperatureLevel' ? settingName(defines, data, field) : transTemperature(ofScene, isImperial),
  ]
}

/**
 * Builds the tags in a fixed order, heat first and the scene last; settings without a text become
 * empty strings that the final filter removes.
 */
export function deviceTags(device: PotDevice, data: DeviceStepData, isImperial: boolean): string[] {
  const { defines, supportStirMode } = device
  // Without any heat setting there are no tags at all, even if speed or position is set.
  if (![data.power, data.temperature, data.cookScene, ...LOOPS.map((loop) => data[loop])].some(isSet)) return []
  const named = (...fields: PotValueField[]) => fields.map((field) => settingName(defines, data, field)).filter(Boolean)
  const labelled = (label: string, text?: string) => (text ? joinPieces(label, text) : '')
  // The names on the left depend on the order of LOOPS.
  const [rg, fc, sz] = LOOPS.map((loop) => getTempLoopText(device, data, loop, isImperial))
  const mode = getStirMode(data)
  // The stir speed stands before the pot's speed: stirSpeed 3 and speed 2 on the stirrer read
  // 中速、慢速.
  const motion = [...(mode ? [translate(mode.name)] : []), ...named('stirSpeed', 'speed')]
  return [
    powerName(defines, data),
    ...temperatureTags(defines, data, isImperial),
    ...(rg ? [translate('热锅'), rg] : []),
    labelled(translate('翻炒：'), fc),
    sz ?? '',
    ...(supportStirMode
      ? [motion.length ? [...motion, ...named('position')].join('、') : '']
      : [
          ...named('direction', 'speed', 'position'),
          labelled(translate('搅拌：'), named('relativeDirection', 'stirSpeed', 'stirState').join('、')),
        ]),
    labelled(translate('烹饪场景：'), settingName(defines, data, 'cookScene')),
  ].filter(Boolean)
}

const getTargetTemperatureSuffix = (target: string | number | null | undefined, isImperial: boolean): string =>
  isSet(target) ? translate('(目标{{slot0}}{{slot1}})', { slot0: shownDegrees(target, isImperial), slot1: degreeSymbol(isImperial) }) : ''

/**
 * Takes the first source that is set: a loop, then a fixed temperature, then the field of the
 * scene. It is empty for a step with power alone.
 */
export function getTemperaturePreviewText(device: PotDevice, data: DeviceStepData, isImperial: boolean): string {
  const { defines } = device
  const loop = LOOPS.find((name) => data[name]?.value)
  if (loop) {
    // The target comes from the parameters stored with the step, so a changed target shows
    // although the option's name stays the same. For szTempLoop none is shown.
    const target = loop === 'szTempLoop' ? undefined : data[loop]?.valueExtend?.targetTemperature
    return joinPieces(getTempLoopText(device, data, loop, isImperial), getTargetTemperatureSuffix(target, isImperial))
  }
  const inWords = (field: PotValueField) => getOptionsNameWithTotalRange(defines[field], data[field], translate('摄氏度'), isImperial)
  // Must precede the next line, where "0" counts as set and would be worded as degrees.
  if (isFireOff(data.temperature)) return translate('关火')
  if (isSet(data.temperature)) return inWords('temperature') || degreesText(data.temperature, isImperial)
  const field = getCookSceneRefName(defines.cookScene?.data, data.cookScene)
  if (!field) return ''
  const text = field === 'temperatureLevel' ? settingName(defines, data, field) : inWords(field)
  // If the field's own definition has no name for the value, the options listed under the scene
  // itself are tried.
  return text || (getCookSceneText(defines.cookScene?.data, [data.cookScene, data[field]]) ?? '')
}
