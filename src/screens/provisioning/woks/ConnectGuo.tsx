/*
 * Lists the merchant's woks for one stove and lets the user pair the stove with a wok or undo the
 * pairing. The stove's record from the server decides which of the two is possible: with an
 * address in it, that wok's line offers 解除配对 and a press on another line gives a tip; without one,
 * the lines act as radio buttons. The pick is kept locally until the header button sends it
 * through `pair`, which then leaves the screen. Parting stays on the screen and corrects the
 * loaded record in place.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { FloatingButton } from '@/components/buttons/FloatingButton'
import { Checkbox } from '@/components/forms/Checkbox'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { delay } from '@/core/delay'
import { goBack, navigate, type ScreenProps } from '@/core/navigation'
import { tipTop, toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { getDeviceDetail, type IotDevice, matchPot, unMatchPot } from '@/services/devices'

import { DeviceLine } from '../DeviceLine'
import { useOwnWoks } from './useOwnWoks'

/** Pairs a stove with one of the merchant's woks, or parts them. */
export function ConnectGuo({ route: { params } }: ScreenProps<'ConnectGuo'>) {
  const { deviceCgid } = params
  const stove = useLoad(getDeviceDetail, { deviceCgid }, { onReturn: true })
  const pairedId = stove.data?.blePotMacAddress
  const { woks, emptyType, reload } = useOwnWoks([stove])
  // Whatever has become of its wok, a stove can be parted from it.
  const isListed = !pairedId || woks.some(({ deviceId }) => deviceId === pairedId)
  // A paired wok that isn't among the merchant's gets a line of its own at the top, built from the
  // address alone. With A paired and B and C owned, the list reads A, B, C, and A can still be
  // parted.
  const shown = isListed ? woks : [{ deviceCgid: '', deviceAlias: translate('蓝牙锅'), deviceId: pairedId }, ...woks]
  const [picked, setPicked] = useState<IotDevice>()
  // A pick counts only while the stove is unpaired. If a reload brings a pairing after the user
  // has picked, the pick is ignored and the header button is disabled again.
  const chosen = pairedId ? undefined : picked
  const { run, running } = useAction({ tell: 'top', sends: true })

  const pair = () =>
    run(async (wait) => {
      // The empty texts satisfy the types when the wok lacks a name or an address; the header
      // button is disabled while nothing is chosen.
      const [name, address] = [chosen?.deviceAlias ?? '', chosen?.deviceId ?? '']
      // The failure is thrown again after the reload has been started, so the success message and
      // the way back below are skipped and `run` still learns of it.
      await wait(matchPot({ deviceCgid, name, address })).catch((failure) => {
        // A colleague may have paired the stove meanwhile.
        void stove.reload()
        throw failure
      })
      toast({ type: 'success', title: translate('添加成功'), duration: 1 })
      // Leaves the success message a second on this screen before going back.
      await wait(delay(1000))
      goBack()
    })
  const 解除配对 = () =>
    run(async (wait) => {
      await wait(unMatchPot({ deviceCgid }))
      // Clears the address in the loaded record without asking the server again. `pairedId` then
      // becomes null, so the lines turn into radio buttons and a line added for an unowned wok
      // disappears.
      stove.accept({ blePotMacAddress: null })
      toast({ type: 'success', title: translate('解除成功'), duration: 1 })
    })
  useHeaderAction(translate('确定'), pair, !chosen)

  // Without the first check, a wok with no `deviceId` would count as chosen while nothing is
  // picked, because undefined equals undefined.
  const isChosen = (wok: IotDevice) => chosen !== undefined && wok.deviceId === chosen.deviceId
  // A second press on the chosen wok takes the choice back. While the stove is paired the pick
  // stays untouched, as the old pairing has to be undone first.
  const choose = (wok: IotDevice) => (pairedId ? tipTop(translate('请先解除配对')) : setPicked(isChosen(wok) ? undefined : wok))

  return (
    <Page locked={running}>
      <ScrollView contentContainerStyle={styles.list}>
        {shown.map((wok) => (
          <DeviceLine key={wok.deviceId ?? wok.deviceCgid} kind="wok" title={wok.deviceAlias} address={wok.deviceId}>
            {pairedId && wok.deviceId === pairedId ? (
              <TrackedTouchable onPress={解除配对} style={styles.control}>
                <Text style={styles.unpair}>{translate('解除配对')}</Text>
              </TrackedTouchable>
            ) : (
              <TrackedTouchable
                accessibilityRole="radio"
                accessibilityLabel={wok.deviceAlias ?? undefined}
                aria-checked={isChosen(wok)}
                onPress={() => choose(wok)}
                style={styles.control}
              >
                <Checkbox checked={isChosen(wok)} size={24} />
              </TrackedTouchable>
            )}
          </DeviceLine>
        ))}
        {!shown.length && <EmptyView type={emptyType} emptyText={translate('暂无设备')} onReloadPress={reload} />}
      </ScrollView>
      <FloatingButton label={translate('添加设备')} onPress={() => navigate('ScanGuo')} />
    </Page>
  )
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 10, padding: 12, paddingBottom: 88 },
  control: { minWidth: 48, maxWidth: '36%', height: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 10 },
  unpair: { color: RED_COLOR, fontSize: 14, textAlign: 'right' },
})
