/*
 * Lets the user pick one of three operating states for a device and sends it to the server. The
 * choice is held locally and submitted by an action in the page header, after which the screen
 * closes. The device itself comes from the route parameters, not from the store.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { CARD, SECONDARY_COLOR } from '@/components/basics/theme'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { type ExpectedState, stopAppAndResumeOpt } from '@/services/devices'

import { DeviceCard } from '../shared/DeviceCard'

/**
 * The state numbers are sent to the server as they are, so they must not be renumbered to fit the
 * order shown. Each label is also the translation key, so rewording it changes the lookup.
 */
const options: { label: string; state: ExpectedState }[] = [
  { label: '禁用菜谱(菜谱烹饪不可用，手动烹饪可用)', state: 2 },
  { label: '锁机(菜谱烹饪、手动烹饪都不可用)', state: 3 },
  { label: '复机(菜谱烹饪、手动烹饪都可用)', state: 1 },
]

/** Stops, locks or restores a device. */
export function DevicePowerOn({ route: { params } }: ScreenProps<'DevicePowerOn'>) {
  // Starts without a choice, since the parameters don't say which state the device is in. No radio
  // is checked until the user taps one.
  const [stateExp, setStateExp] = useState<ExpectedState>()
  const { run } = useAction({ cover: 'toast', title: translate('请求中'), fallback: translate('设备不存在') })
  // The leading check also narrows the type for the request. It blocks only the missing choice,
  // because the states 1 to 3 are all truthy. goBack follows the awaited request, so the screen
  // isn't left while it is pending.
  const save = () =>
    stateExp &&
    run(async (wait) => {
      keyboard.dismiss()
      await wait(stopAppAndResumeOpt({ cgid: params.deviceCgid, stateExp }))
      goBack()
    })
  // The third argument is true as long as nothing is chosen, the same condition under which save
  // does nothing.
  useHeaderAction(translate('确定'), save, !stateExp)

  return (
    <Page scrolls contentStyle={styles.content}>
      <DeviceCard {...params} />
      <View style={styles.card}>
        <NoticeBand text={translate('设备联网情况下系统将即时执行禁用菜谱或锁机，建议在门店空闲时段操作此功能！')} />
      </View>
      <Text style={styles.heading}>{translate('选择停复机操作')}</Text>
      <View role="radiogroup" style={styles.card}>
        {options.map(({ label, state }) => (
          <CheckLabel
            key={state}
            accessibilityRole="radio"
            label={translate(label)}
            checked={state === stateExp}
            onPress={() => setStateExp(state)}
            style={styles.option}
            labelStyle={styles.label}
          />
        ))}
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  content: { gap: 10, padding: 12 },
  card: { ...CARD, overflow: 'hidden' },
  heading: { marginTop: 6, marginLeft: 4, color: SECONDARY_COLOR, fontSize: 13 },
  option: { minHeight: 54, gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  label: { lineHeight: 20 },
})
