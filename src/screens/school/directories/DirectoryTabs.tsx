/*
 * Draws the bar of tabs above the course list: a fixed tab for everything, then one scrolling tab
 * per top directory. It holds no state; the parent says through `chosenId` which tab is marked and
 * through `openId` whose caret points up. The two are independent, so a pressed tab can show its
 * panel while another stays marked until a choice is confirmed.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, DIVIDER_COLOR, MUTED_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import type { CourseDirectory, DirectoryId } from '@/services/courses'

/**
 * Shared with the screen, which adds it to the bar's position to place the panel, so a change here
 * moves both together.
 */
export const TABS_HEIGHT = 48

type Props = {
  directories: CourseDirectory[]
  /** The directory that the list is narrowed to, or to a part of. */
  chosenId?: DirectoryId
  /** The one whose panel shows. */
  openId?: DirectoryId
  onPressAll: () => void
  onPressDirectory: (directory: CourseDirectory) => void
}

/** "全部", and beside it the top directories. */
export const DirectoryTabs = ({ directories, chosenId, openId, onPressAll, onPressDirectory }: Props) => (
  <View role="tablist" style={styles.row}>
    <Tab name={translate('全部')} isMarked={chosenId === undefined} onPress={onPressAll} />
    <View style={styles.divider} />
    <ScrollView horizontal showsHorizontalScrollIndicator={false} keyboardShouldPersistTaps="handled" style={styles.scrolled}>
      {directories.map((directory) => {
        // Compares top-level ids, so a choice further down, such as `[1, 12]`, marks the tab of 1.
        const isMarked = directory.id === chosenId
        return (
          <Tab key={directory.id} name={directory.name ?? ''} isMarked={isMarked} onPress={() => onPressDirectory(directory)}>
            <Icon name={directory.id === openId ? 'caret-up' : 'caret-down'} size={12} color={isMarked ? ACCENT_COLOR : MUTED_COLOR} />
          </Tab>
        )
      })}
    </ScrollView>
    <LinearGradient
      pointerEvents="none"
      colors={['#00000000', '#0000001A']}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.fade}
    />
  </View>
)

type TabProps = { name: string; isMarked: boolean; onPress: () => void; children?: ReactNode }

/**
 * The label holds the name and the bar, while the caret is its sibling, so the bar centres under
 * the name alone.
 */
const Tab = ({ name, isMarked, onPress, children }: TabProps) => (
  <TrackedTouchable role="tab" aria-selected={isMarked} onPress={onPress} style={styles.tab}>
    <View style={styles.label}>
      <Text style={[styles.name, isMarked && styles.markedName]}>{name}</Text>
      {isMarked && <View style={styles.bar} />}
    </View>
    {children}
  </TrackedTouchable>
)

/**
 * `label` stretches to the tab's full height so that `bar` sits 4 above the lower edge of the row.
 * `fade` lies over the last 10 points of the scrolling tabs, and its gradient takes no touches so
 * that presses still reach them.
 */
const styles = StyleSheet.create({
  row: { height: TABS_HEIGHT, flexDirection: 'row', paddingLeft: 4 },
  divider: { alignSelf: 'center', width: ONE_PIXEL, height: 16, backgroundColor: DIVIDER_COLOR },
  scrolled: { flex: 1 },
  fade: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 10 },
  tab: { height: TABS_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 3, paddingHorizontal: 12 },
  label: { alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  name: { color: SECONDARY_COLOR, fontSize: 15 },
  markedName: { color: ACCENT_COLOR, fontWeight: '500' },
  bar: { position: 'absolute', bottom: 4, width: 18, height: 3, borderRadius: 2, backgroundColor: ACCENT_COLOR },
})
