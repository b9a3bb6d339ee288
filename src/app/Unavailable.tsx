import { useRoute } from '@react-navigation/native'

import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { type RouteName, routeTable } from '@/core/routes'
import { translate } from '@/i18n/translate'

/** The screen of the routes whose work this app doesn't do. No control leads here. */
export function Unavailable() {
  const hasOwnHeader = routeTable[useRoute().name as RouteName].header === false
  return (
    <Page header={hasOwnHeader && <CustomHeader />}>
      <EmptyView emptyText={translate('无可用功能')} />
    </Page>
  )
}
