/*
 * Shows the app's logo, name and version above a list that leads to the legal texts, starts an
 * update check and tells the time zone. The name also reacts to touch: five quick taps fetch the
 * device id, and the state that holds the id is what opens and closes the dialog. The tap counter
 * sits in a ref instead, as nothing drawn depends on it.
 */
import { useRef, useState } from 'react'
import { Image, Pressable, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, PALE_GREY_COLOR, TITLE_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { CustomHeader } from '@/components/page/CustomHeader'
import { getAppBuild } from '@/core/appBuild'
import { getENV } from '@/core/environment'
import { navigate } from '@/core/navigation'
import { getUTCTimeZone } from '@/i18n/timeZoneText'
import { isChinese, translate } from '@/i18n/translate'
import { device, getDeviceId } from '@/platform/device/device'

import { checkVersion } from '../update/checkVersion'
import { DeviceIdDialog } from './DeviceIdDialog'

/**
 * Names the environment in the label unless it is PROD, then adds the app version, the platform's
 * build and the app's own build. With 1.2.0, 34 and 7 the text ends in "V1.2.0(34)(7)".
 */
function getVersionInfo(): string {
  const environment = getENV()
  const label = translate('版本 {{slot0}}', { slot0: environment === 'PROD' ? '' : environment })
  return `${label} V${device.appVersion}(${device.platformBuild})(${getAppBuild()})`
}

export function About() {
  const taps = useRef({ count: 0, last: 0 })
  // Undefined means that no dialog is open. Closing sets it back, so the id is fetched anew after
  // the next five taps.
  const [deviceId, setDeviceId] = useState<string>()
  const { run } = useAction()

  async function tapName() {
    const now = Date.now()
    const { count, last } = taps.current
    // A tap more than 500 ms after the previous one starts again at 1, as does the very first,
    // whose `last` is 0. Only the gaps matter, not the total: five taps 400 ms apart take 1600 ms
    // and still reach 5.
    taps.current = { count: now - last > 500 ? 1 : count + 1, last: now }
    if (taps.current.count < 5) return
    // Reset before the wait, so a sixth quick tap counts as 1 and doesn't ask for the id again.
    taps.current.count = 0
    setDeviceId(await getDeviceId())
  }

  // Titles stay untranslated here because they double as React keys; they are translated when
  // drawn. The other fields of a row are spread onto its pressable, so a new one must be a prop
  // that TrackedPressable takes.
  const rows = [
    { title: '服务协议', onPress: () => navigate('Agreement', { type: 'agreement' }) },
    { title: '隐私政策', onPress: () => navigate('Agreement', { type: 'policy' }) },
    { title: '检查更新', track: { eventName: translate('检查更新') }, onPress: () => void run(() => checkVersion({ silent: false })) },
  ]

  return (
    <View style={styles.page}>
      <CustomHeader />
      <Image source={require('@/assets/pictures/login_logo.png')} style={styles.logo} />
      <Pressable accessibilityLabel="Zerapan" onPress={() => void tapName()}>
        <Image
          source={isChinese() ? require('@/assets/pictures/app_name.png') : require('@/assets/pictures/app_name_en.png')}
          style={styles.name}
        />
      </Pressable>
      <Text style={styles.version}>{getVersionInfo()}</Text>
      <View style={styles.list}>
        {rows.map(({ title, ...press }) => (
          <TrackedPressable key={title} {...press} style={styles.row}>
            <Text style={styles.label}>{translate(title)}</Text>
            <Icon name="chevron-right" size={16} color="#999" />
          </TrackedPressable>
        ))}
        <View style={styles.row}>
          <Text style={styles.label}>{translate('当前时区')}</Text>
          <Text style={styles.value}>{getUTCTimeZone()}</Text>
        </View>
      </View>
      {deviceId !== undefined && <DeviceIdDialog deviceId={deviceId} close={() => setDeviceId(undefined)} />}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', backgroundColor: '#fff' },
  logo: { width: 60, height: 60, marginTop: 36 },
  name: { width: 80, height: 24, marginTop: 12 },
  version: { marginTop: 8, marginBottom: 36, color: PALE_GREY_COLOR, fontSize: 13 },
  list: { alignSelf: 'stretch', borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  label: { color: TITLE_COLOR, fontSize: 15 },
  value: { color: PALE_GREY_COLOR, fontSize: 14 },
})
