import { useEffect, useRef, useState } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView, StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { Calendar } from '@/components/calendar/Calendar'
import { thisMonth } from '@/components/calendar/dateRange'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useRight } from '@/components/hooks/useRight'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { device, getIpAddress } from '@/platform/device/device'
import { windowHeight } from '@/platform/views/windowHeight'
import { MainTop } from '@/screens/org/shared/MainTop'
import { CookDataRender } from '@/screens/records/shared/CookDataRender'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { MessageCenterButton } from './MessageCenterButton'
import { QuickEntries, useQuickEntries } from './QuickEntries'

/** The home tab: the ways in that a merchant takes every day, and what the kitchens have cooked. */
export function Store() {
  const signedIn = useStore(({ user }) => Boolean(user.userInfo.userUid))
  const isPersonal = useIsPersonalSpace()
  const entries = useQuickEntries()
  const hasOverview = [useRight(Auth.首页数据概览), useRight(Auth.首页数据概览统计项)].every(Boolean)
  const [pulls, setPulls] = useState(0)
  const scroller = useRef<ScrollView>(null)

  useEffect(() => {
    dispatch({ type: 'store/updateState', payload: { showToTop: false, onToTop: () => scroller.current?.scrollTo({ y: 0 }) } })
  }, [])
  useEffect(() => {
    if (signedIn) void tellPhone()
  }, [signedIn])
  const isInFront = useIsInFront()
  useEffect(() => {
    if (signedIn && isInFront) void dispatch({ type: 'app/getUnread' })
  }, [signedIn, isInFront])

  const isEmpty = !signedIn || (!entries.length && !hasOverview)
  return (
    <Page
      header={<MainTop extraRightContent={isPersonal ? undefined : <MessageCenterButton pulls={pulls} />} />}
      scrolls
      scrollRef={scroller}
      onScroll={offerWayToTop}
      onRefresh={isEmpty ? undefined : () => setPulls(pulls + 1)}
      contentStyle={styles.content}
    >
      {isEmpty ? (
        <View style={styles.welcome}>
          <Picture source={require('@/assets/pictures/home_welcome.png')} style={styles.picture} />
          {/* Until the user signs in, the top bar says it. */}
          {signedIn && <Text style={styles.greeting}>{translate('欢迎使用Zerapan')}</Text>}
        </View>
      ) : (
        <>
          <QuickEntries entries={entries} />
          {hasOverview && <DataOverview pulls={pulls} />}
        </>
      )}
    </Page>
  )
}

function DataOverview({ pulls }: { pulls: number }) {
  const [range, setRange] = useState(thisMonth)
  return (
    <View>
      <Calendar start={range.startDate} end={range.endDate} onChange={setRange} contentStyle={styles.calendar} />
      <CookDataRender title={translate('数据概览')} range={range} refreshTrigger={pulls} />
    </View>
  )
}

function offerWayToTop({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
  const showToTop = nativeEvent.contentOffset.y >= 1.5 * (windowHeight() - 200)
  if (showToTop !== getState().store?.showToTop) dispatch({ type: 'store/updateState', payload: { showToTop } })
}

/** The phone's model and address go out with every request. */
async function tellPhone() {
  const ip = await getIpAddress().catch(() => '')
  dispatch({ type: 'app/updateState', payload: { phoneModel: device.model, ip } })
}

const styles = StyleSheet.create({
  content: { paddingBottom: 12 },
  calendar: { paddingHorizontal: 16 },
  welcome: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 260, height: 220 },
  greeting: { marginTop: 12, color: SECONDARY_COLOR, fontSize: 16, textAlign: 'center' },
})
