import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { type Route, TabBar, type TabBarItemProps, type TabBarProps } from 'react-native-tab-view'

import { TrackedPressable } from '@/components/basics/Tracked'
import type { Translated } from '@/core/translated'

import { Text } from '../basics/Text'
import { BORDER_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '../basics/theme'

export type TabRoute = Route & {
  title?: Translated
  /** A count or a short text, raised after the title. */
  supText?: string | number | null
}

type TabStripRenderer = <R extends TabRoute>(props: TabBarProps<R>) => ReactElement

/**
 * The tab strip of the app's tab views. It is the renderer itself, which takes settings of the strip as well;
 * called without a tab view's inputs it gives the renderer.
 */
export function renderTabBar<R extends TabRoute>(props: TabBarProps<R>): ReactElement
export function renderTabBar(options?: { noGap?: boolean }): TabStripRenderer
export function renderTabBar(props: object = {}): ReactElement | TabStripRenderer {
  return 'navigationState' in props ? <TabStrip {...(props as TabBarProps<TabRoute>)} /> : renderTabBar
}

const TabStrip = ({ layout, ...props }: TabBarProps<TabRoute>) => (
  <TabBar
    // Until the tab view has measured itself, so that the first drawing has its tabs in place.
    layout={layout.width ? layout : { ...layout, width: WIDTH }}
    gap={0}
    style={styles.strip}
    indicatorStyle={styles.indicator}
    renderTabBarItem={({ key, ...tab }) => <Tab key={key} {...tab} />}
    {...props}
  />
)

function Tab({ route, navigationState, defaultTabWidth, style, onPress, onLongPress, onLayout }: TabBarItemProps<TabRoute>) {
  const isSelected = navigationState.routes[navigationState.index]?.key === route.key
  return (
    <TrackedPressable
      track={false}
      role="tab"
      aria-selected={isSelected}
      onPress={onPress}
      onLongPress={onLongPress}
      onLayout={onLayout}
      style={[styles.tab, { width: defaultTabWidth }, style]}
    >
      <View style={styles.label}>
        <Text style={[styles.title, isSelected && styles.selected]}>{route.title}</Text>
        {route.supText != null && <Text style={styles.supText}>{route.supText}</Text>}
      </View>
    </TrackedPressable>
  )
}

const styles = StyleSheet.create({
  strip: {
    minHeight: 40,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER_COLOR,
    backgroundColor: '#fff',
    boxShadow: 'none',
    elevation: 0,
    shadowOpacity: 0,
  },
  indicator: { height: 3, borderRadius: 2, backgroundColor: '#FF8336' },
  tab: { minHeight: 40, alignItems: 'center', justifyContent: 'center', paddingVertical: 7, paddingHorizontal: 8 },
  label: { flexDirection: 'row' },
  title: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 15, textAlign: 'center' },
  selected: { color: TEXT_COLOR, fontWeight: 'bold' },
  supText: { marginTop: -3, marginLeft: 2, color: SECONDARY_COLOR, fontSize: 10 },
})
