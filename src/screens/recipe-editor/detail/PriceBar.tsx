/*
 * Puts a price, or the word for free, beside a button whose props come from the caller.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { splitPrice } from '@/core/numbers'
import { translate } from '@/i18n/translate'

/**
 * Compared as text, so only exactly this spelling counts as free; '0' would be shown as a price.
 * The purchase flow relies on the same constant to skip its question.
 */
export const FREE = '0.00'

/** What a recipe of the mall costs, beside the button that takes it. */
export function PriceBar({ price, ...button }: ComponentProps<typeof Button> & { price?: string | null }) {
  // The dot is added only when there are cents. The caller's props are spread after the button's
  // type and before its wrapper style, so a caller can change the first but not the second.
  const [yuan, cents] = splitPrice(price)
  return (
    <View style={styles.bar}>
      {price === FREE ? (
        <Text style={[styles.price, styles.free]}>{translate('免费')}</Text>
      ) : (
        <Text style={styles.price}>
          ￥<Text style={styles.yuan}>{yuan}</Text>
          {cents ? `.${cents}` : ''}
        </Text>
      )}
      <Button type="linearGradient" {...button} wrapperStyle={styles.button} />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  price: { flex: 1, color: ACCENT_COLOR, fontSize: 15, fontWeight: 'bold' },
  free: { fontSize: 20 },
  yuan: { fontSize: 24 },
  button: { width: '50%', borderRadius: 24 },
})
