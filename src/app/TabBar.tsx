/*
 * Draws the bar below the tabs and decides what a press does: scroll the store page up, ask for a
 * sign-in or change the tab. The store page shares its state through the `store` slice:
 * `showToTop` says whether the first tab turns into a button to the top, and `onToTop` is the
 * callback to run. Which tabs there are is settled in `Main`; this draws whatever routes it is
 * given.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs'
import { StyleSheet, View } from 'react-native'

import { Animation, CONSTANTS } from '@/components/basics/Animation'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ONE_PIXEL, PALE_GREY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { isLogin } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

import type { TabName } from './Main'

/**
 * The `Record` type makes the compiler ask for an entry for each tab. The paths are written out
 * because the bundler resolves `require` at build time and can't follow a computed one.
 */
const looks: Record<TabName, { label: string; picture: number; selected: number }> = {
  Store: {
    label: '首页',
    picture: require('@/assets/pictures/tab_store.png'),
    selected: require('@/assets/pictures/tab_store_selected.png'),
  },
  MyRecipe: {
    label: '菜谱管理（缩）',
    picture: require('@/assets/pictures/tab_recipe.png'),
    selected: require('@/assets/pictures/tab_recipe_selected.png'),
  },
  Devices: {
    label: '我的设备（缩）',
    picture: require('@/assets/pictures/tab_devices.png'),
    selected: require('@/assets/pictures/tab_devices_selected.png'),
  },
  DataCenter: {
    label: '数据中心（缩）',
    picture: require('@/assets/pictures/tab_data.png'),
    selected: require('@/assets/pictures/tab_data_selected.png'),
  },
  Account: {
    label: '我的',
    picture: require('@/assets/pictures/tab_account.png'),
    selected: require('@/assets/pictures/tab_account_selected.png'),
  },
}

export function TabBar({ state, navigation, insets }: BottomTabBarProps) {
  const showToTop = useStore(({ store }) => store.showToTop)
  // A function kept in the store by the page that scrolls; it may be missing, hence the optional
  // call below.
  const onToTop = useStore(({ store }) => store.onToTop)

  function press(name: TabName, isSelected: boolean) {
    // Doesn't ask whether the tab is selected: coming from another tab while the flag is set both
    // scrolls the page up and opens it.
    if (name === 'Store' && showToTop) {
      onToTop?.()
      // Cleared at once, so that the usual picture returns without waiting for the scrolling to
      // end.
      dispatch({ type: 'store/updateState', payload: { showToTop: false } })
    }
    // Signed out, a press on any tab but Store opens the sign-in and leaves the selection as it
    // was; with the tabs that `Main` shows then, that is Account. A press on the selected tab does
    // nothing more.
    if (name !== 'Store' && !isLogin()) navigate('Login')
    else if (!isSelected) navigation.navigate(name)
  }

  // The bottom inset is added as padding, so the buttons keep their 49 points above the system's
  // own bar.
  return (
    <View role="tablist" style={[styles.bar, { paddingBottom: insets.bottom }]}>
      {state.routes.map(({ key, name }, index) => {
        // `state.index` counts within the routes shown, not within the full table of tabs.
        const isSelected = index === state.index
        const { label, picture, selected } = looks[name as TabName]
        // The arrow needs all three: on another tab the plain store picture shows, even while the
        // flag is set.
        const toTop = name === 'Store' && isSelected && showToTop
        // The arrow replaces the text too, so the tab's name is then given as an accessibility
        // label; otherwise the visible text names it.
        return (
          <TrackedTouchable
            key={key}
            accessibilityRole="tab"
            aria-selected={isSelected}
            accessibilityLabel={toTop ? translate(label) : undefined}
            onPress={() => press(name as TabName, isSelected)}
            style={styles.button}
          >
            {toTop ? (
              <Animation enter={CONSTANTS.BOUNCE_IN}>
                <Picture fit="contain" source={require('@/assets/pictures/tab_to_top.png')} style={styles.toTop} />
              </Animation>
            ) : (
              <>
                <Picture fit="contain" source={isSelected ? selected : picture} style={styles.picture} />
                <Text style={[styles.label, isSelected && styles.selected]}>{translate(label)}</Text>
              </>
            )}
          </TrackedTouchable>
        )
      })}
    </View>
  )
}

/**
 * Equal `flex` shares the width evenly, whether two tabs are shown or five.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderTopWidth: ONE_PIXEL, borderTopColor: '#ECECEC', backgroundColor: '#fff' },
  button: { flex: 1, height: 49, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 22, height: 22 },
  toTop: { width: 36, height: 36 },
  label: { marginTop: 3, color: PALE_GREY_COLOR, fontSize: 10 },
  selected: { color: ACCENT_COLOR },
})
