/*
 * Writes a change as a short label and a signed percentage, colored by its direction. The caller
 * picks the colors and the period compared with, and ratioText words the number.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR } from '@/components/basics/theme'
import { isChinese, translate } from '@/i18n/translate'

import { ratioText } from './metrics'

/**
 * Chinese has its own terms; every other language starts from the short English form, which still
 * passes through translate.
 */
const labels = { Seq: { chinese: '环比', short: 'MoM' }, Yoy: { chinese: '同比', short: 'YoY' } }

export const trendLabel = (against: keyof typeof labels) => translate(labels[against][isChinese() ? 'chinese' : 'short'])

type Props = { against: keyof typeof labels; ratio?: number | null; colors: { rise: string; fall: string } }

/** How a figure has changed since the period before, or since a year ago. */
export const Trend = ({ against, ratio, colors }: Props) => (
  <Text style={styles.trend}>
    {trendLabel(against)} <Text style={{ color: ratio && ratio < 0 ? colors.fall : colors.rise }}>{ratioText(ratio)}</Text>
  </Text>
)

const styles = StyleSheet.create({
  trend: { color: HINT_COLOR, fontSize: 11, textAlign: 'center' },
})
