/*
 * Shows a single order: cover, name, number, price and a choice of payment ways above a price bar.
 * Everything about the recipe comes from the route's params, so nothing is loaded here. The one
 * piece of state is the payment way, which the Select writes and the bar's tracking data carries
 * along.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Select } from '@/components/forms/Select'
import { Page } from '@/components/page/Page'
import { payWay as payWays } from '@/core/constants'
import type { ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { RecipeCover } from '@/screens/recipes/shared/RecipeCover'

import { PriceBar } from './PriceBar'

/**
 * The keys have to match the values in payWays, since each entry looks up its icon by value; a new
 * way of paying needs an entry here too. The paths are written out because React Native's bundler
 * resolves require only for literal strings.
 */
const icons = { wxpay: require('@/assets/pictures/pay_wechat.png'), alipay: require('@/assets/pictures/pay_alipay.png') }

/** What an order for one recipe of the mall would be. Its button only tells analytics; recipes are bought on their own page. */
export function BuyRecipe({ route }: ScreenProps<'BuyRecipe'>) {
  const { recipeId, recipeName, recipeImages, goodsPrice } = route.params.data
  // Empty until the Select reports a value through onChange; 'wxpay' is handed to it separately as
  // initValue.
  const [payWay, setPayWay] = useState('')
  const pay = translate('确认支付')
  // Used twice below, beside the name and as the sum, so both show the same text. A missing price
  // leaves just the currency sign.
  const price = `¥ ${goodsPrice ?? ''}`
  return (
    <Page scrolls contentStyle={styles.content} footer={<PriceBar price={goodsPrice} title={pay} track={{ eventName: pay, payWay }} />}>
      <View style={[CARD, styles.order]}>
        <View style={styles.row}>
          <RecipeCover recipe={{ recipeImage: recipeImages?.[0] }} width={50} height={50} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.text}>
              {recipeName}
            </Text>
            <Text numberOfLines={1} style={styles.number}>
              {joinPieces(translate('编号：'), recipeId)}
            </Text>
          </View>
          <Text style={[styles.text, styles.strong]}>{price}</Text>
        </View>
        <View style={styles.row}>
          <Text style={styles.text}>{translate('支付金额')}</Text>
          <Text style={[styles.text, styles.strong, styles.sum]}>{price}</Text>
        </View>
      </View>
      <Text style={[styles.text, styles.strong, styles.heading]}>{translate('支付方式')}</Text>
      <Select
        data={payWays.map(({ name, value }) => ({ name: translate(name), value, icon: icons[value] }))}
        initValue="wxpay"
        value={payWay}
        onChange={setPayWay}
      />
    </Page>
  )
}

/**
 * The texts column takes the width left between cover and price, so a long name is cut to one line
 * instead of pushing the price out.
 */
const styles = StyleSheet.create({
  content: { gap: 10, padding: 12 },
  order: { gap: 18, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  texts: { flex: 1, gap: 4 },
  text: { color: TEXT_COLOR, fontSize: 15 },
  number: { color: HINT_COLOR, fontSize: 12 },
  strong: { fontWeight: 'bold' },
  sum: { fontSize: 18 },
  heading: { marginTop: 6, marginLeft: 4 },
})
