import { useState } from 'react'

import { useTreeHandler } from '@/screens/org/shared/useTreeHandler'
import { 获取菜谱使用组织树 } from '@/services/authorisation'
import { useMerchantId } from '@/store/useMerchantId'

/**
 * The organisation whose recipes are offered: the user's choice while the tree holds it, else the preferred or the first one
 * in the user's scope. It is "" while there is none.
 */
export function useSourceOrg(preferred = '') {
  const merchantId = useMerchantId()
  const getDataService = () => 获取菜谱使用组织树(merchantId)
  const { treeHandler, loading, failed, getData } = useTreeHandler({ ready: merchantId !== '', getDataService })
  const [chosen, setChosen] = useState('')

  const nodes = treeHandler?.关系数据map ?? {}
  const first = nodes[preferred]?.accountAuth ? preferred : treeHandler?.dataSource.find(({ accountAuth }) => accountAuth)?.key
  const orgId = nodes[chosen] ? chosen : (first ?? '')
  return {
    orgId,
    isSettled: treeHandler !== undefined || failed,
    /** Without the tree nobody knows whose recipes to ask for. */
    hasFailed: treeHandler === undefined && failed,
    /** For `OrgSelectorBar`. */
    bar: { treeHandler, loading, onReload: getData, value: orgId, onChange: setChosen, canSelectDisabled: true },
  }
}
