/*
 * Pays an order that exists already. The order is loaded by the route's id for its amount and its
 * way to pay, and the user may pick another way. The button hands way and id to usePayment, which
 * runs the wallet and finally goes back to the previous screen.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useLoad } from '@/components/hooks/useLoad'
import { useRight } from '@/components/hooks/useRight'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { Auth, checkAuthority } from '@/core/auth'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { getOrderDetail } from '@/services/orders'

import { cardsStyle } from '../CardList'
import { PayWays } from './PayWays'
import { usePayment } from './usePayment'
import { isPayWay } from './wallets'

export function Repay({ route }: ScreenProps<'Repay'>) {
  const { orderId } = route.params
  const [chosen, setChosen] = useState<string>()
  const { data, loading, failed, reload } = useLoad(getOrderDetail, orderId, {
    ready: Boolean(orderId),
    tell: 'top',
    fallback: translate('获取订单详情失败'),
  })
  // The user's pick wins, then the way that the loaded order names; wxpay is only the default
  // while there is no order. A loaded order without a payment code leaves this undefined, so no
  // way is marked and buy turns to alipay.
  const way = chosen ?? (data ? data.payment?.paymentCode : 'wxpay') ?? undefined
  // With no leavesAtOnce, the screen stays for a second after every ending.
  const { pay } = usePayment({ leave: goBack, keepsToast: ['wxpay unreachable', 'alipay unreachable'] })
  const mayBuy = useRight(Auth.购买授权次数)
  // mayBuy only decides whether the button is there; the right is checked once more at the press
  // itself.
  const buy = () =>
    checkAuthority(Auth.购买授权次数) ? pay(isPayWay(way) ? way : 'alipay', orderId) : tip(translate('抱歉，您没有购买的权限'))

  const button = <Button type="linearGradient" title={translate('立即购买')} track={{ eventName: '立即购买', payWay: way }} onPress={buy} />
  return (
    <Page scrolls refreshing={loading} onRefresh={reload} contentStyle={cardsStyle} footer={mayBuy && button}>
      <Text style={styles.amount}>
        <Text style={styles.sign}>¥</Text>
        {data?.order?.orderTotalAmount}
      </Text>
      <PayWays value={way} onChange={setChosen} />
      {failed && !data && <EmptyView type="reload" onReloadPress={reload} />}
    </Page>
  )
}

const styles = StyleSheet.create({
  amount: { marginVertical: 32, color: TEXT_COLOR, fontSize: 40, lineHeight: 48, fontWeight: 'bold', textAlign: 'center' },
  sign: { fontSize: 24 },
})
