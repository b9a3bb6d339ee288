/*
 * Supplies the rows with which forms edit a spec's name, servings and weight, and finds the unit
 * that servings are counted in. The rows hold no values of their own: the form passes the current
 * value in and gets a changed one back. What is typed or picked is filtered on the way, so a
 * number or a serving count that fails its test doesn't reach the form.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import type { RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { SectionInput, type SectionInputProps, SectionPickerInput, type UnitOption } from '../forms/SectionInput'
import { type Servings, servingsOf, wheelsOf } from '../forms/ServingsPicker'
import { checkSpecCopy, checkSpecName } from '../forms/specChecks'
import { DECIMAL } from '../forms/SpecValueAndUnit'
import { type UnitSystem, weightUnit } from '../shared/units'

/** How much a spec makes, as its rows hold it. */
export type Output = { servings: Servings; unit?: UnitOption; weight: string }

/** The units of servings, and that of a spec, which is the usual one unless it names its own. */
export function useServingsUnits() {
  // The choices come from the store, so each component using this hook sees the same list and
  // follows its changes.
  const options = useStore(({ recipe }) => recipe.copyUnitOptions)
  // A spec's own code is looked up among the options first. If it isn't there, a unit is put
  // together from the code and name stored in the spec, so the spec keeps its unit even when the
  // list doesn't offer it. Without a spec or a code the option marked as default is taken, which
  // is undefined while the list has none.
  const unitOf = (spec?: RecipeSpec): UnitOption | undefined =>
    spec?.copiesUnitCode
      ? (options.find(({ value }) => value === spec.copiesUnitCode) ?? { value: spec.copiesUnitCode, name: spec.copiesUnitName ?? '' })
      : options.find(({ defaultUnit }) => defaultUnit)
  return { options, unitOf }
}

/**
 * Servings and their unit are picked together but reported separately, each as a copy of `output`
 * with one field replaced, so the weight and the other field survive.
 */
export function ServingsRow({ output, onChange }: { output: Output; onChange: (output: Output) => void }) {
  const { options } = useServingsUnits()
  // `checkSpecCopy` acts as a gate: on a falsy result `onChange` isn't called and the form keeps
  // its former servings.
  const pick = (servings: number) => checkSpecCopy(servings) && onChange({ ...output, servings })
  return (
    <SectionPickerInput
      showDoublePicker
      title={translate('出品份数')}
      placeholder={translate('请输入出品份数')}
      doubleOptionTitle={translate('选择出品份数')}
      textValue={output.servings}
      {...wheelsOf(output.servings, 100)}
      onChangeDoubleValue={(whole, tenths) => pick(servingsOf(whole, tenths))}
      options={options}
      optionTitle={translate('选择出品份数单位')}
      selectedItem={output.unit}
      onChangeOptionValue={(unit) => onChange({ ...output, unit })}
    />
  )
}

/** Takes digits with at most one point. */
export const NumberRow = ({ onChangeTextValue, ...row }: SectionInputProps) => (
  <SectionInput noIcon keyboardType="numeric" {...row} onChangeTextValue={(text) => DECIMAL.test(text) && onChangeTextValue?.(text)} />
)

/**
 * `unitSystem` is taken out because it only chooses the unit shown at the right; the rest goes on
 * to the number row, which tests the text. `row` is spread last, so a caller can replace the
 * title, the placeholder or the unit.
 */
export const WeightRow = ({ unitSystem, ...row }: SectionInputProps & { unitSystem: UnitSystem }) => (
  <NumberRow
    title={translate('出品量')}
    placeholder={translate('请输入出品量')}
    rightContent={<Text style={styles.unit}>{weightUnit(unitSystem)}</Text>}
    {...row}
  />
)

/**
 * Each keystroke reaches the form unchecked; the name is compared with `specs` only when the text
 * is confirmed. A form therefore can't take the `name` it holds for a checked one.
 */
export const SpecNameRow = ({ name, specs, onChange }: { name: string; specs: RecipeSpec[]; onChange: (name: string) => void }) => (
  <SectionInput
    isRequired
    noIcon
    title={translate('新规格名称')}
    placeholder={translate('请输入新规格名称')}
    maxLength={24}
    textValue={name}
    onChangeTextValue={onChange}
    onConfirmText={() => checkSpecName(name, specs)}
  />
)

const styles = StyleSheet.create({ unit: { color: SECONDARY_COLOR, fontSize: 15 } })
