/*
 * Draws a strip of tabs that share its width and marks the one at `index`. It holds no state: a
 * press only calls the tab's `onPress`, and the mark moves when the caller passes another `index`.
 */
import { StyleSheet, View } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { UnderlinedTab } from '@/components/page/UnderlinedTab'
import type { Translated } from '@/core/translated'

type Props = { tabs: { title: Translated; onPress: () => void }[]; index: number }

/**
 * The title is the key, so no two tabs may have the same one.
 */
export const UnderlinedTabs = ({ tabs, index }: Props) => (
  <View role="tablist" style={styles.strip}>
    {tabs.map(({ title, onPress }, at) => (
      <UnderlinedTab
        key={title}
        title={title}
        isCurrent={at === index}
        fitsTitle
        onPress={onPress}
        style={styles.tab}
        titleStyle={styles.title}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR, backgroundColor: '#fff' },
  tab: { flex: 1, paddingVertical: 8, paddingHorizontal: 8 },
  title: { lineHeight: 18 },
})
