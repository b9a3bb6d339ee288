import { roundTo } from '@/core/numbers'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { MACHINES } from '@/services/recipes/combinations'
import type { SeasoningGroup } from '@/services/recipes/ingredients'
import type { StepIngredient } from '@/services/recipes/laneSteps'

import { LOOSE_ITEMS, type RemainingGroup } from '../program/getFinalPreset'

const GROUPED_PRESET_COMBINATION_CODE = MACHINES.drum
const LIQUID_STARCH_COMBINATION_CODES = [MACHINES.drum, MACHINES.dispenserStove, MACHINES.dispenserStove2, MACHINES.dispenserStove3]
const LARGE_STEP_COMBINATION_CODES = [MACHINES.r28, MACHINES.feedBoxes]

/** What a device allows in one step. */
export type RowRules = {
  maxIngNumbs: number
  /** How long a typed text of an ingredient step may be. */
  tipLength: number
  offersGroups: boolean
  /** Where the device can't dispense both at once, the codes of its liquids and of its water starch. */
  apart?: { liquids: string[]; starch?: string }
  /** The spec's planned ingredients in full. */
  flatPreset: StepIngredient[]
}

export const TIP_LENGTH = 90

export const keepsStarchApart = (combinationCode?: string | null): boolean =>
  LIQUID_STARCH_COMBINATION_CODES.includes(combinationCode ?? '')

type Device = { combinationCode?: string | null; supportMultiSpecSum?: number | null; deviceSeasoning?: SeasoningGroup[] | null }

export function rowRulesOf({ combinationCode, supportMultiSpecSum, deviceSeasoning }: Device, flatPreset: StepIngredient[]): RowRules {
  const code = combinationCode ?? ''
  const isLarge = LARGE_STEP_COMBINATION_CODES.includes(code) || (supportMultiSpecSum ?? 0) > 1
  const offersGroups = code === GROUPED_PRESET_COMBINATION_CODE
  const codesOf = (name: string) =>
    deviceSeasoning?.find(({ groupName }) => groupName === name)?.ingredientList?.map(({ ingredientCode }) => ingredientCode) ?? []
  const apart = { liquids: [...codesOf('liquid'), ...(offersGroups ? codesOf('water') : [])], starch: codesOf('waterstarch')[0] }
  return {
    maxIngNumbs: isLarge ? 15 : offersGroups ? 7 : 4,
    tipLength: isLarge ? 320 : TIP_LENGTH,
    offersGroups,
    apart: keepsStarchApart(code) ? apart : undefined,
    flatPreset,
  }
}

/** One planned item with what is left of it, or several that go in together. */
export type PresetChip = StepIngredient[]

export const presetChipsOf = (remaining: RemainingGroup[], { offersGroups }: RowRules): PresetChip[] =>
  remaining.flatMap(({ groupName, ingredientList }) =>
    offersGroups && groupName !== LOOSE_ITEMS ? [ingredientList] : ingredientList.map((item) => [item]),
  )

/** The rows afterwards, and what the user is to be told. */
export type RowChange = { rows: StepIngredient[]; tip?: Translated }

const starchTip = () => translate('水淀粉和液体调料不可同时投放')
const limitTip = ({ maxIngNumbs }: RowRules) => translate('该机型一次最多只能添加{{maxIngNumbs}}个用料', { maxIngNumbs })

const rounded = (row: StepIngredient) => (row.ingredientQuantity ? { ...row, ingredientQuantity: roundTo(row.ingredientQuantity, 2) } : row)
const namesake = (rows: StepIngredient[], { ingredientName }: StepIngredient) =>
  ingredientName ? rows.find((row) => row.ingredientName === ingredientName) : undefined

/** The row of the same ingredient. A food and a seasoning may share a name, so a name tells only where a code is missing. */
const rowOf = (rows: StepIngredient[], item: StepIngredient) =>
  rows.find((row) => (row.ingredientCode && item.ingredientCode ? row.ingredientCode === item.ingredientCode : namesake([row], item)))

export const withRow = (rows: StepIngredient[], index: number, row: StepIngredient) => rows.map((old, at) => (at === index ? row : old))

