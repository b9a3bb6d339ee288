/*
 * Lists the user's orders in two tabs, those waiting for payment and those of the past, each with
 * its own paged list. Switching tabs reads the newly shown list again. Opening an order notes its
 * id, and on return that one order is fetched and its states are merged into its row, which keeps
 * the scroll position; a return with no noted id refreshes the waiting list.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useOnReturn } from '@/components/hooks/useIsInFront'
import { FactCard } from '@/components/lists/Facts'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { renderTabBar } from '@/components/page/renderTabBar'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { getOrderDetail, getOrderList, GoodsType, type OrderRow, OrderStatus } from '@/services/orders'

import { CardList } from '../CardList'
import { GoodsLine } from './GoodsLine'
import { isInState, OrderStatus2 } from './orderStates'

const useOrders = (orderSubState: string[], ready: boolean) =>
  usePagedList(getOrderList, { orderSubState }, { ready, uniqKey: 'orderId', tell: 'top', fallback: translate('获取订单数据失败') })

export function OrderList() {
  const [index, setIndex] = useState(0)
  const [wasPastOpened, setPastOpened] = useState(false)
  const waiting = useOrders([OrderStatus.ToBePay], true)
  // The past orders aren't requested until their tab is first opened; the flag then stays true, so
  // switching back doesn't turn the list off.
  const past = useOrders([OrderStatus.Cancel, OrderStatus.Finish, OrderStatus.Closed], wasPastOpened)
  const switchTo = (next: number) => {
    // A press on the open tab does nothing, which spares a needless refresh.
    if (next === index) return
    setIndex(next)
    if (next === 1) setPastOpened(true)
    void (next === 0 ? waiting : past).handleRefresh()
  }

  // Back from an order, only that one is read again: the list stays where the user left it.
  const openedId = useRef<string>(undefined)
  const open = (orderId: string) => {
    openedId.current = orderId
    navigate('OrderDetail', { orderId })
  }
  const readAgain = async (orderId: string) => {
    const answer = await getOrderDetail(orderId).catch(() => undefined)
    // On a failed read the id stays noted, so the next return tries this order again.
    if (!answer) return
    // Another order may have been opened while this answer was on its way; its id must not be
    // wiped.
    if (openedId.current === orderId) openedId.current = undefined
    if (answer.code !== 0 || !answer.data?.order) return
    const states = { orderSubState: answer.data.order.orderSubState, refundState: answer.data.refund?.refundState }
    const shown = index === 0 ? waiting : past
    // Copies just the two states and keeps the row's other fields and place. An order cancelled
    // from the waiting tab therefore stays there, now labelled '已取消', until that list is
    // refreshed.
    shown.handleUpdateList((rows) => rows.map((row) => (row.orderId === orderId ? { ...row, ...states } : row)))
  }
  useOnReturn(() => void (openedId.current ? readAgain(openedId.current) : waiting.handleRefresh()))

  // The order counts: switchTo and readAgain take index 0 for the waiting list, while renderScene
  // goes by the key 'first'.
  const routes = [
    { key: 'first', title: translate('待支付') },
    { key: 'second', title: translate('历史订单') },
  ]
  return (
    <Page>
      <TabView
        navigationState={{ index, routes }}
        onIndexChange={switchTo}
        renderTabBar={renderTabBar}
        renderScene={({ route }) => <Orders rows={route.key === 'first' ? waiting : past} onOpen={open} />}
      />
    </Page>
  )
}

/**
 * On an error the empty component isn't passed at all, which leaves that case to CardList.
 * Otherwise an empty list shows the loading view first and the hint to buy once loading has ended.
 */
const Orders = ({ rows, onOpen }: { rows: ReturnType<typeof useOrders>; onOpen: (orderId: string) => void }) => (
  <CardList
    rows={rows}
    onEndReachedThreshold={0.3}
    keyExtractor={({ orderId }, index) => `${orderId}-${index}`}
    renderItem={({ item }) => <OrderCard order={item} onPress={() => onOpen(item.orderId)} />}
    {...(!rows.hasError && { ListEmptyComponent: !rows.loading ? <NoOrders /> : <EmptyView type="loading" /> })}
  />
)

const NoOrders = () => (
  <View style={styles.empty}>
    <EmptyView emptyText={translate('您今天还没有下单')} style={styles.emptyPicture} />
    <Button type="plain" title={translate('去购买')} onPress={() => navigate('ServiceMall')} wrapperStyle={styles.buy} />
  </View>
)

function OrderCard({ order: { orderSubState, orderAmount, orderGoods }, onPress }: { order: OrderRow; onPress: () => void }) {
  const goods = orderGoods?.[0]
  // Anything but 0 counts as a pack, a missing packageType too. Duration is tested before it for
  // the kind, so goods sold by time get the 'time' picture whatever their packageType.
  const isPack = goods?.packageType !== 0
  const kind = goods?.goodsType === GoodsType.ByDuration ? 'time' : isPack ? 'pkg' : 'count'
  const state = (
    <Text style={[styles.state, isInState(orderSubState, 'ToBePay') && styles.waiting]}>{OrderStatus2[String(orderSubState)]}</Text>
  )
  return (
    <FactCard title={translate('Morvel官方商城')} value={state} onPress={onPress}>
      <GoodsLine goods={goods} kind={kind} specs={goods?.goodsSpecs} amount={orderAmount} quantity={isPack ? 'x 1' : ''} />
    </FactCard>
  )
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 60 },
  emptyPicture: { flex: 0, flexBasis: 'auto' },
  buy: { minWidth: 140, height: 40 },
  state: { color: HINT_COLOR, fontSize: 13, fontWeight: 'normal' },
  waiting: { color: ACCENT_COLOR },
})
