import { useState } from 'react'

import { Drawer } from '@/components/filters/Drawer'
import { OptionGroup } from '@/components/filters/OptionGroup'
import { translate } from '@/i18n/translate'
import type { StoreRow } from '@/services/authorisation'

type Props = {
  show: boolean
  stores: StoreRow[]
  /** Gets the empty text for all stores. */
  onOk: (storeId: string) => void
  onCancel: () => void
}

/** Chooses one store, or all. What was lit last stays so from one opening to the next. */
export function StoreDrawer({ show, stores, onOk, onCancel }: Props) {
  const [lit, setLit] = useState('')
  const options = [
    { id: '', name: translate('全部店铺') },
    ...stores.map(({ storeId, storeName }) => ({ id: storeId, name: storeName ?? '' })),
  ]
  return (
    <Drawer show={show} onOk={() => onOk(lit)} onCancel={onCancel}>
      <OptionGroup title={translate('按店铺')} options={options} chosen={[lit]} onPress={setLit} />
    </Drawer>
  )
}
