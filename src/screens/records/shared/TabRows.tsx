/*
 * Offers two looks for a row of tabs: folder tabs that join the content below, and words with a
 * line under the current one. Neither keeps the choice itself; the current tab follows from
 * `value`, and a press just hands its key to `onChange`, so the row changes when the parent passes
 * the new value back. Both translate the labels and use the source label as React key, since `Key`
 * may be of any type; labels within a row must therefore differ.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { fitWords } from '@/components/basics/fitWords'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

/** Labels are source texts. A press on the current tab is told too. */
export type TabsProps<Key> = { tabs: readonly { key: Key; label: string }[]; value: Key; onChange: (key: Key) => void }

/**
 * `ground` colours the tabs that are not current; `radius` rounds the row as well as the edges
 * around the current tab.
 */
const looks = {
  inBox: { height: 44, radius: 12, fontSize: 14, ground: '#EBEDF2' },
  ofPage: { height: 52, radius: 16, fontSize: 16, ground: '#FFF3EC' },
}

/** Tabs of equal width; the current one is white, and so of one piece with what stands below it. */
export function FolderTabs<Key>({ tabs, value, onChange, look = 'inBox' }: TabsProps<Key> & { look?: keyof typeof looks }) {
  const { height, radius, fontSize, ground } = looks[look]
  const current = tabs.findIndex(({ key }) => key === value)
  // The neighbours round the lower corner that faces the current tab. With three tabs and the
  // middle one current, the first rounds its bottom right and the third its bottom left.
  const shapeOf = (index: number): ViewStyle =>
    index === current
      ? { borderTopLeftRadius: radius, borderTopRightRadius: radius, backgroundColor: '#fff' }
      : {
          borderBottomLeftRadius: index === current + 1 ? radius : 0,
          borderBottomRightRadius: index === current - 1 ? radius : 0,
          backgroundColor: ground,
        }
  // Behind each leaf lies the opposite colour, which shows through its rounded corners: `ground`
  // beside the top of the current tab, white below its neighbours. With one colour for both, the
  // curves would vanish.
  return (
    <View role="tablist" style={[styles.folder, { height, borderTopLeftRadius: radius, borderTopRightRadius: radius }]}>
      {tabs.map(({ key, label }, index) => (
        <TrackedPressable
          key={label}
          role="tab"
          aria-selected={index === current}
          onPress={() => onChange(key)}
          style={[styles.fill, { backgroundColor: index === current ? ground : '#fff' }]}
        >
          <View style={[styles.leaf, shapeOf(index)]}>
            <Text {...fitWords(translate(label))} style={[styles.label, { fontSize }, index === current && styles.front]}>
              {translate(label)}
            </Text>
          </View>
        </TrackedPressable>
      ))}
    </View>
  )
}

/** Tabs as wide as their words; the current one is underlined. */
export function LineTabs<Key>({ tabs, value, onChange, style }: TabsProps<Key> & { style?: StyleProp<ViewStyle> }) {
  // The line is positioned absolutely inside its word, so it takes no room and moves to another
  // tab without shifting the labels.
  return (
    <View role="tablist" style={[styles.row, style]}>
      {tabs.map(({ key, label }) => (
        <TrackedPressable
          key={label}
          role="tab"
          aria-selected={key === value}
          hitSlop={6}
          onPress={() => onChange(key)}
          style={styles.word}
        >
          <Text {...fitWords(translate(label))} style={[styles.label, key === value && styles.underlined]}>
            {translate(label)}
          </Text>
          {key === value && <View style={styles.underline} />}
        </TrackedPressable>
      ))}
    </View>
  )
}

/**
 * `label` serves both rows. Folder tabs put the size from `looks` after it, which replaces the 14
 * given here.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  folder: { flexDirection: 'row', overflow: 'hidden' },
  leaf: { flex: 1, justifyContent: 'center', paddingHorizontal: 4 },
  label: { color: SECONDARY_COLOR, fontSize: 14, textAlign: 'center' },
  front: { color: TEXT_COLOR, fontWeight: 'bold' },
  row: { flexDirection: 'row', flexShrink: 1, gap: 20 },
  word: { flexShrink: 1, maxWidth: 150, minHeight: 36, justifyContent: 'center', paddingVertical: 4 },
  underlined: { color: ACCENT_COLOR, fontWeight: '500' },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 2, borderRadius: 1, backgroundColor: ACCENT_COLOR },
})
