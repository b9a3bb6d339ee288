/*
 * Draws one tab of a bar: a title, an optional count in smaller type, and a short line under the
 * current one. It keeps no state, so the parent decides which tab is current and changes that in
 * `onPress`.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

/**
 * A `count` of 0 is shown, while null and undefined leave the number out, as the test is `!= null`
 * and not truthiness.
 */
type Props = { title: string; count?: number | null; isCurrent: boolean; onPress: () => void }

/** A tab that is as wide as its title, for a bar that holds a button too. */
export const TitleTab = ({ title, count, isCurrent, onPress }: Props) => (
  <TrackedTouchable accessibilityRole="tab" aria-selected={isCurrent} onPress={onPress} style={styles.tab}>
    <Text numberOfLines={1} style={[styles.title, isCurrent && styles.current]}>
      {title}
      {count != null && <Text style={styles.count}> {count}</Text>}
    </Text>
    {isCurrent && <View style={styles.line} />}
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  tab: { flexShrink: 1, height: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  title: { color: SECONDARY_COLOR, fontSize: 15 },
  current: { color: TEXT_COLOR, fontWeight: 'bold' },
  count: { color: HINT_COLOR, fontSize: 11, fontWeight: 'normal' },
  line: { position: 'absolute', bottom: 3, width: 22, height: 3, borderRadius: 2, backgroundColor: ACCENT_COLOR },
})
