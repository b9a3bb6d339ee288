/*
 * Lays a mask with a small box over the screen, showing the device id as selectable text with
 * buttons to copy it or close. It keeps no state: the back button and both buttons all end in the
 * caller's `close`, which has to unmount it.
 */
import * as Clipboard from 'expo-clipboard'
import { StyleSheet, View } from 'react-native'

import { Animation } from '@/components/basics/Animation'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, MASK_COLOR, SECONDARY_COLOR, TITLE_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { useBackButton } from '@/components/hooks/useBackButton'
import { translate } from '@/i18n/translate'

export function DeviceIdDialog({ deviceId, close }: { deviceId: string; close: () => void }) {
  // True tells that the press has been dealt with, as in React Native's BackHandler, so that back
  // closes the dialog and not the screen below.
  useBackButton(() => {
    close()
    return true
  })
  // Closes at once without waiting for the clipboard, so the outcome of the copy isn't shown.
  function copy() {
    void Clipboard.setStringAsync(deviceId)
    close()
  }
  return (
    <Animation style={styles.mask}>
      <View style={styles.dialog}>
        <Text style={styles.title}>{translate('设备ID')}</Text>
        <Text selectable style={styles.deviceId}>
          {deviceId}
        </Text>
        <View style={styles.buttons}>
          <TrackedPressable onPress={copy} style={[styles.button, styles.copy]}>
            <Text style={styles.copyText}>{translate('复制')}</Text>
          </TrackedPressable>
          <TrackedPressable onPress={close} style={styles.button}>
            <Text style={styles.closeText}>{translate('关闭')}</Text>
          </TrackedPressable>
        </View>
      </View>
    </Animation>
  )
}

/**
 * A screen 360 wide gives a box of 288; from 400 on `maxWidth` holds it at 320. `copy` must come
 * after `button` in the style list for its background to win.
 */
const styles = StyleSheet.create({
  mask: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: MASK_COLOR },
  dialog: { width: WIDTH * 0.8, maxWidth: 320, padding: 20, borderRadius: 12, backgroundColor: '#fff' },
  title: { color: TITLE_COLOR, fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  deviceId: { marginVertical: 20, color: SECONDARY_COLOR, fontSize: 14, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20, backgroundColor: '#F5F5F5' },
  copy: { backgroundColor: ACCENT_COLOR },
  copyText: { color: '#fff', fontSize: 15 },
  closeText: { color: TITLE_COLOR, fontSize: 15 },
})
