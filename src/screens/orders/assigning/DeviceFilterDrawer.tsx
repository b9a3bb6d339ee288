/*
 * Offers two filters for a device list, by store and by product type. Presses change only a
 * pending choice inside the drawer; the caller hears of it on confirming or resetting. Hiding the
 * drawer keeps the pending choice.
 */
import { useState } from 'react'

import { Drawer } from '@/components/filters/Drawer'
import { OptionGroup } from '@/components/filters/OptionGroup'
import { useLoad } from '@/components/hooks/useLoad'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { getLimitedStoreNoAddress } from '@/services/authorisation'
import { getAssignableProducts } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

/** The empty text means all. */
type DeviceFilter = { storeId: string; productKey: string }
type Chip = { id: string; name: string }

type Props = {
  visible: boolean
  /**
   * Also gives the answer type, which may be a bare list or a page with `content`; both are read
   * below.
   */
  getProductListService: typeof getAssignableProducts
  onOk: (filter: DeviceFilter) => void
  onHide: () => void
}

const ALL: DeviceFilter = { storeId: '', productKey: '' }

export function DeviceFilterDrawer({ visible, getProductListService, onOk, onHide }: Props) {
  const [pending, setPending] = useState(ALL)
  const stores = useLoad(getLimitedStoreNoAddress).data
  const answer = useLoad(getProductListService, { page: 0, size: 999, merchantId: useMerchantId() }).data
  const products = Array.isArray(answer) ? answer : answer?.content
  // Applies at once, without a confirmation. `ALL` is passed directly because `pending` still
  // holds the old choice until the next render.
  const reset = () => {
    setPending(ALL)
    onOk(ALL)
  }

  // Puts the chip for all, with its empty id, before the loaded ones. Until those arrive there are
  // no options; the store section is then left out altogether, while the product section keeps its
  // title.
  const section = (title: Translated, field: keyof DeviceFilter, all: string, chips?: Chip[]) => (
    <OptionGroup
      title={title}
      options={chips && [{ id: '', name: all }, ...chips]}
      chosen={[pending[field]]}
      onPress={(id) => setPending({ ...pending, [field]: id })}
    />
  )
  const storeChips = stores?.map(({ storeId, storeName }) => ({ id: storeId, name: storeName }))
  const productChips = products?.map(({ productKey, productName }) => ({ id: productKey, name: productName ?? '' }))

  return (
    <Drawer show={visible} onCancelText={translate('重置')} onOk={() => onOk(pending)} onCancel={reset} onHide={onHide}>
      {storeChips && section(translate('按店铺'), 'storeId', translate('全部店铺'), storeChips)}
      {section(translate('按产品类型'), 'productKey', translate('全部类型'), productChips)}
    </Drawer>
  )
}
