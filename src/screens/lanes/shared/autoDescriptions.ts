import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import { shownQuantity } from '@/screens/recipe-editor/shared/units'
import type { StepFeedBox, StepIngredient } from '@/services/recipes/laneSteps'

// These texts are stored with the steps and shown by the devices: their blanks and commas are the same in every language.

function getItemStr({ ingredientName, ingredientQuantity }: StepIngredient, isImperial: boolean): string {
  const { value, unitName } = shownQuantity(ingredientQuantity, isImperial ? '英制' : '公制')
  return `${ingredientName ?? ''} ${value ?? ''}${isChinese() ? '' : ' '}${unitName ?? ''}`
}

/** What the device dispenses, then what the cook adds. */
export function getIngredientAutoDescription(rows: StepIngredient[] = [], isImperial = false): string {
  const listing = (listed: StepIngredient[], open: (slot0: string) => string) =>
    listed.map((row, index) => (index ? getItemStr(row, isImperial) : open(getItemStr(row, isImperial)))).join('、')
  const automatic = rows.filter(({ auto }) => auto)
  const manual = rows.filter(({ auto }) => !auto)
  return [
    listing(automatic, (slot0) => translate('自动投放{{slot0}}', { slot0 })),
    listing(manual, (slot0) => translate('手动投放{{slot0}}', { slot0 })),
  ]
    .filter(Boolean)
    .join('，')
}

export const getFeedBoxAutoDescription = (boxes: StepFeedBox[] = []): string =>
  boxes.length ? joinPieces(translate('自动投放'), boxes.map(({ feedBoxName }) => feedBoxName).join('、')) : ''

const LIQUID_CODES = '07002'

/** Nothing calls it yet. */
export const getUnitStringByCode = (code?: string | number | null): string =>
  String(code).startsWith(LIQUID_CODES) ? 'ml' : translate('克')

/** Marks the rows that the device dispenses; the others stay as they are. */
export const resetAuto = <Row extends { ingredientCode?: string | null }>(autoCodes: string[], rows: Row[]): Row[] =>
  rows.map((row) => (row.ingredientCode && autoCodes.includes(row.ingredientCode) ? { ...row, auto: true } : row))
