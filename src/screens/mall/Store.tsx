import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native'

import { EmptyView } from '@/components/page/EmptyView'
import { List } from '@/components/lists/List'
import type { ListHandle } from '@/components/lists/ListProps'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HEIGHT, ONE_PIXEL, TITLE_COLOR } from '@/components/basics/theme'
import { isLogin } from '@/core/auth'
import { currentSignIn } from '@/core/signIn'
import { dispatch, getState } from '@/core/state'
import { device, getIpAddress } from '@/platform/device/device'
import { MainTop } from '@/screens/org/shared/MainTop'
import { queryMessageCenterUnreadCount } from '@/services/push'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { MessageCenterButton } from './MessageCenterButton'

const farDown = 1.5 * (HEIGHT - 200)

export function Store() {
  const stores = useStore(({ app }) => app.storeList)
  const signedIn = useStore(({ user }) => Boolean(user.userInfo.userUid))
  const isPersonal = useIsPersonalSpace()
  const list = useRef<ListHandle>(null)

  useEffect(() => {
    dispatch({ type: 'store/updateState', payload: { showToTop: false, onToTop: () => list.current?.scrollToOffset({ offset: 0 }) } })
  }, [])
  useEffect(() => {
    if (signedIn) void tellPhone()
  }, [signedIn])
  useFocusEffect(
    useCallback(() => {
      if (!isLogin()) return
      void dispatch({ type: 'app/getUnread' })
      void countReports()
    }, []),
  )

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const showToTop = nativeEvent.contentOffset.y >= farDown
    if (showToTop !== getState().store?.showToTop) dispatch({ type: 'store/updateState', payload: { showToTop } })
  }

  return (
    <View style={styles.page}>
      <MainTop extraRightContent={isPersonal || !signedIn ? undefined : <MessageCenterButton />} />
      <List
        ref={list}
        data={signedIn ? stores : []}
        keyExtractor={({ storeId }) => storeId}
        onScroll={onScroll}
        ListEmptyComponent={<EmptyView />}
        renderItem={({ item }) => (
          <View style={styles.row}>
            <Text style={styles.name}>{item.storeName}</Text>
          </View>
        )}
      />
    </View>
  )
}

/** The phone's model and address go out with every request. */
async function tellPhone() {
  const ip = await getIpAddress().catch(() => '')
  dispatch({ type: 'app/updateState', payload: { phoneModel: device.model, ip } })
}

/** Marks unread reports of the last year. */
async function countReports() {
  const to = new Date()
  to.setHours(23, 59, 59, 999)
  const from = new Date(to)
  from.setFullYear(to.getFullYear() - 1)
  from.setHours(0, 0, 0, 0)
  const merchantId = getState().user?.chefInfo.merchantId ?? ''
  const signIn = currentSignIn()
  const answer = await queryMessageCenterUnreadCount({ merchantId, from: from.getTime(), to: to.getTime() }).catch(() => undefined)
  if (signIn !== currentSignIn()) return
  dispatch({ type: 'app/updateState', payload: { reportUnread: answer?.code === 0 && (answer.data?.count ?? 0) > 0 } })
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  row: { paddingVertical: 16, paddingHorizontal: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  name: { color: TITLE_COLOR, fontSize: 15 },
})
