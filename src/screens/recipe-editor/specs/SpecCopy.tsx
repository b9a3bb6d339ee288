/*
 * Copies one of the recipe's own specs into a new one, the source perhaps already picked by the
 * route. `NewSpecForm` asks for servings and weight and does the saving.
 */
import { useState } from 'react'

import { NoticeBand } from '@/components/basics/NoticeBand'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { copySpecs } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { SectionHeading } from '../forms/SectionHeading'
import { NewSpecForm } from './NewSpecForm'
import { checkSource, SourceSpecRow } from './SourceSpecRow'

export function SpecCopy({ route }: ScreenProps<'SpecCopy'>) {
  const specs = useStore(({ recipe }) => recipe.recipeData.recipeSpecs) ?? []
  const [source, setSource] = useState(route.params?.selectedSpec)
  // The form runs `check` before it sends, so the empty `srcSpecId` never leaves the screen.
  // `warnsOfNoWeight` silences only the check while typing; saving still requires a weight.
  return (
    <NewSpecForm
      notice={<NoticeBand text={translate('保存后复制已选规格的用料清单、烹饪步骤及备菜处理数据，您可在复制的规格上二次调整为新菜谱。')} />}
      warnsOfNoWeight={false}
      check={() => checkSource(source)}
      send={copySpecs}
      more={{ specNameSource: 1, srcSpecId: source?.specId ?? '' }}
    >
      <SectionHeading title={translate('已选规格（复制）')} />
      <SourceSpecRow title={translate('规格名称')} placeholder={translate('请选择')} specs={specs} chosen={source} onChoose={setSource} />
    </NewSpecForm>
  )
}
