/*
 * Copies a spec of another recipe, named by the route, into the recipe that is being edited. The
 * source's specs are loaded, while the recipe's own specs come from the store and serve to check
 * the new name. The output of the chosen source is shown read-only and also fills the fields of
 * the new spec, until the user changes one of them. Saving checks the source, name, servings and
 * weight in that order before anything is sent.
 */
import { useState } from 'react'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { Button } from '@/components/buttons/Button'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { isSameId } from '@/services/recipes/ServerId'
import { copySpecs, type RecipeSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { SectionHeading } from '../forms/SectionHeading'
import { sectionStyles } from '../forms/SectionItem'
import { checkSpecCopy, checkSpecName, checkSpecValue, transValue, transValueToLB } from '../forms/specChecks'
import { useUnitSystem } from '../shared/useUnitSystem'
import { checkSource, SourceSpecRow, useSourceSpecs } from './SourceSpecRow'
import { NumberRow, type Output, ServingsRow, SpecNameRow, useServingsUnits, WeightRow } from './specFields'
import { useNewSpec } from './useNewSpec'

/** A new spec for the recipe that is being edited, copied from one of another recipe. */
export function SpecCopyFromRecipe({ route: { params } }: ScreenProps<'SpecCopyFromRecipe'>) {
  const ownSpecs = useStore(({ recipe }) => recipe.recipeData.recipeSpecs) ?? []
  const { data, failed, reload } = useSourceSpecs(params.recipeId)
  // Empty while loading and after a failure. The form is shown all the same, with a reload view
  // above the source row when loading has failed.
  const offered = data ?? []
  const unitSystem = useUnitSystem()
  const { options, unitOf } = useServingsUnits()

  const [chosen, setChosen] = useState<RecipeSpec>()
  // The choice is looked up by id in the list as it is now, so a reload brings the new record, and
  // a spec that has gone leaves no source. A single spec is taken without asking.
  const source = offered.length === 1 ? offered[0] : offered.find(({ specId }) => isSameId(specId, chosen?.specId))
  const from: Output = {
    servings: source?.specCopies ?? '',
    unit: unitOf(source),
    weight: String(transValueToLB(source?.specValue, unitSystem)),
  }
  const [changed, setTo] = useState<Output>()
  // Follows the source until the first edit, which stores all three fields at once. With a source
  // of 2 servings, changing only the weight also fixes the servings at 2.
  const to = changed ?? from
  const chooseSource = (spec: RecipeSpec) => {
    setChosen(spec)
    // Without this, an output typed for the previous source would be kept for the new one.
    setTo(undefined)
  }
  const [name, setName] = useState('')
  const checkWeight = () => checkSpecValue(to.weight, unitSystem)

  // Leads to the list of specs, as one step back would be the recipe list from which this screen
  // was opened.
  const { recipeId, save: send } = useNewSpec(() => navigate('SpecManage'))
  const save = async () => {
    // The name is compared with the specs of the receiving recipe, not with those of the source,
    // because that is where it will stand.
    if (!checkSource(source) || !checkSpecName(name, ownSpecs) || !checkSpecCopy(to.servings) || !checkWeight()) return
    const output = { specValue: transValue(to.weight, unitSystem), specCopies: to.servings, copiesUnitCode: to.unit?.value }
    // Two recipes meet here: `srcSpecId` belongs to the one in the route, whose own id is not
    // sent, and `recipeId` comes from `useNewSpec`.
    await send(copySpecs, { recipeId, specName: name.trim(), srcSpecId: source.specId, ...output })
  }

  return (
    <Page
      scrolls
      background="#fff"
      header={<NoticeBand text={joinPieces(translate('已选菜谱：'), params.recipeName ?? '')} />}
      footer={<Button type="linearGradient" title={translate('确定')} onPress={save} />}
      contentStyle={sectionStyles.form}
    >
      <SectionHeading title={translate('原规格')} />
      {failed && <EmptyView type="reload" onReloadPress={reload} />}
      <SourceSpecRow
        title={translate('菜谱规格')}
        placeholder={translate('请选择复制菜谱规格')}
        specs={offered}
        chosen={source}
        onChoose={chooseSource}
      />
      <NumberRow disabled title={translate('出品份数')} textValue={from.servings || '--'} options={options} selectedItem={from.unit} />
      <WeightRow disabled unitSystem={unitSystem} textValue={Number(from.weight) || '--'} />

      <SectionHeading title={translate('新规格')} />
      <SpecNameRow name={name} specs={ownSpecs} onChange={setName} />
      <ServingsRow output={to} onChange={setTo} />
      <WeightRow
        unitSystem={unitSystem}
        textValue={to.weight}
        onChangeTextValue={(weight) => setTo({ ...to, weight })}
        onConfirmText={checkWeight}
      />
    </Page>
  )
}
