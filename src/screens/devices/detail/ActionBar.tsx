/*
 * Draws the toolbar for a device's actions, with a "more" popover for those that don't get a place
 * of their own. Which action goes where is decided beforehand and arrives as bar and menu. A press
 * on either kind ends in the same onPress callback with the action's name, so the owner needs just
 * one handler.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { translate } from '@/i18n/translate'

import type { DeviceAction } from './deviceActions'

/**
 * The Record type demands an entry for each DeviceAction, so a new action doesn't compile until it
 * has a look here. Event names are kept apart from the action names because some differ: 次数明细 is
 * tracked as 运行明细. The isWide flag has an effect only in the bar; menu entries use just the icon.
 */
const looks: Record<DeviceAction, { eventName: string; icon: ReactNode; isWide?: true }> = {
  分配次数: { eventName: '分配授权次数', icon: <Icon name="arrow-down" size={20} /> },
  收回次数: { eventName: '收回权限次数', icon: <Icon name="arrow-up" size={20} /> },
  次数明细: { eventName: '运行明细', icon: <IconFont name="list" size={20} /> },
  分配时长: { eventName: '分配时长', icon: <IconFont name="clock" size={20} /> },
  设备停复机: { eventName: '设备停复机', icon: <Icon name="lock" size={20} />, isWide: true },
  解绑设备: { eventName: '解绑设备', icon: <IconFont name="delete" size={20} />, isWide: true },
}

type Props = { bar: DeviceAction[]; menu: DeviceAction[]; deviceCgid: string; onPress: (action: DeviceAction) => void }

export function ActionBar({ bar, menu, deviceCgid, onPress }: Props) {
  // An action's name doubles as its translation key, so renaming an action also changes which text
  // is looked up.
  const label = (title: string) => (
    <Text numberOfLines={2} style={styles.label}>
      {translate(title)}
    </Text>
  )
  return (
    <View role="toolbar" style={styles.bar}>
      {bar.map((action) => (
        <TrackedTouchable
          key={action}
          track={{ eventName: looks[action].eventName, deviceCgid }}
          onPress={() => onPress(action)}
          style={[styles.entry, looks[action].isWide && styles.wide]}
        >
          {looks[action].icon}
          {label(action)}
        </TrackedTouchable>
      ))}
      {menu.length > 0 && (
        <PopoverProvider
          forceUp
          hitSlop={0}
          track={{ eventName: '更多', deviceCgid }}
          buttons={menu.map((action) => ({ title: translate(action), customIcon: looks[action].icon, onPress: () => onPress(action) }))}
          style={styles.entry}
        >
          <IconFont name="more" size={20} />
          {label('更多')}
        </PopoverProvider>
      )}
    </View>
  )
}

/**
 * The wide style follows entry in the style array and so overrides its flex. With three plain and
 * two wide entries the row is split into 3 + 2.4 = 5.4 shares, of which a wide one gets 1.2.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', marginHorizontal: -12 },
  entry: { flex: 1, minHeight: 44, alignItems: 'center', gap: 5, paddingHorizontal: 2 },
  wide: { flex: 1.2 },
  label: { maxWidth: '100%', color: SECONDARY_COLOR, fontSize: 11, lineHeight: 14, textAlign: 'center' },
})
