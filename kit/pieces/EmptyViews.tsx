/*
 * Shows the empty view in its loading, default and reload forms, the default one also with a text
 * passed in, and reports a press on reload as a tip.
 */
import { ScrollView } from 'react-native'

import { EmptyView } from '@/components/page/EmptyView'
import { tip } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

export default function EmptyViews() {
  return (
    <ScrollView>
      <State name="loading">
        <EmptyView type="loading" />
      </State>
      <State name="empty; with a text of the screen’s own">
        <EmptyView />
        <EmptyView emptyText={translate('暂无分组')} />
      </State>
      <State name="reload">
        <EmptyView type="reload" onReloadPress={() => tip(asIs('onReloadPress'))} />
      </State>
    </ScrollView>
  )
}
