/*
 * Draws a row of equally wide tabs and reports the key of a pressed one. It holds no state: the
 * caller passes the current key as `value` and has to pass a new one after `onChange`, or the
 * white tab stays where it was. Colours, heights and margins come from one of two named looks,
 * laid over the shared styles.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { fitText } from '@/platform/views/fitText'

import { Text } from '../basics/Text'
import { ACCENT_COLOR, PAGE_COLOR, SECONDARY_COLOR, SLATE_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props<Key> = {
  /**
   * Keys are compared with `===` but serve React as strings, so 1 and '1' in one strip would
   * collide.
   */
  tabs: { key: Key; title: Translated }[]
  value: Key
  /**
   * Called for a press on the current tab too.
   */
  onChange: (key: Key) => void
  /**
   * The names are taken from `looks`, so an entry added there can be chosen here at once.
   */
  look?: keyof typeof looks
  track?: false
  style?: StyleProp<ViewStyle>
}

/** Tabs of equal width in a grey groove; the current one is white. */
export function SegmentTabs<Key>({ tabs, value, onChange, look = 'inSheet', track, style }: Props<Key>) {
  const own = looks[look]
  return (
    <View role="tablist" style={[styles.groove, own.groove, style]}>
      {tabs.map(({ key, title }) => (
        <TrackedTouchable
          key={String(key)}
          track={track}
          accessibilityRole="tab"
          aria-selected={key === value}
          onPress={() => onChange(key)}
          style={[styles.tab, own.tab, key === value && styles.currentTab]}
        >
          <Text {...fitText} style={[styles.title, own.title, key === value && own.current]}>
            {title}
          </Text>
        </TrackedTouchable>
      ))}
    </View>
  )
}

/**
 * Every look needs the same four styles, since the component reads each of them whichever look is
 * chosen.
 */
const looks = {
  inSheet: StyleSheet.create({
    groove: { marginHorizontal: 16, borderRadius: 8, backgroundColor: PAGE_COLOR },
    tab: { height: 32, borderRadius: 6 },
    title: { color: SECONDARY_COLOR, fontSize: 14 },
    current: { color: ACCENT_COLOR, fontWeight: 'bold' },
  }),
  ofPage: StyleSheet.create({
    groove: { margin: 12, marginTop: 4, borderRadius: 10, backgroundColor: '#EEF0F3' },
    tab: { height: 40, borderRadius: 8 },
    title: { color: SLATE_COLOR, fontSize: 15 },
    current: { color: TEXT_COLOR, fontWeight: 'bold' },
  }),
}

/**
 * `flex: 1` gives the tabs equal widths whatever their titles; the padding of 3 leaves the groove
 * visible around the white tab.
 */
const styles = StyleSheet.create({
  groove: { flexDirection: 'row', padding: 3 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6 },
  currentTab: { backgroundColor: '#fff' },
  title: { maxWidth: '100%' },
})
