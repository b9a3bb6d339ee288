/*
 * Shows one order as the server last reported it, with a heading, a refund block, the goods and
 * the payment facts. readOrder fetches the record and sets the server clock, standingOf picks the
 * heading and refund block, and the cards below take their parts of the same record. While an
 * order waits for payment the heading holds the countdown and the buttons to cancel or pay.
 * Cancelling, pulling, coming back to the app and a countdown that has run out all lead to a new
 * read; no state is changed locally.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CARD, GREEN_COLOR, HINT_COLOR, PRIMARY_COLOR, RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { useFirstLoadToast } from '@/components/hooks/useLoadingToast'
import { usePull } from '@/components/hooks/usePull'
import { Fact, FactCard } from '@/components/lists/Facts'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { askBefore } from '@/components/popups/askUser'
import { Auth } from '@/core/auth'
import { navigate, type ScreenProps } from '@/core/navigation'
import { toast } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { useAppStateChange } from '@/core/useAppStateChange'
import { i18nProxy, translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { cancelOrder, getOrderDetail, GoodsType, type Price, type RunServerOrder } from '@/services/orders'

import { cardsStyle } from '../CardList'
import { runsText, timeText, yuanText } from '../texts'
import { Countdown } from './Countdown'
import { GoodsLine } from './GoodsLine'
import { standingOf } from './orderStates'
import { 时差计算 } from './serverClock'

const payWayNames: Record<string, string> = i18nProxy({
  offline: '货到付款',
  alipay: '支付宝',
  wxpay: '微信支付',
  predeposit: '余额支付',
  unionpay: '银联',
  employee_card: '员工卡支付',
})

async function readOrder(orderId: string): Promise<RunServerOrder> {
  const answer = await getOrderDetail(orderId)
  const record = dataOf(answer)
  // Sets the offset that serverTime adds for Countdown. A header 5 seconds ahead of the phone
  // gives about 5000, which later answers leave alone; a header that can't be parsed leaves 0, so
  // the next answer is tried.
  时差计算(answer.headers.date)
  // An answer without a record becomes {}, which is truthy, so the page can tell it from a failed
  // first read, where `data` is still unset.
  return record ?? {}
}

/** Every payment ends here, and only what the server answers is shown. */
export function OrderDetail({ route }: ScreenProps<'OrderDetail'>) {
  const { orderId } = route.params
  // Once the time to pay is up each second reads again; the user needn't read of the same failure each time.
  const [isRetry, setRetry] = useState(false)
  const { data, loading, failed, reload } = useLoad(readOrder, orderId, {
    ready: Boolean(orderId),
    onReturn: true,
    tell: isRetry ? 'quiet' : 'top',
    fallback: translate('获取订单详情失败'),
  })
  const { run, isInFront } = useAction({ tell: 'top', fallback: translate('取消订单失败'), sends: true })
  // Countdown calls this each second after the end. The check of `loading` keeps a new read from
  // starting while one is under way, and isInFront stops the reads while another screen, such as
  // Repay, covers this one.
  const readOver = async () => {
    if (loading || !isInFront()) return
    // The first read after the end reports its failure at the top; the tick after that finds
    // `failed` true and reads quietly.
    setRetry(failed)
    await reload()
    // Reset after the read, so that a later pull by the user reports its failure again.
    setRetry(false)
  }
  useFirstLoadToast(loading)
  const pull = usePull(reload)
  // The wallet's notice needs a moment to reach the server.
  useAppStateChange({ onActive: () => toast({ title: translate('加载中'), duration: 1, onClose: () => void reload() }) })

  const cancel = () =>
    run(async (wait) => {
      // The order is read again only once the server has taken the cancellation; if this rejects,
      // the refresh below is skipped.
      await wait(cancelOrder({ orderId, cancelReason: '' }))
      pull.onRefresh()
    })

  // Before the first answer the empty record has no state, so standingOf finds neither a heading
  // nor a refund block.
  const record = data ?? {}
  const { heading, refundBlock } = standingOf(record)
  // A heading without a note means an order that waits to be paid: ToBePay is the one entry in
  // orderStates that has none. A new heading added there without a note would also get the
  // countdown and the pay buttons here. Once a new read brings a heading with a note, Countdown
  // unmounts and its timer ends. A failed read replaces the cards with the reload view only when
  // there is no earlier data to keep.
  return (
    <Page scrolls {...pull} contentStyle={cardsStyle}>
      {heading && (
        <View style={styles.heading}>
          <Text style={styles.title}>{translate(heading.title)}</Text>
          <Text style={styles.note}>
            {heading.note ? translate(heading.note) : <Countdown addTime={record.order?.addTime} onOver={() => void readOver()} />}
          </Text>
          {!heading.note && <WaitingButtons onCancel={cancel} onPay={() => navigate('Repay', { orderId })} />}
        </View>
      )}
      {refundBlock && (
        <View style={styles.refund}>
          <Icon size={18} {...(refundBlock.isWarning ? { name: 'warning', color: RED_COLOR } : { name: 'check', color: GREEN_COLOR })} />
          <Text style={styles.refundLabel}>{translate(refundBlock.label)}</Text>
          <Total label={translate('退款金额')} amount={record.refund?.refundAmount} />
        </View>
      )}
      {failed && !data ? (
        <EmptyView type="reload" onReloadPress={reload} />
      ) : (
        <>
          <Goods {...record} />
          <Information {...record} />
        </>
      )}
    </Page>
  )
}

