import { useState } from 'react'

import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { 获取门店组织树 } from '@/services/authorisation'

import { type OrgChoice, toggleBranch, toggleNode } from '../shared/orgChoice'
import { OrgTickTree } from '../shared/OrgTickTree'
import { useMerchantTree } from '../shared/useMerchantTree'
import { OrgPickerPage } from './OrgPickerPage'
import { useHandBack } from './useHandBack'

/** Any number of the user's organisations and stores. */
export function SelectMutiOrg({ route }: ScreenProps<'SelectMutiOrg'>) {
  const load = useMerchantTree(获取门店组织树)
  const handBack = useHandBack(route.params)
  const [chosen, setChosen] = useState<OrgChoice>(new Set())
  const toggle = (key: string) => setChosen(route.params.级联 ? toggleBranch(load.data!, chosen, key) : toggleNode(chosen, key))

  return (
    <OrgPickerPage title={translate('选择组织')} load={load} disabled={!chosen.size} onConfirm={() => handBack([...chosen])}>
      <OrgTickTree treeHandler={load.data} chosen={chosen} onPress={toggle} isDisabled={({ accountAuth }) => !accountAuth} />
    </OrgPickerPage>
  )
}
