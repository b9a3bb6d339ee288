/*
 * Shows the user agreement or the privacy policy in a web view, chosen by the route's `type`.
 * `findPage` turns that choice into either ready HTML or a URL, `useLoad` runs it and keeps the
 * result, and the screen draws whichever came back.
 */
import { useEffect, useState } from 'react'
import { StatusBar, StyleSheet, View } from 'react-native'

import { IS_ANDROID } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { APP_ID } from '@/core/appBuild'
import { XIAOMI_PRIVACY_POLICY_URL } from '@/core/constants'
import type { ScreenProps } from '@/core/navigation'
import { getFullImageUrl } from '@/core/pictureUrl'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { NativeCustom } from '@/platform/vendors/nativeCustom'
import { WebPage } from '@/platform/views/WebPage'
import { getPrivacyPolicy, getUserAgreement } from '@/services/catering'
import { dataUnlessRefused } from '@/services/http/dataOf'

type Page = { html?: string; url?: string }

/** Some store channels want a privacy page of their own; all else comes from the server. */
async function findPage({ isAgreement, openedAt }: { isAgreement: boolean; openedAt: number }): Promise<Page> {
  // The channel counts only for the privacy policy on Android; an agreement goes straight to the
  // server's address.
  const channel = IS_ANDROID && !isAgreement ? NativeCustom?.getChannelId?.() : undefined
  if (channel === 'xiaomi') return { url: XIAOMI_PRIVACY_POLICY_URL }
  // Imported on demand because that module builds its whole page as it loads.
  if (channel === 'huawei') return { html: (await import('./huaweiPrivacyPolicy')).HUAWEI_PRIVACY_POLICY_HTML }
  const data = dataUnlessRefused(await (isAgreement ? getUserAgreement(APP_ID) : getPrivacyPolicy(APP_ID)))
  // The opening time in the query makes the address differ between visits, so a copy cached under
  // an earlier one isn't reused.
  if (data?.agreementUrl) return { url: `${getFullImageUrl(data.agreementUrl)}?v=${openedAt}` }
  tip(translate('请求失败'))
  return {}
}

export function Agreement({ route }: ScreenProps<'Agreement'>) {
  const isAgreement = route.params?.type === 'agreement'
  // `Date.now` is passed uncalled, so React calls it once on mounting and the value stays the same
  // on later renders, as does the address made from it.
  const [openedAt] = useState(Date.now)
  // Until something is loaded the page is `{}`, with neither `html` nor `url`, and no web view is
  // drawn.
  const { data: page = {}, failed, reload } = useLoad(findPage, { isAgreement, openedAt }, { tell: 'quiet' })

  useEffect(() => StatusBar.setBarStyle('dark-content'), [])

  return (
    <View style={styles.page}>
      <CustomHeader title={translate(isAgreement ? '服务协议' : '隐私政策')} />
      {(page.html ?? page.url) !== undefined && <WebPage {...page} />}
      {failed && <EmptyView type="reload" onReloadPress={reload} />}
    </View>
  )
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: '#fff' } })