function WaitingButtons({ onCancel, onPay }: { onCancel: () => Promise<unknown>; onPay: () => void }) {
  // Nothing is sent until the user confirms; onCancel then runs as the popup's own press handler.
  const askToCancel = () =>
    askBefore({
      title: translate('提示'),
      message: translate('确定要取消该订单吗?'),
      yes: { title: translate('确定'), color: PRIMARY_COLOR, onPress: onCancel },
    })
  // Gives a button its title and uses the same text as the tracked event name, so the two can't
  // drift apart.
  const named = (title: Translated) => ({ title, track: { eventName: title }, wrapperStyle: styles.button })
  return (
    <Authorization auth={Auth.购买授权次数}>
      <View style={styles.buttons}>
        <Button type="soft" {...named(translate('取消订单'))} onPress={askToCancel} />
        <Button type="plain" {...named(translate('马上支付'))} onPress={onPay} />
      </View>
    </Authorization>
  )
}

/**
 * Shows the first goods entry alone; the subtotal comes from the order, not from that entry.
 */
function Goods({ order, orderGoods }: RunServerOrder) {
  const goods = orderGoods?.[0]
  const isPack = goods?.packageType === 1
  const isTime = goods?.goodsType === GoodsType.ByDuration
  // Each kind counts in another field. One pack of 100 runs shows 'x1' with the 100 runs in the
  // specs, while 5 single runs show 'x5' and no specs.
  const quantity = isTime ? goods.goodsQuantity : isPack ? order?.orderTotalGoodsQuantity : order?.orderTotalRunQuantities
  return (
    <FactCard title={translate('Morvel官方商城')}>
      <GoodsLine
        goods={goods}
        kind={isPack ? 'pkg' : isTime ? 'time' : 'count'}
        specs={isPack ? runsText(order?.orderTotalRunQuantities) : isTime ? goods.goodsSpecs : null}
        amount={isPack ? goods.goodsTotalAmount : goods?.goodsAmount}
        quantity={`x${quantity ?? ''}`}
      />
      <Total label={translate('小计')} amount={order?.orderTotalAmount} />
    </FactCard>
  )
}

/**
 * The amount is nested in the label's Text, so the two flow as one line and align right together.
 */
const Total = ({ label, amount }: { label: string; amount?: Price | null }) => (
  <Text style={styles.total}>
    {label} <Text style={styles.amount}>{yuanText(amount)}</Text>
  </Text>
)

/**
 * The paid amount is the order's total, not a figure of the payment record. The refund time has a
 * row only when the order carries a refund.
 */
const Information = ({ order, payment, buyer, refund }: RunServerOrder) => (
  <FactCard title={translate('订单信息')}>
    <Fact label={translate('订单编号')} value={order?.orderSN} />
    <Fact label={translate('下单时间')} value={timeText(order?.addTime)} />
    <Fact label={translate('支付时间')} value={timeText(payment?.paymentTime)} />
    <Fact label={translate('支付方式')} value={payWayNames[payment?.paymentCode ?? '']} />
    <Fact label={translate('支付金额')} value={`￥${order?.orderTotalAmount ?? ''}`} />
    <Fact label={translate('购买账号')} value={buyer?.submitUserName} />
    <Fact label={translate('支付账号')} value={payment?.payUserName} />
    <Fact label={translate('支付流水')} value={payment?.paymentSN} />
    {refund && <Fact label={translate('退款时间')} value={timeText(refund.refundTime)} />}
  </FactCard>
)

const styles = StyleSheet.create({
  heading: { ...CARD, gap: 8, paddingVertical: 22, paddingHorizontal: 16 },
  title: { color: TEXT_COLOR, fontSize: 21, fontWeight: 'bold', textAlign: 'center' },
  note: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 12 },
  button: { flex: 1, height: 44 },
  refund: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: 8, padding: 16 },
  refundLabel: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  total: { flexShrink: 1, color: HINT_COLOR, fontSize: 13, textAlign: 'right' },
  amount: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
})
