/*
 * Asks the server whether the recipe's specs can be converted, and offers the form for a new spec
 * accordingly. The answer decides both the notice and whether the form gets a `send`; without one
 * it shows no save button.
 */
import { NoticeBand } from '@/components/basics/NoticeBand'
import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { checkSpecConvertible, convSpec } from '@/services/recipes/specs'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { NewSpecForm } from './NewSpecForm'

/** Has the server work out a new spec from those that the recipe has. */
export function SpecIntelligent() {
  const merchantId = useMerchantId()
  const recipeId = useStore(({ recipe }) => recipe.recipeData.recipeId) ?? ''
  const { data } = useLoad(checkSpecConvertible, { merchantId, recipeId }, { ready: Boolean(merchantId && recipeId), tell: 'quiet' })
  // Only a plain `false` blocks. While the answer is pending, or when it fails, the form stays
  // usable.
  const isConvertible = data?.convertible !== false
  const notice = isConvertible
    ? translate('按已有规格的出品重量或用料重量AI生成规格， 请确保至少1个规格有出品重量或用料。')
    : translate('菜谱所有规格无用料清单或出品量无法转化。请补充至少一个规格用料及出品量。')
  return (
    <NewSpecForm
      notice={<NoticeBand text={notice} isBlocking={!isConvertible} />}
      send={isConvertible ? convSpec : undefined}
      more={{ merchantId }}
    />
  )
}
