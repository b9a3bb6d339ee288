/*
 * Shows the controls of a stove: two dispenser screens that open only in combination mode, and the
 * pairing of its Bluetooth wok. The mode is read from the server when the tab opens and again on
 * pull to refresh. The device record from `useCurrentDevice` supplies the id for that request, the
 * wok's address and a mode to show in the meantime.
 */
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BLUE_COLOR, CARD, CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { getDeviceState } from '@/services/devices'

import { modeTextOf } from '../deviceFacts'
import { useCurrentDevice } from '../shared/currentDevice'

/**
 * `name` is the route to open and also the React key, so it has to be unique; `title` is
 * translated when rendered.
 */
const dispenserScreens = [
  { title: '量化投料', name: 'Drop' },
  { title: '调料设置', name: 'IngredientSetting' },
] as const

/** A stove's dispenser, which obeys only in combination mode, and its wok. */
export function Control() {
  const { deviceCgid, feederState, blePotMacAddress } = useCurrentDevice()
  const state = useLoad(getDeviceState, { deviceCgid })
  // Stays undefined until a state has been read, which keeps the dispenser rows disabled for that
  // time.
  const mode = state.data?.feederState
  // Only the mode just read can unlock the rows, not the one in the device record. If the record
  // says 1 but nothing has been read, the rows stay grey and show the text for 1. The fallback
  // uses `??`, so a mode of 0 that was read is shown as such and not replaced by the record's.
  const isCombined = mode === 1
  return (
    <Page scrolls onRefresh={state.reload} contentStyle={styles.content}>
      {dispenserScreens.map(({ title, name }) => (
        <TrackedTouchable
          key={name}
          disabled={!isCombined}
          onPress={() => navigate({ name, params: { deviceCgid }, merge: true })}
          style={[styles.row, !isCombined && styles.disabled]}
        >
          <Text style={[styles.title, !isCombined && styles.grey]}>{translate(title)}</Text>
          {isCombined ? (
            <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
          ) : (
            <Text style={[styles.value, styles.grey]}>{modeTextOf(mode ?? feederState)}</Text>
          )}
        </TrackedTouchable>
      ))}
      <View style={styles.row}>
        <Text style={styles.title}>{translate('蓝牙锅配对')}</Text>
        <Text style={[styles.value, !blePotMacAddress && styles.grey]}>{blePotMacAddress || translate('未配对')}</Text>
      </View>
      <Authorization auth={Auth.添加设备}>
        <Button type="soft" title={translate('蓝牙锅配对')} onPress={() => navigate('ConnectGuo', { deviceCgid })} />
      </Authorization>
    </Page>
  )
}

/**
 * `disabled` has to follow `row` in the style array, as it overrides the background that may come
 * with the card style.
 */
const styles = StyleSheet.create({
  content: { gap: 10, padding: 12 },
  row: { ...CARD, minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10, paddingHorizontal: 16 },
  disabled: { backgroundColor: '#E9EBEF' },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  value: { color: BLUE_COLOR, fontSize: 14 },
  grey: { color: HINT_COLOR },
})
