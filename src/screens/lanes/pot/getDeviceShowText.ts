/*
 * Puts the settings of a pot step into one translated sentence. Each field is first worded on its
 * own through the device's definitions, and a field that yields no words drops out. The worded
 * fields are then joined either as heat and motion, stirring and scene, or, on a pot with stir
 * modes, around the name of the mode. Numbers are turned into the user's unit here, so the
 * sentence depends on the unit and language at the time of the call.
 */
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import type { DeviceStepData, LoopName, PotField } from '@/services/recipes/laneSteps'

import { type Defines, getCookSceneRefName, isSet, LOOPS, optionOf } from './deviceDefine'
import {
  beginsWithNumber,
  firstPartOf,
  formatTempLoopOptionName,
  getOptionsName,
  getOptionsNameWithTotalRange,
  shownDegrees,
} from './optionNames'
import { type ControlType, type PotDevice, storedPotData } from './potValues'
import { FULL_STOP, getStirMode, NO_STIR } from './stirModes'

/** The settings that a sentence names first. */
const POWER_KEY_LIST: PotField[] = ['power', 'temperature', ...LOOPS]
const STIR_FIELDS: PotField[] = ['stirSpeed', 'relativeDirection', 'stirState']

/**
 * On a pot with stir modes only isImperial shapes the sentence; the other two flags count for the
 * plain form.
 */
type Wording = { isImperial: boolean; powerCNUnit?: boolean; showSceneTip?: boolean }

/**
 * Chinese sets the unit right after the number, as in 3000瓦, while other languages need a blank,
 * as in 3000 W.
 */
const withUnit = (amount: string | number, word: string) => `${amount}${isChinese() ? '' : ' '}${word}`

function powerText(defines: Defines, power: string, inWords: boolean): string {
  const option = optionOf(defines.power?.data, power)
  if (!option) return inWords ? withUnit(power, translate('瓦')) : `${power} w`
  const name = option.name ?? ''
  // Only a w that follows a digit is a unit: "3000W" becomes 3000瓦, but "Low" keeps its w.
  return inWords ? name.replace(/(\d)\s*w$/i, (_, digit: string) => withUnit(digit, translate('瓦'))) : name
}

function temperatureText(defines: Defines, temperature: string, isImperial: boolean): string {
  // Compared as numbers, so "180" also finds an option whose value is written "180.0".
  const option = defines.temperature?.data?.find(({ value }) => Number(value) === Number(temperature))
  // A name in words wins. A name that begins with a number is rebuilt from the stored Celsius
  // value instead, so that 37 can read as 98.6 in Fahrenheit.
  if (option && !beginsWithNumber(option.name)) return option.name ?? ''
  return withUnit(shownDegrees(temperature, isImperial), isImperial ? translate('华氏度') : translate('摄氏度'))
}

function getTempLoopDisplayName(defines: Defines, data: DeviceStepData, loop: LoopName, isImperial: boolean): string {
  const [define, chosen] = [defines[loop], data[loop]]
  if (!define || !chosen?.value) return ''
  // The name stored with the step comes before the one the device defines for the same value.
  const name = formatTempLoopOptionName(chosen.name ?? optionOf(define.data, chosen.value)?.name, isImperial)
  // One loop shows its whole name, one the part before the first slash, and szTempLoop adds
  // nothing to its display name.
  const shown = { rgTempLoop: name, fcTempLoop: firstPartOf(name), szTempLoop: '' }[loop]
  return [define.displayname, shown].filter(Boolean).join(' ')
}

function getDeviceText(defines: Defines, data: DeviceStepData, field: PotField, { isImperial, powerCNUnit = false }: Wording): string {
  if (field === 'rgTempLoop' || field === 'fcTempLoop' || field === 'szTempLoop')
    return getTempLoopDisplayName(defines, data, field, isImperial)
  const value = data[field]
  if (!isSet(value)) return ''
  // A scene's temperature is worded only if the chosen scene refers to that field and no fixed
  // temperature is set. With oilTemperature 135 and potTemperature 160, a scene that refers to the
  // oil gives just the 135.
  const isOfScene = field === (isSet(data.temperature) ? undefined : getCookSceneRefName(defines.cookScene?.data, data.cookScene))
  switch (field) {
    case 'power':
      return powerText(defines, value, powerCNUnit)
    case 'temperature':
      return temperatureText(defines, value, isImperial)
    case 'fryTemperature':
    case 'oilTemperature':
    case 'potTemperature':
      return isOfScene ? getOptionsNameWithTotalRange(defines[field], value, translate('摄氏度'), isImperial) : ''
    case 'temperatureLevel':
      return isOfScene ? getOptionsName(defines[field]?.data, value) : ''
    default:
      return getOptionsName(defines[field]?.data, value)
  }
}

function getStirModeDeviceText(defines: Defines, data: DeviceStepData, isImperial: boolean): string {
  const mode = getStirMode(data)
  const named = (field: PotField) => getDeviceText(defines, data, field, { isImperial })
  // Power is taken as its raw number, not as the option's name; only without it do the loops
  // count, fcTempLoop before rgTempLoop.
  const heat = isSet(data.power) ? data.power + translate('瓦') : named('fcTempLoop') || named('rgTempLoop')
  // At a full stop neither speed is named, and without stirring the stir speed is left out even if
  // one is stored.
  const turn = isSet(data.speed) && mode !== FULL_STOP ? `，${joinPieces(translate('转锅'), named('speed'))}` : ''
  const stir =
    isSet(data.stirSpeed) && mode !== FULL_STOP && mode !== NO_STIR ? `，${joinPieces(translate('搅拌'), named('stirSpeed'))}` : ''
  return translate('锅设置为{{slot0}}{{slot1}}{{slot2}}', {
    slot0: mode ? `${heat}，${translate(mode.name)}` : heat,
    slot1: turn,
    slot2: `${stir}，${joinPieces(named('position'), translate('位置'))}`,
  })
}

/** The sentence that describes a pot step; empty when it sets nothing. It is stored with the step. */
export function getDeviceShowText(
  { defines, supportStirMode }: PotDevice,
  values: DeviceStepData & { controlType: ControlType },
  wording: Wording,
) {
  const data = storedPotData(values)
  // The order of these keys is the order in which the settings outside POWER_KEY_LIST are read
  // out.
  const fields = Object.keys(data) as PotField[]
  const listOf = (listed: PotField[], apostrophe: string) =>
    listed
      .map((field) => getDeviceText(defines, data, field, wording))
      .filter(Boolean)
      .join('，')
      .replaceAll("'", apostrophe)

  // The scene is kept out of the main part, so a step with nothing but a scene still gives an
  // empty text.
  const others = fields.filter((field) => ![...POWER_KEY_LIST, ...STIR_FIELDS, 'cookScene'].includes(field))
  const stirFields = fields.filter((field) => STIR_FIELDS.includes(field))
  const main = listOf([...POWER_KEY_LIST, ...others], '‘')
  const stir = listOf(stirFields, '’')
  const scene = wording.showSceneTip ? listOf(['cookScene'], '‘') : ''
  // This has to come before the branch for stir modes, whose sentence always holds some words and
  // so would never be empty.
  if (!main && !stir) return ''
  if (supportStirMode) return getStirModeDeviceText(defines, data, wording.isImperial)
  return translate('锅设置为{{slot0}}{{slot1}}{{slot2}}', {
    slot0: main,
    slot1: stir && joinPieces(translate('；搅拌为'), stir),
    slot2: scene && joinPieces(translate('；烹饪场景为'), scene),
  })
}
