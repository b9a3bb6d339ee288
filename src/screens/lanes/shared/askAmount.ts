/*
 * Opens an input for a weight and turns the answer into grams. The stored grams are first
 * converted to a rounded value and unit for display; what is confirmed is checked in the unit that
 * was picked and only then converted back. onAmount is called only for an accepted, changed
 * amount.
 */
import { confirmInput } from '@/components/popups/confirmInput'
import { roundTo } from '@/core/numbers'
import { tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { ingredientWeightRegExp } from '@/screens/recipe-editor/shared/entryChecks'
import { shownQuantity, unitRecord, type UnitSystem, unitTransValue } from '@/screens/recipe-editor/shared/units'
import type { UnitRecord } from '@/services/recipes/units'

function unitsOf(unitSystem: UnitSystem): UnitRecord[] {
  const unit = (unitSymbol: string, unitName: string, fullName: string) => ({
    unitSymbol,
    unitName,
    unitLabel: `${fullName}（${unitSymbol}）`,
  })
  // The smaller unit comes first, since askAmount falls back on the first one when the shown unit
  // is not in the list.
  return unitSystem === '英制'
    ? [unit('oz', translate('盎司'), translate('盎司-全称')), unit('lb', translate('磅'), translate('磅-全称'))]
    : [unit('g', translate('克'), translate('克-全称')), unit('kg', translate('千克'), translate('千克-全称'))]
}

/** Asks for an amount in the user's units and gives it in grams. */
export function askAmount(grams: number | null | undefined, unitSystem: UnitSystem, onAmount: (grams: number) => void) {
  const shown = shownQuantity(grams, unitSystem)
  const units = unitsOf(unitSystem)
  // The result is handed back through onConfirm, so a refused entry gives 'nohide' to the popup.
  const refuse = (reason: Translated) => {
    tipTop(reason)
    return 'nohide'
  }
  confirmInput({
    title: translate('填写使用量'),
    type: 'weight',
    units,
    unit: units.find(({ unitSymbol }) => unitSymbol === shown.unitSymbol) ?? units[0],
    maxLength: 9,
    defaultValue: shown.value,
    weightRegExp: ingredientWeightRegExp,
    onConfirm(text, { unitSymbol }) {
      if (!text) return refuse(translate('请填写使用量'))
      // Confirming the shown 1.23 kg unchanged must not turn 1234 g into 1230 g. A 0 is not caught
      // by this and goes on to the range check.
      const amount = Number(text)
      // What was shown is rounded: 1234 g read 1.23 kg.
      if (amount && amount === shown.value && unitSymbol === shown.unitSymbol) return
      const record = unitRecord(unitSymbol)
      // The limits are in the picked unit, so they are compared before the conversion. Both ends
      // are allowed, and a unit without a record accepts anything from 0 up.
      const [min, max] = [record?.minValue ?? 0, record?.maxValue ?? Infinity]
      if (amount < min || amount > max) return refuse(translate('取值范围：{{min}}～{{max}}', { min, max }))
      // 10.6 oz are 300.5047 g, and not 300.50469999999996.
      onAmount(roundTo(unitTransValue('g', unitSymbol, amount) || 0, 10))
    },
  })
}
