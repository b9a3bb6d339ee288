/*
 * Shows two tabs, merchant and store, and leaves their content to the caller: `renderList` is
 * called with the kind of the tab to draw.
 */
import { type ReactElement, useState } from 'react'

import { renderTabBar } from '@/components/page/renderTabBar'
import type { Translated } from '@/core/translated'
import { TabView } from '@/platform/views/TabView'
import { type OrgType, OrgTypeEnum } from '@/services/employees'

type Props = { merchantTitle: Translated; storeTitle: Translated; renderList: (kind: OrgType) => ReactElement }

/** What belongs to the merchant and what belongs to its stores, side by side. */
export function KindTabs({ merchantTitle, storeTitle, renderList }: Props) {
  // The position in `routes`, so 0 opens the merchant's tab first.
  const [index, setIndex] = useState(0)
  // `kind` rides along on the route, so `renderScene` needn't translate keys back.
  const routes = [
    { key: 'merchant', title: merchantTitle, kind: OrgTypeEnum.Merchant },
    { key: 'store', title: storeTitle, kind: OrgTypeEnum.Store },
  ]
  return (
    <TabView
      navigationState={{ routes, index }}
      onIndexChange={setIndex}
      renderTabBar={renderTabBar()}
      renderScene={({ route }) => renderList(route.kind)}
    />
  )
}
