import { type ReactNode, useState } from 'react'

import { Button } from '@/components/buttons/Button'
import { Page } from '@/components/page/Page'
import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import type { NewSpec } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { sectionStyles } from '../forms/SectionItem'
import { checkSpecCopy, checkSpecValue, transValue, weightPlaceholder } from '../forms/specChecks'
import { SpecValueAndUnit } from '../forms/SpecValueAndUnit'
import { weightUnit } from '../shared/units'
import { useUnitSystem } from '../shared/useUnitSystem'
import { useNewSpec } from './useNewSpec'

type Props<More> = {
  notice?: ReactNode
  /** Without it nothing can be saved. */
  send?: (spec: NewSpec & More) => Promise<ApiEnvelope<unknown>>
  /** What is sent beside the form's own fields. */
  more: More
  /** Runs before the form's own checks, and tells what it finds. */
  check?: () => boolean
  /** Whether leaving the weight empty is told at once. */
  warnsOfNoWeight?: boolean
  /** Above the servings and the weight. */
  children?: ReactNode
}

/** Asks how much a new spec is to make. The server names it. */
export function NewSpecForm<More extends object>({ notice, send, more, check, warnsOfNoWeight = true, children }: Props<More>) {
  const specValueScope = useStore(({ recipe }) => recipe.recipeData.specValueScope)
  const unitSystem = useUnitSystem()
  const [servings, setServings] = useState(1)
  const [weight, setWeight] = useState('')
  const checkWeight = (isRequired: boolean) => checkSpecValue(weight, unitSystem, isRequired, undefined, specValueScope)

  const made = useNewSpec(goBack)
  const save = async () => {
    if (!send || check?.() === false || !checkWeight(true)) return
    const specValue = transValue(weight, unitSystem)
    await made.save(send, { ...more, recipeId: made.recipeId, specValue, specCopies: servings, copiesUnitCode: '1' })
  }

  const footer = send && <Button type="linearGradient" title={translate('保存')} disabled={!weight} onPress={save} />
  return (
    <Page scrolls background="#fff" header={notice} footer={footer} contentStyle={sectionStyles.form}>
      {children}
      <SpecValueAndUnit
        isServingsRequired
        isWeightRequired
        servings={servings}
        onServingsChange={(picked) => checkSpecCopy(picked, true) && setServings(picked)}
        weight={weight}
        weightUnit={weightUnit(unitSystem)}
        weightPlaceholder={weightPlaceholder(specValueScope, unitSystem)}
        onWeightChange={setWeight}
        onWeightConfirm={() => checkWeight(warnsOfNoWeight)}
      />
    </Page>
  )
}
