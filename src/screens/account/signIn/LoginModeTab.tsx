/*
 * Draws a row of equally wide tabs and reports the place of the pressed one. It keeps no state:
 * the parent's `index` decides which tab looks selected, so a press shows only once the parent has
 * passed the new index back.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { isChinese } from '@/i18n/translate'

/**
 * `index` counts from 0 into `titles`. The titles also serve as React keys, so they must differ
 * from each other.
 */
type Props = { titles: string[]; index: number; setIndex: (index: number) => void }

/** Equal tabs for the ways to say who one is. */
export const LoginModeTab = ({ titles, index, setIndex }: Props) => (
  <View role="tablist" style={styles.tabs}>
    {titles.map((title, place) => {
      // The bar is drawn under each tab and only coloured under the selected one, so the titles
      // keep their height when the selection moves.
      const isSelected = place === index
      return (
        <TrackedTouchable key={title} accessibilityRole="tab" aria-selected={isSelected} onPress={() => setIndex(place)} style={styles.tab}>
          <Text style={[styles.title, { fontSize: isChinese() ? 16 : 13.5 }, isSelected && styles.selected]}>{title}</Text>
          <View style={[styles.bar, isSelected && styles.selectedBar]} />
        </TrackedTouchable>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: 4 },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'flex-end' },
  title: { color: SLATE_COLOR, lineHeight: 20, textAlign: 'center' },
  selected: { color: TEXT_COLOR, fontWeight: 'bold' },
  bar: { width: 28, height: 3, marginTop: 8, borderRadius: 2 },
  selectedBar: { backgroundColor: ACCENT_COLOR },
})
