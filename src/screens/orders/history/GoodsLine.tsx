/*
 * Lays out one bought item in a row: picture, name with specs, and amount with quantity. It
 * decides nothing about the kind of goods; OrderList and OrderDetail work out the kind, specs and
 * amount and pass them in. An empty specs or quantity leaves its line out, so callers can pass
 * null or ''.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import type { OrderGoods, Price } from '@/services/orders'

import { type GoodsKind, GoodsPicture } from '../GoodsPicture'
import { yuanText } from '../texts'

type Props = { goods?: OrderGoods; kind: GoodsKind; specs?: string | null; amount?: Price | null; quantity: string }

/** What an order has bought. */
export const GoodsLine = ({ goods, kind, specs, amount, quantity }: Props) => (
  <View style={styles.line}>
    <GoodsPicture kind={kind} imageKey={goods?.goodsDefaultImg} />
    <View style={styles.about}>
      <Text numberOfLines={2} style={styles.main}>
        {goods?.goodsName}
      </Text>
      {specs ? <Text style={styles.small}>{specs}</Text> : null}
    </View>
    <View style={styles.figures}>
      <Text style={styles.main}>{yuanText(amount)}</Text>
      {quantity ? <Text style={styles.small}>{quantity}</Text> : null}
    </View>
  </View>
)

/**
 * `about` takes the spare width, so a long name is cut after two lines and doesn't push the
 * figures out of the row.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  about: { flex: 1, gap: 4 },
  figures: { alignItems: 'flex-end', gap: 4 },
  main: { color: TEXT_COLOR, fontSize: 15 },
  small: { color: HINT_COLOR, fontSize: 13 },
})