function checkLiquidAndWaterStarch(rows: StepIngredient[], item: StepIngredient, { apart }: RowRules): boolean {
  if (!apart?.starch) return false
  const isStarch = ({ ingredientCode }: StepIngredient) => ingredientCode === apart.starch
  const isLiquid = ({ ingredientCode }: StepIngredient) => apart.liquids.includes(ingredientCode ?? '')
  return (isStarch(item) && rows.some(isLiquid)) || (isLiquid(item) && rows.some(isStarch))
}

export const appendRow = (rows: StepIngredient[], row: StepIngredient, rules: RowRules): RowChange =>
  rows.length < rules.maxIngNumbs ? { rows: [...rows, row] } : { rows, tip: limitTip(rules) }

function fillIn(rows: StepIngredient[], item: StepIngredient, rules: RowRules): RowChange {
  const empty = rows.findIndex(({ ingredientName }) => !ingredientName)
  return empty < 0 ? appendRow(rows, rounded(item), rules) : { rows: withRow(rows, empty, rounded(item)) }
}

/** A row with what is left of its ingredient. Without a code its own amount was never taken off the plan. */
function withRest(row: StepIngredient, item: StepIngredient): StepIngredient {
  const own = row.ingredientCode && item.ingredientCode ? row.ingredientQuantity : 0
  return rounded({ ...row, ingredientQuantity: (own ?? 0) + (item.ingredientQuantity ?? 0) })
}

function pickItem(rows: StepIngredient[], item: StepIngredient, rules: RowRules): RowChange {
  const present = rowOf(rows, item)
  if (!present) return checkLiquidAndWaterStarch(rows, item, rules) ? { rows, tip: starchTip() } : fillIn(rows, item, rules)
  return { rows: withRow(rows, rows.indexOf(present), withRest(present, item)) }
}

function pickGroup(rows: StepIngredient[], items: StepIngredient[], rules: RowRules): RowChange {
  const missing = items.filter((item) => !rowOf(rows, item))
  const allowed = missing.filter((item) => !checkLiquidAndWaterStarch(rows, item, rules))
  const raised = rows.map((row) => {
    const item = rowOf(items, row)
    return item ? withRest(row, item) : rounded(row)
  })
  if (!missing.length) return { rows: raised, tip: translate('用料已存在') }
  const filled = allowed.reduce((before, item) => fillIn(before, item, rules).rows, raised)
  return { rows: filled, tip: allowed.length < missing.length ? starchTip() : undefined }
}

export const pickPreset = (rows: StepIngredient[], chip: PresetChip, rules: RowRules): RowChange =>
  chip.length > 1 ? pickGroup(rows, chip, rules) : pickItem(rows, chip[0]!, rules)

/** Amounts are matched with the plan by code, so a second ingredient of a planned name can't be told from it. */
export const checkCanSelect = (picked: StepIngredient, { flatPreset }: RowRules): boolean =>
  !flatPreset.some(
    ({ ingredientName, ingredientCode }) => ingredientName === picked.ingredientName && ingredientCode !== picked.ingredientCode,
  )

const customFindCodeFromPreSet = (picked: StepIngredient, { flatPreset }: RowRules) => namesake(flatPreset, picked)?.ingredientCode ?? ''

/** Replaces a row's ingredient by one of the library; the row's amount stays. */
export function pickFromLibrary(rows: StepIngredient[], index: number, picked: StepIngredient, rules: RowRules): RowChange {
  const pressed = rows[index] ?? {}
  const others = rows.filter((_, at) => at !== index)
  if (checkLiquidAndWaterStarch(others, picked, rules)) return { rows, tip: starchTip() }
  if (pressed.ingredientName === picked.ingredientName) return { rows }
  if (namesake(others, picked)) return { rows, tip: translate('用料已存在') }
  const row: StepIngredient = {
    originalIngredientCode: pressed.originalIngredientCode || '',
    ingredientCode: picked.custom ? customFindCodeFromPreSet(picked, rules) : picked.ingredientCode,
    ingredientName: picked.ingredientName,
    ingredientType: picked.ingredientType,
    ingredientQuantity: pressed.ingredientQuantity || rounded(picked).ingredientQuantity || 0,
    ingredientUnit: 'g',
    custom: picked.custom || false,
    auto: picked.auto || false,
  }
  return { rows: withRow(rows, index, row) }
}
