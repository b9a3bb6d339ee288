import { useEffect, useState } from 'react'
import { StatusBar } from 'react-native'

import type { FilterSection } from '@/components/basics/CollapsibleSection'
import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { dispatch } from '@/core/state'
import { MainTop } from '@/screens/org/shared/MainTop'
import { type BusinessCategory, getProductTypes } from '@/services/devices'
import { getCfg } from '@/services/quotas'

import { productTypeOption } from '../shared/productTypeOption'
import { IotDeviceList } from './IotDeviceList'

/** The tab of the merchant's devices. */
export function MyDevices() {
  const isInFront = useIsInFront()
  const types = useLoad(getProductTypes, { auth: true, filterToC: true }, { ready: isInFront })
  const [initDevice, setInitDevice] = useState(false)
  if (!initDevice && (types.data !== undefined || types.failed)) setInitDevice(true)

  useLoad(getCfg, undefined, { ready: isInFront, tell: 'quiet', onData: keepArrearsQuota })
  useEffect(() => {
    if (!isInFront) return
    StatusBar.setBarStyle('dark-content')
    void dispatch({ type: 'app/getUnread' })
  }, [isInFront])

  const [kind, setKind] = useState<BusinessCategory>('COOK_BUSINESS')
  const [productKeyList, setProductKeyList] = useState<string[]>([])
  const changeKind = (next: BusinessCategory) => {
    setKind(next)
    setProductKeyList([])
  }

  const [drawer, setDrawer] = useState({ visible: false, sections: [] as FilterSection[] })
  const openDrawer = () => {
    const listData = (types.data ?? [])
      .filter(({ businessCategory }) => (businessCategory === 'WEIGH_BUSINESS') === (kind === 'WEIGH_BUSINESS'))
      .map((type) => productTypeOption(type, productKeyList))
    setDrawer({ visible: true, sections: [{ title: '按产品类型', type: 'product', listData }] })
  }
  const apply = (keys: string[]) => {
    setProductKeyList(keys)
    setDrawer({ ...drawer, visible: false })
  }

  return (
    <Page header={<MainTop />}>
      <IotDeviceList
        kind={kind}
        initDevice={initDevice}
        productKeyList={productKeyList}
        handleChangeType={changeKind}
        onClickFilter={openDrawer}
      />
      <RecipeFilterDrawer
        visible={drawer.visible}
        sectionData={drawer.sections}
        onOK={(sections) => apply(sections.flatMap(({ listData }) => listData.map(({ id }) => String(id))))}
        onReset={() => apply([])}
        onCancel={() => apply([])}
      />
    </Page>
  )
}

function keepArrearsQuota(settings: Awaited<ReturnType<typeof getCfg>>) {
  const defaultArrearsQuota = settings?.defaultArrearsQuota
  if (defaultArrearsQuota != null) dispatch({ type: 'runAccredit/updateState', payload: { defaultArrearsQuota } })
}
