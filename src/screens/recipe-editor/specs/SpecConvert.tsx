/*
 * Makes a new spec by converting one that the recipe already has. The source specs are loaded
 * first, and only then is the form mounted, since its first state depends on them. The form holds
 * the output of the source, which the user may correct, the output wanted, and three coefficients.
 * Saving checks them all, turns the texts into the values that are sent, and leaves the
 * calculation itself to the server through `copySpecs`.
 */
import { useState } from 'react'

import { Icon } from '@/components/basics/Icon'
import { HINT_COLOR, HITSLOP } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { copySpecs, type RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { SectionHeading } from '../forms/SectionHeading'
import { sectionStyles } from '../forms/SectionItem'
import {
  checkIngrConvCoeff,
  checkMaterialConvCoeff,
  checkSpecCopy,
  checkSpecName,
  checkSpecValue,
  checkStepConvCoeff,
  transValue,
  transValueToLB,
} from '../forms/specChecks'
import { useUnitSystem } from '../shared/useUnitSystem'
import { explainConversion } from './explainConversion'
import { checkSource, SourceSpecRow, useSourceSpecs } from './SourceSpecRow'
import { NumberRow, type Output, ServingsRow, SpecNameRow, useServingsUnits, WeightRow } from './specFields'
import { useNewSpec } from './useNewSpec'

/**
 * One table drives the rows, their checks and the check on saving. Each `name` must also be a key
 * of the `coefficients` state and is sent under that name, so a new coefficient needs an entry
 * here, a starting value there and a line in `convCoeff`.
 */
const COEFFICIENTS = [
  { name: 'materialConvCoeff', title: '食材用量系数', check: checkMaterialConvCoeff },
  { name: 'ingrConvCoeff', title: '调料用量系数', check: checkIngrConvCoeff },
  { name: 'stepConvCoeff', title: '烹饪步骤时长系数', check: checkStepConvCoeff },
] as const

/** A new spec from one of the recipe's, its amounts and times following the weight as closely as three coefficients say. */
export function SpecConvert() {
  const recipeId = useStore(({ recipe }) => recipe.recipeData.recipeId) ?? ''
  const { data, emptyType, reload } = useSourceSpecs(recipeId)
  // Only `undefined` means that there is no answer yet. An answer of `null` opens the form with an
  // empty list, in which no source can be chosen.
  if (data !== undefined) return <Conversion specs={data ?? []} />
  return (
    <Page background="#fff">
      <EmptyView type={emptyType} onReloadPress={reload} />
    </Page>
  )
}

function Conversion({ specs }: { specs: RecipeSpec[] }) {
  const unitSystem = useUnitSystem()
  const { unitOf } = useServingsUnits()

  // A single spec is chosen beforehand. This is read only when the form mounts, which is why
  // `SpecConvert` waits for the specs before it renders this component.
  const [source, setSource] = useState(specs.length === 1 ? specs[0] : undefined)
  // Stays undefined until the user changes the source's output. Until then `from` is worked out at
  // each render, so it follows the chosen spec and also the unit system, which is read only after
  // the first render. The first edit stores servings, unit and weight together, and from then on
  // none of them follows.
  const [corrected, setFrom] = useState<Output>()
  const from: Output = corrected ?? {
    servings: source?.specCopies ?? '',
    unit: unitOf(source),
    weight: String(transValueToLB(source?.specValue, unitSystem, 2)),
  }
  // Corrections belong to the spec they were made for. If the servings were corrected from 2 to 3
  // and a spec with 4 is chosen next, dropping the correction makes the row show 4.
  const chooseSource = (spec: RecipeSpec) => {
    setSource(spec)
    setFrom(undefined)
  }
  const [name, setName] = useState('')
  const [to, setTo] = useState<Output>({ servings: '', unit: unitOf(), weight: '' })
  // Kept as texts, so that a half-typed "0." is not changed under the user's hands. Only saving
  // makes them numbers: "0.75" becomes 0.75.
  const [coefficients, setCoefficients] = useState({ materialConvCoeff: '1', ingrConvCoeff: '0.75', stepConvCoeff: '0.75' })

  const checkFrom = () => checkSpecValue(from.weight, unitSystem, true, translate('请输入原规格出品量'))
  const checkTo = () => checkSpecValue(to.weight, unitSystem, true)
  // Runs in the order of the rows on the screen and stops at the first check that fails, so the
  // later ones do not run.
  const checkAll = () =>
    checkSpecCopy(from.servings) &&
    checkFrom() &&
    checkSpecName(name, specs) &&
    checkSpecCopy(to.servings) &&
    checkTo() &&
    COEFFICIENTS.every((coefficient) => coefficient.check(coefficients[coefficient.name]))

  const { recipeId, save: send } = useNewSpec(goBack)
  const save = async () => {
    // `checkSource` comes first because it also narrows the type: below this line `source` is
    // known to be a spec, and its id can be read.
    if (!checkSource(source) || !checkAll()) return
    const specValue = transValue(to.weight, unitSystem)
    // The source's weight and servings come from `from`, so the server gets the user's corrections
    // and not the figures stored with the spec. Both weights pass through `transValue` with the
    // same unit system and so remain comparable.
    const convCoeff = {
      materialConvCoeff: Number(coefficients.materialConvCoeff),
      ingrConvCoeff: Number(coefficients.ingrConvCoeff),
      stepConvCoeff: Number(coefficients.stepConvCoeff),
      srcSpecValue: transValue(from.weight, unitSystem),
      targetSpecValue: specValue,
      srcSpecCopies: from.servings,
      srcCopiesUnitCode: from.unit?.value,
    }
    const spec = { specName: name.trim(), specValue, specCopies: to.servings, copiesUnitCode: to.unit?.value }
    await send(copySpecs, { recipeId, srcSpecId: source.specId, ...spec, convCoeff })
  }

  const footer = <Button type="linearGradient" title={translate('确定')} onPress={save} />
  return (
    <Page scrolls background="#fff" footer={footer} contentStyle={sectionStyles.form}>
      <SectionHeading title={translate('原规格')} />
      <SourceSpecRow
        title={translate('菜谱规格')}
        placeholder={translate('请选择转换菜谱规格')}
        specs={specs}
        chosen={source}
        onChoose={chooseSource}
      />
      <ServingsRow output={from} onChange={setFrom} />
      <WeightRow
        isRequired
        unitSystem={unitSystem}
        textValue={from.weight}
        onChangeTextValue={(weight) => setFrom({ ...from, weight })}
        onConfirmText={checkFrom}
      />

      <SectionHeading title={translate('新规格')} />
      <SpecNameRow name={name} specs={specs} onChange={setName} />
      <ServingsRow output={to} onChange={setTo} />
      <WeightRow
        isRequired
        unitSystem={unitSystem}
        textValue={to.weight}
        onChangeTextValue={(weight) => setTo({ ...to, weight })}
        onConfirmText={checkTo}
      />

      <SectionHeading title={translate('转换系数')}>
        <TrackedTouchable accessibilityLabel={translate('按系数转换计算公式说明')} hitSlop={HITSLOP} onPress={explainConversion}>
          <Icon name="question-circle" size={18} color={HINT_COLOR} />
        </TrackedTouchable>
      </SectionHeading>
      {COEFFICIENTS.map(({ name: field, title, check }) => (
        <NumberRow
          key={field}
          isRequired
          title={translate(title)}
          placeholder={translate('请输入')}
          maxLength={5}
          textValue={coefficients[field]}
          onChangeTextValue={(text) => setCoefficients({ ...coefficients, [field]: text })}
          onConfirmText={() => check(coefficients[field])}
        />
      ))}
    </Page>
  )
}
