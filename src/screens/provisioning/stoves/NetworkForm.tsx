/*
 * Asks for the name and password of the Wi-Fi network that a stove is to join. Both texts belong
 * to the parent and come back as props after each change; just the visibility of the password is
 * kept here. The name can be typed or, outside iOS, picked on the SelectWiFi screen. The button
 * for the next step opens up when both texts are acceptable and the parent has no refusal.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { NoticeBand } from '@/components/basics/NoticeBand'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, GREEN_COLOR, HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { EyeToggle } from '@/components/forms/EyeToggle'
import { TextInput } from '@/components/forms/TextInput'
import { Page } from '@/components/page/Page'
import { openURL } from '@/core/links'
import { navigate } from '@/core/navigation'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { OS } from '@/platform/device/os'

import { fitsFrame } from '../bluetooth/frames'

type Props = {
  /** Why the stove couldn't be added in the end. */
  refusal?: Translated
  name: string
  password: string
  onName: (name: string) => void
  onPassword: (password: string) => void
  /**
   * Called by a button that is disabled while the texts are incomplete or a refusal stands, so the
   * parent receives texts that have passed the checks below.
   */
  onNext: () => void
}

/**
 * A WPA passphrase has at least 8 characters too. A network without a password can't be entered,
 * since an empty one fails this test.
 */
const SHORTEST_PASSWORD = 8

/** Neither field's text may be corrected, or learnt by the keyboard. */
const asTyped = {
  maxLength: 50,
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'off',
  placeholderTextColor: HINT_COLOR,
} as const

/**
 * The password starts out hidden, and is hidden again whenever the form is mounted anew, for
 * example after a failed attempt.
 */
export function NetworkForm({ refusal, name, password, onName, onPassword, onNext }: Props) {
  const [showPassword, setShowPassword] = useState(false)
  // The name and password are also measured together: each may keep within its 50 characters while
  // fitsFrame still turns the pair down. Spaces aren't trimmed, so a name of one space counts as
  // filled in.
  const isComplete = name !== '' && password.length >= SHORTEST_PASSWORD && fitsFrame([name, password])
  // On iOS this leaves the app for the system's settings, and no name comes back through onName.
  // Elsewhere SelectWiFi gets onName as its callback, so a picked network fills the field just as
  // typing does.
  const handleWifiChange = () => (OS === 'ios' ? openURL('App-prefs:root=WIFI') : navigate('SelectWiFi', { onSelect: onName }))

  // A refusal blocks this step even when both texts are fine, so the user learns of it before the
  // stove is sent anything.
  const next = <Button type="confirm" title={translate('下一步')} disabled={!isComplete || Boolean(refusal)} onPress={onNext} />
  return (
    <Page
      scrolls
      background="#fff"
      header={refusal && <NoticeBand text={refusal} isBlocking />}
      contentStyle={styles.content}
      footer={next}
    >
      <Text role="heading" style={styles.title}>
        {translate('选择2.4GHz Wi-Fi 网络')}
      </Text>
      <Text style={styles.note}>{translate('设备只支持2.4GHz Wi-Fi网络连接')}</Text>
      <View style={styles.routers}>
        <Router picture={require('@/assets/pictures/router_accepted.png')} band="2.4GHz" color={GREEN_COLOR} />
        <Router picture={require('@/assets/pictures/router_refused.png')} band="5GHz" color={HINT_COLOR} />
      </View>
      <View style={styles.field}>
        <TextInput {...asTyped} value={name} placeholder={translate('请输入WIFI名称')} onChangeText={onName} style={styles.input} />
        <TrackedTouchable accessibilityLabel={translate('选择WiFi')} onPress={handleWifiChange} style={styles.networks}>
          <Icon name="wifi" size={20} color={ACCENT_COLOR} />
        </TrackedTouchable>
      </View>
      <View style={styles.field}>
        <TextInput
          {...asTyped}
          value={password}
          placeholder={translate('请输入WIFI密码')}
          secureTextEntry={!showPassword}
          onChangeText={onPassword}
          style={styles.input}
        />
        <EyeToggle showPassword={showPassword} setShowPassword={setShowPassword} />
      </View>
    </Page>
  )
}

/**
 * The picture is a number because that is what `require` gives for an image in React Native.
 */
const Router = ({ picture, band, color }: { picture: number; band: string; color: string }) => (
  <View style={styles.router}>
    <Picture source={picture} style={styles.picture} />
    <Text style={[styles.band, { color }]}>{band}</Text>
  </View>
)

const styles = StyleSheet.create({
  content: { padding: 24 },
  title: { color: TEXT_COLOR, fontSize: 22, fontWeight: '600' },
  note: { marginTop: 8, color: HINT_COLOR, fontSize: 14 },
  routers: { flexDirection: 'row', marginTop: 28, marginBottom: 20 },
  router: { flex: 1, alignItems: 'center', gap: 4 },
  picture: { width: 120, height: 96 },
  band: { fontSize: 15, fontWeight: '600' },
  field: {
    height: 52,
    flexDirection: 'row',
    marginTop: 12,
    paddingLeft: 16,
    paddingRight: 6,
    borderRadius: 12,
    backgroundColor: PAGE_COLOR,
  },
  input: { flex: 1, minWidth: 0, padding: 0, color: TEXT_COLOR, fontSize: 16 },
  networks: { width: 40, alignItems: 'center', justifyContent: 'center' },
})
