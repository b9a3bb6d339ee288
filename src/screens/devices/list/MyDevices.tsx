/*
 * Holds the kind and the product filter of the device list, and loads the product types that the
 * filter drawer offers. The list below waits for the first load of these types to end. Choices in
 * the drawer come back as product keys, which flow down to the list as part of its question.
 * Coming to the front also asks for the unread messages.
 */
import { useEffect, useState } from 'react'

import { RecipeFilterDrawer } from '@/components/filters/RecipeFilterDrawer'
import { useFilterDrawer } from '@/components/filters/useFilterDrawer'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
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
  // Set while rendering, which the `!initDevice` guard keeps from looping. A failure counts as an
  // end too, or the devices would never load without their types. It doesn't go back to false.
  if (!initDevice && (types.data !== undefined || types.failed)) setInitDevice(true)

  useLoad(getCfg, undefined, { ready: isInFront, tell: 'quiet', onData: keepArrearsQuota })
  useDarkStatusBar()
  useEffect(() => {
    if (isInFront) void dispatch({ type: 'app/getUnread' })
  }, [isInFront])

  const [kind, setKind] = useState<BusinessCategory>('COOK_BUSINESS')
  const [productKeyList, setProductKeyList] = useState<string[]>([])
  // The drawer offers only types of the current kind, so keys chosen for one kind would wrongly
  // narrow the other.
  const changeKind = (next: BusinessCategory) => {
    setKind(next)
    setProductKeyList([])
  }

  const drawer = useFilterDrawer(setProductKeyList)
  const openDrawer = () => {
    // Only 'WEIGH_BUSINESS' is told apart; a type with any other category, or none, is offered
    // with the kitchen devices.
    const listData = (types.data ?? [])
      .filter(({ businessCategory }) => (businessCategory === 'WEIGH_BUSINESS') === (kind === 'WEIGH_BUSINESS'))
      .map((type) => productTypeOption(type, productKeyList))
    drawer.open([{ title: translate('按产品类型'), type: 'product', listData }])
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
        {...drawer.props}
        onOK={(sections) => drawer.close(sections.flatMap(({ listData }) => listData.map(({ id }) => String(id))))}
        onReset={() => drawer.close([])}
        onCancel={() => drawer.close([])}
      />
    </Page>
  )
}

/**
 * A quota of 0 is kept; null or `undefined` leaves the model's value alone.
 */
function keepArrearsQuota(settings: Awaited<ReturnType<typeof getCfg>>) {
  const defaultArrearsQuota = settings?.defaultArrearsQuota
  if (defaultArrearsQuota != null) dispatch({ type: 'runAccredit/updateState', payload: { defaultArrearsQuota } })
}
