/*
 * Lets the user pick a network by name: the phone's own on top, the others within reach below.
 * Both are read once the location permission is on, and again whenever the Wi-Fi status changes.
 * They are kept in separate states, so the quick answer shows before the slow one. A tap hands the
 * name to the callback in the route's parameters and closes the page.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, CARD, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import type { AccessPoint } from '@/platform/contracts'
import { wifi } from '@/platform/device/wifi'

import { useWiFi } from './useWiFi'

// What the phone won't tell is left out.
const 获取当前wifi = () => wifi.currentName().catch(() => null)
/**
 * A failed scan counts as one that found nothing. Levels of -40 and -70 sort as -40, -70, and the
 * Set keeps the first place of a name that several access points share.
 */
const 获取当前wifi列表 = () => wifi.accessPoints().then(namesOf, () => [])

/** Each network once, the strongest first. Hidden ones have to be typed. */
const namesOf = (points: AccessPoint[]) => [...new Set([...points].sort((a, b) => b.level - a.level).flatMap(({ name }) => name || []))]

export function SelectWiFi({ route: { params } }: ScreenProps<'SelectWiFi'>) {
  const { wifiStatus, locationPermission } = useWiFi()
  const mayRead = locationPermission === 'on'
  const [joined, setJoined] = useState<string | null>()
  // The status is stored with the names to tell whether they stem from a scan under the present
  // status or an earlier one.
  const [heard, setHeard] = useState<{ names: string[]; wifiStatus: string }>()
  useEffect(() => {
    if (!mayRead) return
    // Set by the cleanup, so a slow answer from an earlier status can't overwrite a newer one.
    let isOver = false
    void 获取当前wifi().then((name) => isOver || setJoined(name))
    // The scan takes a while; the phone's own network doesn't wait for it.
    void 获取当前wifi列表().then((names) => isOver || setHeard({ names, wifiStatus }))
    return () => void (isOver = true)
  }, [mayRead, wifiStatus])
  // Falsy when the permission or Wi-Fi is off, or the name is unknown. An old `joined` may remain
  // in the state then, but it isn't shown.
  const current = mayRead && wifiStatus === 'on' && joined
  // The phone's own network is taken out, as it already has its place on top.
  const nearby = ((mayRead && heard?.names) || []).filter((name) => name !== current)
  const { isInFront } = useAction()
  const onSelect = (name: string) => {
    // A second tap while the page is closing must not call goBack again, as that could close the
    // form beneath as well.
    if (!isInFront()) return
    params.onSelect(name)
    goBack()
  }

  // With no names to show, 'empty' means that the permission is off or that the scan for the
  // present status has ended. Otherwise an answer is still to come, and the page shows 'loading'.
  return (
    <Page scrolls contentStyle={styles.content}>
      {current ? (
        <View style={CARD}>
          <NetworkRow name={current} isCurrent onPress={onSelect} />
        </View>
      ) : null}
      <Text role="heading" style={styles.heading}>
        {translate('网络')}
      </Text>
      <View style={CARD}>
        {nearby.map((name, index) => (
          <View key={index} style={index > 0 && styles.divided}>
            <NetworkRow name={name} onPress={onSelect} />
          </View>
        ))}
      </View>
      {!nearby.length && <EmptyView type={locationPermission === 'off' || heard?.wifiStatus === wifiStatus ? 'empty' : 'loading'} />}
    </Page>
  )
}

/**
 * The lock and the waves look the same for every network; they say nothing about its protection or
 * strength.
 */
const NetworkRow = ({ name, isCurrent, onPress }: { name: string; isCurrent?: boolean; onPress: (name: string) => void }) => (
  <TrackedTouchable onPress={() => onPress(name)} style={styles.row}>
    {isCurrent && <Icon name="check" size={16} color={ACCENT_COLOR} />}
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
    <Icon name="lock" size={16} color={SECONDARY_COLOR} />
    <Icon name="wifi" size={18} color={SECONDARY_COLOR} />
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  content: { gap: 10, padding: 12 },
  heading: { marginTop: 8, marginHorizontal: 4, color: SECONDARY_COLOR, fontSize: 14 },
  divided: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  row: { height: 52, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 16 },
})
