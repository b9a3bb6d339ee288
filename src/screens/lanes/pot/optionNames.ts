import { roundTo } from '@/core/numbers'
import { translate } from '@/i18n/translate'
import { unitTransValue } from '@/screens/recipe-editor/shared/units'
import type { DefineOption, DeviceParamDefine } from '@/services/recipes/laneSteps'

import { isInBand, isSet } from './deviceDefine'

type Value = string | null | undefined

// The server's formulas count; a temperature is never left blank because they haven't arrived.
const toFahrenheit = (celsius: string | number): number =>
  roundTo(unitTransValue('°F', '°C', Number(celsius)) ?? Number(celsius) * 1.8 + 32, 1)
export const toCelsius = (fahrenheit: number): number => unitTransValue('°C', '°F', fahrenheit) ?? (fahrenheit - 32) / 1.8

export const degreeSymbol = (isImperial: boolean) => (isImperial ? '°F' : '°C')
export const shownDegrees = (celsius: string | number, isImperial: boolean): number =>
  isImperial ? toFahrenheit(celsius) : roundTo(Number(celsius), 2)
export const degreesText = (celsius: string | number, isImperial: boolean): string =>
  `${shownDegrees(celsius, isImperial)}${degreeSymbol(isImperial)}`

export const isFireOff = (temperature: Value): boolean => isSet(temperature) && Number(temperature) === 0
export const beginsWithNumber = (name: Value): boolean => !Number.isNaN(parseInt(name ?? '', 10))

export const chosenTemperatureText = (temperature: string, isImperial: boolean): string =>
  isFireOff(temperature) ? translate('关火') : degreesText(temperature, isImperial)

/** Temperatures as chips: a word stays, a number reads in the user's unit. */
export const temperatureChips = (options: DefineOption[] | null | undefined, isImperial: boolean): DefineOption[] =>
  (options ?? []).map(({ name, value }) => ({ value, name: beginsWithNumber(name) ? degreesText(value, isImperial) : name }))

const fahrenheitInWords = (celsius: string | number) => `${toFahrenheit(celsius)} ${translate('华氏度')}`

/** The name of the option that a value is, or in whose band it lies. `inFahrenheit` is for temperatures only. */
export function getOptionsName(options: DefineOption[] | null | undefined, value: Value, inFahrenheit = false): string {
  if (!isSet(value)) return ''
  const name = options?.find((option) => (option.range ? isInBand(option, value) : option.value === value))?.name ?? ''
  return inFahrenheit && beginsWithNumber(name) ? fahrenheitInWords(parseFloat(name)) : name
}

/** The same, for a parameter whose value may lie between its options. */
export function getOptionsNameWithTotalRange(
  define: DeviceParamDefine | undefined,
  value: Value,
  unit: string,
  inFahrenheit = false,
): string {
  const name = getOptionsName(define?.data, value, inFahrenheit)
  if (name || !define?.totalRange || !isSet(value)) return name
  return inFahrenheit ? fahrenheitInWords(value) : `${value} ${unit}`
}

export const formatTempLoopOptionName = (name: Value, isImperial: boolean): string =>
  (isImperial ? name?.replace(/(-?\d+(?:\.\d+)?)\s*℃/g, (_, celsius: string) => degreesText(celsius, true)) : name) ?? ''

/** A loop's options as they are shown; never to be stored. */
export const formatTempLoopDefine = (define: DeviceParamDefine, isImperial: boolean): DeviceParamDefine => ({
  ...define,
  data: define.data?.map((option) => ({ ...option, name: formatTempLoopOptionName(option.name, isImperial) })),
})

export const firstPartOf = (loopName: string): string => loopName.split('/')[0]!
