import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { DefineOption, DeviceParamDefine, LoopParameter, LoopValues } from '@/services/recipes/laneSteps'

import { isSet } from './deviceDefine'
import { shownDegrees, toCelsius } from './optionNames'

/** A loop in its dialog: the option that it started from, and the texts of the parameters that were touched. */
export type LoopDraft = { base: DefineOption; typed: Record<string, string> }

export const isTemperatureKey = (key: string) => key.includes('Temperature')

export const shownParameter = (key: string, value: LoopValues[string], isImperial: boolean): string =>
  isSet(value) ? String(isTemperatureKey(key) ? shownDegrees(value, isImperial) : value) : ''

export const draftText = ({ base, typed }: LoopDraft, key: string, isImperial: boolean): string =>
  typed[key] ?? shownParameter(key, base.valueExtend?.[key], isImperial)

/** The bounds as the user reads them. */
const getValidationScope = (key: string, scope: [number, number], isImperial: boolean) =>
  scope.map((bound) => Number(shownParameter(key, bound, isImperial))) as [number, number]

function problemOf(key: string, { name, scope }: LoopParameter, value: string | number, isImperial: boolean): Translated | undefined {
  if (!scope) return undefined
  if (!String(value).trim()) return joinPieces(name ?? '', translate('不能为空，请输入或恢复默认值'))
  const [low, high] = getValidationScope(key, scope, isImperial)
  return Number(value) >= low && Number(value) <= high ? undefined : joinPieces(name ?? '', translate('范围：'), `${low}~${high}`)
}

/** The loop to store, or what is wrong with it. A value that still reads as it did isn't converted back, as rounding would change it. */
export function checkvalueExtend(
  define: DeviceParamDefine,
  draft: LoopDraft,
  isImperial: boolean,
): { loop: DefineOption } | { problem: Translated } {
  const changed: LoopValues = {}
  for (const [key, parameter] of Object.entries(define.valueExtend ?? {})) {
    const text = draftText(draft, key, isImperial)
    const isTouched = text !== shownParameter(key, draft.base.valueExtend?.[key], isImperial)
    const whole = parseInt(text, 10)
    const value = isTouched && parameter.type === 'int' ? (Number.isNaN(whole) ? '' : whole) : text.trim()
    const problem = problemOf(key, parameter, value, isImperial)
    if (problem) return { problem }
    if (isTouched) changed[key] = isImperial && isTemperatureKey(key) && isSet(value) ? toCelsius(Number(value)) : value
  }
  return { loop: Object.keys(changed).length ? { ...draft.base, valueExtend: { ...draft.base.valueExtend, ...changed } } : draft.base }
}
