/*
 * Lets the user tick a single node of the tree and hands the whole node back, not just its key.
 * Only the key is held as state, and the node is looked up in the loaded tree on each render.
 */
import { useState } from 'react'

import type { ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { 获取修改权组织树 } from '@/services/authorisation'

import { OrgTickTree } from '../shared/OrgTickTree'
import { useMerchantTree } from '../shared/useMerchantTree'
import { OrgPickerPage } from './OrgPickerPage'
import { useHandBack } from './useHandBack'

/** The one organisation or store that may edit a recipe. */
export function SelectRecipeAuth({ route }: ScreenProps<'SelectRecipeAuth'>) {
  const load = useMerchantTree(获取修改权组织树)
  const handBack = useHandBack(route.params)
  const [chosen, setChosen] = useState(route.params.key ?? '')
  // Undefined while the tree loads, when nothing is ticked, or when the initial key isn't in the
  // tree; confirming then only shows a hint.
  const node = load.data?.关系数据map[chosen]

  return (
    <OrgPickerPage title={translate('选择菜谱修改权')} load={load} onConfirm={() => (node ? handBack(node) : tip(translate('请选择')))}>
      <OrgTickTree
        treeHandler={load.data}
        chosen={new Set([chosen])}
        onPress={(key) => setChosen(key === chosen ? '' : key)}
        isDisabled={({ accountAuth }) => !accountAuth}
        isWide
      />
    </OrgPickerPage>
  )
}
