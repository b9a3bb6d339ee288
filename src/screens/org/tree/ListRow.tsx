import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

/** A row with an organisation or a store, for lists in which some lead further and some don't. */
export const ListRow = ({ onPress, children }: { onPress?: () => void; children: ReactNode }) =>
  onPress ? (
    <TrackedTouchable onPress={onPress} style={styles.row}>
      {children}
    </TrackedTouchable>
  ) : (
    <View style={styles.row}>{children}</View>
  )

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    height: 68,
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
})
