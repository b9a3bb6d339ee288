/*
 * Lets the user tick several nodes of the merchant's tree and hands back their keys along with the
 * stores among them. The cascade flag decides both which tree is loaded and how a tick spreads.
 * The ticks live here as a set that is replaced on each press, and nothing leaves the screen until
 * the user confirms.
 */
import { useState } from 'react'

import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { 获取修改权组织树, 获取门店组织树 } from '@/services/authorisation'
import type { OrgNode } from '@/store/TreeHandler'

import { type OrgChoice, toggleBranch, toggleNode } from '../shared/orgChoice'
import { OrgTickTree } from '../shared/OrgTickTree'
import { useMerchantTree } from '../shared/useMerchantTree'
import { OrgPickerPage } from './OrgPickerPage'
import { useHandBack } from './useHandBack'

/** The user's tree, in which only that can be chosen where they may edit recipes. */
async function getEditable(merchantId: string) {
  // Both requests run side by side, and if either fails the whole load fails.
  const [rows, editRows] = await Promise.all([获取门店组织树(merchantId), 获取修改权组织树(merchantId)])
  const editable = new Set(editRows.filter(({ dataAuth }) => dataAuth).map(({ code }) => code))
  // Authority needs both trees to agree: a row absent from the second one, or without dataAuth
  // there, can't be ticked.
  return rows.map((row) => ({ ...row, accountAuth: row.accountAuth && editable.has(row.code) }))
}

/** Any number of the user's organisations and stores. */
export function SelectMutiOrg({ route }: ScreenProps<'SelectMutiOrg'>) {
  const { 级联: isCascade, isRecall } = route.params
  const load = useMerchantTree(isCascade ? getEditable : 获取门店组织树)
  const nodes = load.data?.关系数据map ?? {}
  const handBack = useHandBack(route.params)
  const [chosen, setChosen] = useState<OrgChoice>(new Set())
  // The branch is toggled whole, then nodes without authority are dropped. Ticking P above an
  // allowed X and a barred Y leaves P and X.
  const toggleOwn = (key: string) => new Set([...toggleBranch(load.data!, chosen, key)].filter((each) => nodes[each]?.accountAuth))
  const toggle = (key: string) => setChosen(isCascade ? toggleOwn(key) : toggleNode(chosen, key))
  // With cascade only stores count as followers; without it any node that has a parent can.
  const followsParent = ({ syncParentRecipe, isLeaf, parent }: OrgNode) => syncParentRecipe && (isCascade ? isLeaf : Boolean(parent))
  // The second list holds only stores ticked themselves, not those below a ticked organisation.
  const confirm = () =>
    handBack(
      [...chosen],
      [...chosen].filter((key) => nodes[key]?.isLeaf),
    )

  return (
    <OrgPickerPage title={translate('选择组织')} load={load} disabled={!chosen.size} onConfirm={confirm}>
      <OrgTickTree
        treeHandler={load.data}
        chosen={chosen}
        onPress={toggle}
        isDisabled={({ accountAuth }) => !accountAuth}
        adviceOf={(node) => (isRecall && followsParent(node) ? translate('已开启同步上级菜谱') : undefined)}
      />
    </OrgPickerPage>
  )
}
