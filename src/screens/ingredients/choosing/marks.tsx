/*
 * Draws the small signs beside an item, a feeding mark and a coloured dot for its origin, and the
 * legend that explains them. Legend skips entries that are false, so a caller can write a
 * condition in front of an entry. Each meaning is also a React key and must occur once per legend.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { CustomizedEnum, type LibraryIngredient } from '@/services/recipes/ingredients'

import { FeedingMark } from '../shared/FeedingMark'

/**
 * Asks for the one field it needs, so code that holds no whole row can use it. Every value other
 * than System counts as not official.
 */
export const isOfficial = ({ customized }: Pick<LibraryIngredient, 'customized'>) => customized === CustomizedEnum.System

export const OriginDot = ({ official }: { official: boolean }) => (
  <View style={[styles.dot, official ? styles.official : styles.merchant]} />
)

/** Whether the machine feeds an item, and whose it is. */
export const Marks = ({ row }: { row: LibraryIngredient }) => (
  <>
    {row.auto ? <FeedingMark auto /> : null}
    <OriginDot official={isOfficial(row)} />
  </>
)

/** Says what the marks mean. */
export const Legend = ({ entries }: { entries: ({ mark: ReactNode; meaning: string } | false)[] }) => (
  <View style={styles.legend}>
    {entries
      .filter((entry) => entry !== false)
      .map(({ mark, meaning }) => (
        <View key={meaning} style={styles.entry}>
          {mark}
          <Text style={styles.meaning}>{meaning}</Text>
        </View>
      ))}
  </View>
)

const styles = StyleSheet.create({
  dot: { width: 7, height: 7, borderRadius: 4 },
  official: { backgroundColor: '#FC9153' },
  merchant: { backgroundColor: 'rgba(40, 139, 253, 0.7)' },
  legend: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  meaning: { color: SECONDARY_COLOR, fontSize: 12 },
})
