/*
 * Draws a name with a count and its unit, as one row of a list. `CountRow` keeps the name and the
 * children for itself and passes the rest on to `Count`, which brings its own default unit and can
 * also stand alone.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

type CountProps = {
  /**
   * Missing, null or negative leaves the unit alone; 0 is printed, but in the hint colour. The
   * number brings its own space, so the translated unit is trimmed: 3 gives `3 次`.
   */
  count?: number | null
  /** A source text. */
  unit?: string
}

/** A number of runs, lit when there were any. */
export const Count = ({ count, unit = '次' }: CountProps) => (
  <Text style={styles.unit}>
    <Text style={count ? styles.some : styles.none}>{typeof count === 'number' && count >= 0 ? `${count} ` : ''}</Text>
    {translate(unit).trim()}
  </Text>
)

/** What was counted, and how often; `children` end the row. */
export const CountRow = ({ name, children, ...count }: CountProps & { name?: string | null; children?: ReactNode }) => (
  <View role="listitem" style={styles.row}>
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    <Count {...count} />
    {children}
  </View>
)

export const RowDivider = () => <View style={styles.divider} />

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: 48, alignItems: 'center', gap: 8 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 14 },
  some: { color: ACCENT_COLOR, fontSize: 15, fontWeight: 'bold' },
  none: { color: HINT_COLOR, fontSize: 15 },
  unit: { color: SECONDARY_COLOR, fontSize: 13 },
  divider: { height: ONE_PIXEL, backgroundColor: BORDER_COLOR },
})
