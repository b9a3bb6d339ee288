/*
 * Shows the open device as a set of tabs, chosen by the user's rights and by whether the device is
 * a Bluetooth stove. The record is loaded here, above the tabs, so that the info tab and the
 * recipe tab's sync callback work on the same load. Tab index, title scrolling and the tab view
 * follow one clamped index. Leaving the screen empties the recipe lists in the store, and deleting
 * the device leaves it altogether.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, DIVIDER_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useRight } from '@/components/hooks/useRight'
import { UnderlinedTab } from '@/components/page/UnderlinedTab'
import { askToDelete } from '@/components/popups/askUser'
import { Auth } from '@/core/auth'
import { dispatch } from '@/core/state'
import { isChinese, translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { delDevice } from '@/services/devices'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { isBluetoothStove } from '../deviceFacts'
import { useCurrentDevice } from '../shared/currentDevice'
import { LocalRecipe } from '../storeRecipes/LocalRecipe'
import { Control } from '../stove/Control'
import { Recipe } from '../stove/Recipe'
import { BaseInfo, useDeviceRecord } from './BaseInfo'
import { leaveRemovedDevice } from './leaveRemovedDevice'

export function DeviceDetail() {
  const device = useCurrentDevice()
  const record = useDeviceRecord()
  const isPersonal = useIsPersonalSpace()
  const quota = useStore(({ runAccredit }) => runAccredit.defaultArrearsQuota)
  // With no dependencies the cleanup runs only on unmount, so switching tabs keeps the lists.
  // Without it, the next device opened would start with this one's recipes, which useDeviceRecord
  // also counts.
  useEffect(() => () => void dispatch({ type: 'runAccredit/updateState', payload: { newAddRecipe: [], deviceRecipeList: [] } }), [])

  const isStove = isBluetoothStove(device)
  // useRight has to stand left of &&, here and in the routes below. As a hook it must run on each
  // render, which a short circuit on isStove would prevent.
  const mayDelete = useRight(Auth.删除设备) && isStove
  // The first tab is always present, so the list is never empty. The second and third need a stove
  // and the fourth needs the opposite, so there are at most three tabs.
  const routes = [
    { key: 'first', title: '基本信息', isPresent: true },
    { key: 'second', title: '菜谱管理', isPresent: useRight(Auth.菜谱管理) && isStove },
    { key: 'third', title: '设备控制', isPresent: useRight(Auth.设备控制) && isStove },
    { key: 'fourth', title: '设备菜谱', isPresent: useRight(Auth.我的设备设备菜谱管理) && !isStove && device.enableRecipeManageSection },
  ].filter(({ isPresent }) => isPresent)
  const [chosen, setIndex] = useState(0)
  // Tabs can vanish when rights or device facts change. If the third was chosen (2) and two
  // remain, the index becomes 1 instead of pointing past the end.
  const index = Math.min(chosen, routes.length - 1)

  // What is left after the three checks is the fourth tab. It excludes the second and third, so
  // when present it sits at index 1. Its content is rendered only while it is current and is
  // unmounted when the user goes back to the first.
  const renderScene = ({ route: { key } }: { route: { key: string } }) => {
    if (key === 'first') return <BaseInfo {...record} />
    if (key === 'second') return <Recipe />
    if (key === 'third') return <Control />
    return index === 1 && <LocalRecipe onSynced={record.reload} />
  }
  // Only three tabs with translated titles are squeezed; Chinese titles keep their normal size.
  const isCrowded = routes.length > 2 && !isChinese()
  // The divisor is at least 1, so a lone tab gives 0 / 1 = 0 and not NaN. With three tabs the
  // progress runs 0, 0.5, 1.
  const renderTabBar = () => (
    <View style={styles.bar}>
      <ScrolledTitles progress={index / Math.max(1, routes.length - 1)}>
        {routes.map(({ key, title }, at) => (
          <UnderlinedTab
            key={key}
            title={translate(title)}
            count={key === 'fourth' ? device.recipeSum : undefined}
            isCurrent={at === index}
            fitsTitle={isCrowded}
            onPress={() => setIndex(at)}
            style={isCrowded && styles.narrowTab}
            titleStyle={isCrowded && styles.smallTitle}
          />
        ))}
      </ScrolledTitles>
      {mayDelete && <DeleteButton deviceCgid={device.deviceCgid} />}
    </View>
  )

  return (
    <View style={styles.page}>
      {!device.isFront && !isPersonal && <NoticeBand text={translate('每台设备允许运行授权次数欠费 {{time}} 次', { time: quota })} />}
      <TabView navigationState={{ routes, index }} onIndexChange={setIndex} renderScene={renderScene} renderTabBar={renderTabBar} />
    </View>
  )
}

/** Titles that don't all fit move along with the current tab, from 0 at the first to 1 at the last, so that its neighbours show. */
function ScrolledTitles({ progress, children }: { progress: number; children: ReactNode }) {
  const row = useRef<ScrollView>(null)
  // Kept in a ref because the sizes are needed only at the next scroll and shouldn't cause a
  // render.
  const widths = useRef({ view: 0, titles: 0 })
  // Scrolls by the share of the overflow that matches the progress: titles 500 wide in a view of
  // 300 overflow by 200, so the middle of three tabs scrolls to 100. Titles that fit give a
  // negative difference, which is cut to 0. New sizes alone don't scroll; only a new progress
  // does.
  useEffect(() => {
    const { view, titles } = widths.current
    row.current?.scrollTo({ x: Math.max(0, titles - view) * progress })
  }, [progress])
  return (
    <ScrollView
      ref={row}
      role="tablist"
      horizontal
      showsHorizontalScrollIndicator={false}
      onLayout={({ nativeEvent }) => (widths.current.view = nativeEvent.layout.width)}
      onContentSizeChange={(width) => (widths.current.titles = width)}
      contentContainerStyle={styles.tabs}
    >
      {children}
    </ScrollView>
  )
}

/**
 * The device is left only after the awaited deletion, and the button is disabled while that runs,
 * so a second tap can't ask again.
 */
function DeleteButton({ deviceCgid }: { deviceCgid: string }) {
  const { run, running } = useAction({ cover: 'toast', title: translate('正在删除设备...') })
  const remove = () =>
    run(async (wait) => {
      await wait(delDevice({ deviceCgid }))
      await leaveRemovedDevice(deviceCgid, translate('删除成功！'))
    })
  const ask = () => askToDelete(translate('是否删除该设备？'), remove, { title: translate('删除提示') })
  return (
    <TrackedTouchable disabled={running} onPress={ask} style={styles.delete}>
      <View style={styles.separator} />
      <Text style={styles.deleteText}>{translate('删除')}</Text>
      <IconFont name="delete" size={16} color={SECONDARY_COLOR} />
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  bar: { flexDirection: 'row', borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  tabs: { paddingHorizontal: 4 },
  narrowTab: { maxWidth: 92, paddingHorizontal: 5 },
  smallTitle: { fontSize: 13 },
  delete: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingRight: 16 },
  separator: { width: 1, height: 14, marginRight: 8, backgroundColor: DIVIDER_COLOR },
  deleteText: { color: SECONDARY_COLOR, fontSize: 14 },
})
