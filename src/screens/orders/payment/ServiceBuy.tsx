/*
 * Confirms a purchase and pays for it. The route's params hold the whole purchase, which is a
 * pack, a duration or a number of runs; the rows, the amount and the order are all derived from
 * it, and the way to pay is the only state kept here. A press goes to orderAndPay, which submits
 * the order, opens the wallet and in the end replaces this screen with the order's detail.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import { replace, type ScreenProps } from '@/core/navigation'
import { splitPrice } from '@/core/numbers'
import { tipTop } from '@/core/popup'
import { isChinese, translate } from '@/i18n/translate'
import { getRunServerGoodsDetail, type PayWay } from '@/services/orders'

import { cardsStyle } from '../CardList'
import { timeUnitEnumToChinese } from '../durationLabels'
import { GoodsTitle } from '../GoodsPicture'
import { withUnit, yuanText } from '../texts'
import { PayWays } from './PayWays'
import { amountOf, orderFor } from './purchase'
import { usePayment } from './usePayment'

const titles = { pkg: '次数流量包', time: '按时长计费', count: '按次数计费' }

export function ServiceBuy({ route: { params: purchase } }: ScreenProps<'ServiceBuy'>) {
  const { type, selectedGood: goods } = purchase
  useTitle(translate(titles[type]))
  const [way, setWay] = useState<PayWay>('wxpay')
  // Replacing the screen, instead of pushing another, keeps the back button from leading to a
  // purchase that was ordered already. The endings in leavesAtOnce skip the second of waiting.
  // After "alipay reported" the screen waits, and the toast may run out its three seconds.
  const { orderAndPay } = usePayment({
    leave: (orderId) => replace('OrderDetail', { orderId }),
    leavesAtOnce: ['wxpay reported', 'wxpay unreachable', 'alipay paidBefore'],
    keepsToast: ['alipay reported'],
  })

  const isTime = type === 'time'
  // For a pack this is the number of runs inside it, not the number of packs, which orderFor sets
  // to 1.
  const quantity = type === 'pkg' ? purchase.selectedPkg.goodsSpecs : purchase.times
  const amount = amountOf(purchase)
  // The two parts are split because they are shown in different sizes. A missing whole part shows
  // as 0, and without decimals the point is left out too.
  const [whole = '0', decimals] = splitPrice(amount)
  const footer = (
    <>
      <Text style={styles.amount}>
        ￥<Text style={styles.whole}>{whole}</Text>
        {decimals && `.${decimals}`}
      </Text>
      <Button
        type="pill"
        title={translate('确认支付')}
        track={{ eventName: '确认支付', payWay: way }}
        onPress={() => orderAndPay(orderFor(purchase, way))}
        wrapperStyle={styles.button}
      />
    </>
  )

  // Only duration goods have a row for the spec. It joins number and unit, without a space in
  // Chinese and with one in other languages, and shows goodsSpecs when the goods have no unit.
  return (
    <Page scrolls contentStyle={cardsStyle} footer={footer} footerStyle={styles.footer}>
      <FormRows>
        {type === 'pkg' ? (
          <PackTitle groupId={goods.goodsId} packId={purchase.selectedPkg.goodsId} />
        ) : (
          <GoodsTitle kind={type} imageKey={goods.goodsImage} name={isTime ? goods.goodsName : translate('按次计费')} />
        )}
        <FormRow label={translate(isTime ? '购买份数' : '购买次数')} value={withUnit(quantity, isTime ? '份' : '次')} />
        {isTime && (
          <FormRow
            label={translate('套餐规格')}
            value={
              goods.goodsSpecUnit
                ? [goods.goodsSpecQty, timeUnitEnumToChinese(goods.goodsSpecUnit)].join(isChinese() ? '' : ' ')
                : (goods.goodsSpecs ?? '')
            }
          />
        )}
        <FormRow label={translate('支付金额')} value={yuanText(amount)} />
      </FormRows>
      <Text style={styles.caption}>{translate('支付方式')}</Text>
      <PayWays value={way} onChange={setWay} />
    </Page>
  )
}

/** Reads the group afresh, and warns when it has lost the pack. */
function PackTitle({ groupId, packId }: { groupId: string; packId: string }) {
  const { data: group } = useLoad(getRunServerGoodsDetail, groupId, {
    fallback: translate('获取数据失败'),
    // A null group, or one without a pack list, counts as having lost the pack as well.
    onData: (loaded) => {
      if (!loaded?.pkgGroup?.some(({ goodsId }) => goodsId === packId)) tipTop(translate('流量包被删除请重新选择'))
    },
  })
  // The title is drawn at once and fills in when the group arrives, since the route carries only
  // the ids needed to look it up.
  return <GoodsTitle kind="pkg" imageKey={group?.imageDetails?.[0]?.image_path} name={group?.goodsName} />
}

const styles = StyleSheet.create({
  caption: { marginTop: 8, marginLeft: 16, color: SECONDARY_COLOR, fontSize: 14 },
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  amount: { color: ACCENT_COLOR, fontSize: 16, fontWeight: 'bold' },
  whole: { fontSize: 26 },
  button: { flexShrink: 1, minWidth: 140 },
})
