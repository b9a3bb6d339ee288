/*
 * Draws one row of a ranking, with a bar whose width is the share of `value` in `scale`.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { clamp } from '@/core/numbers'
import { joinPieces } from '@/i18n/joinPieces'

type Props = {
  name: string
  value: number
  /** The value that fills the whole track. */
  scale: number
  unit?: string
}

/** A row of a ranking: its name and its value over a bar. */
export function RankBar({ name, value, scale, unit = '' }: Props) {
  // A scale of zero or less gives an empty bar instead of a division by zero. The clamp keeps the
  // bar within its track: 50 on a scale of 55 fills about 91 %, 60 fills all of it, and -5
  // nothing. The text beside the name still shows the value as it came.
  const share = scale > 0 ? clamp(value / scale, 0, 1) : 0
  return (
    <View role="listitem" style={styles.row}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.value}>{joinPieces(value, unit)}</Text>
      </View>
      <View style={styles.track}>
        <LinearGradient
          colors={['#FFB066', ACCENT_COLOR]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.bar, { width: `${share * 100}%` }]}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { gap: 6, paddingVertical: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 13 },
  value: { color: TEXT_COLOR, fontSize: 14, fontWeight: '500' },
  track: { height: 8, borderRadius: 4, backgroundColor: PAGE_COLOR, overflow: 'hidden' },
  bar: { height: 8, borderRadius: 4 },
})
