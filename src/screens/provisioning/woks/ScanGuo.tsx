/*
 * Scans for woks nearby and binds the one whose button is pressed to the merchant. `useScan`
 * supplies the found devices, and `useOwnWoks` the woks that the merchant already has; a line is
 * marked as added when its scanned id equals the `deviceId` of one of these. After a bind, the
 * line calls back to reload the owned woks, and that reload is what changes its mark. The
 * instructions lie over the same screen and are driven by `step`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { useAction } from '@/components/hooks/useAction'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import type { Peripheral } from '@/platform/contracts'
import { Turning } from '@/platform/views/Turning'
import { bindDevicesWithoutIOT } from '@/services/devices'

import { asStove } from '../bluetooth/advertisement'
import { useScan } from '../bluetooth/useScan'
import { AddButton, DeviceLine } from '../DeviceLine'
import { useOwnWoks, WOK_PRODUCT } from './useOwnWoks'
import { type InstructionStep, WokInstructions } from './WokInstructions'

/** The woks nearby; one press makes a wok the merchant's. */
export function ScanGuo() {
  const { found, isScanning } = useScan()
  const { woks, reload } = useOwnWoks()
  // Undefined hides the instructions. The header button opens them at step 1, and the card itself
  // moves on or closes through `setStep`.
  const [step, setStep] = useState<InstructionStep>()
  useHeaderAction(translate('操作说明'), () => setStep(1), false, 'text')
  // Stoves advertise the same service.
  const nearby = found.filter((peripheral) => !asStove(peripheral))

  return (
    <Page scrolls contentStyle={styles.list}>
      <View style={styles.head}>
        <Text role="heading" style={styles.heading}>
          {translate('可用设备')}
        </Text>
        {isScanning && (
          <Turning period={1200}>
            <Icon name="spinner" size={16} color={ACCENT_COLOR} />
          </Turning>
        )}
      </View>
      {nearby.map((wok) => (
        <FoundWok key={wok.id} wok={wok} isAdded={woks.some(({ deviceId }) => deviceId === wok.id)} onBound={reload} />
      ))}
      {!isScanning && !nearby.length && <EmptyView emptyText={translate('没找到设备')} />}
      <WokInstructions step={step} onStep={setStep} />
    </Page>
  )
}

/**
 * A component of its own, so that each line has its own `useAction` and binding one wok doesn't
 * share its run with the others.
 */
function FoundWok({ wok: { id, name }, isAdded, onBound }: { wok: Peripheral; isAdded: boolean; onBound: () => Promise<void> }) {
  const { run } = useAction({ tell: 'top', sends: true })
  const bind = () =>
    run(async (wait) => {
      // The scanned id is sent as `deviceId`, the field that the list compares later.
      // `WOK_PRODUCT` is also what `useOwnWoks` asks the server for, so both must keep the same
      // name for a bound wok to turn up among the owned ones.
      await wait(
        bindDevicesWithoutIOT({ bindStoreId: '', deviceAlias: name, deviceExtendInfo: '', deviceId: id, productName: WOK_PRODUCT }),
      )
      toast({ type: 'success', title: translate('添加成功'), duration: 1 })
      // Awaited inside the run, so that the run isn't over until the owned woks have been asked
      // for again and the line can show as added.
      await onBound()
    })
  return (
    <DeviceLine kind="wok" title={translate('蓝牙锅')} address={id}>
      <AddButton isAdded={isAdded} onPress={bind} />
    </DeviceLine>
  )
}

const styles = StyleSheet.create({
  list: { gap: 10, padding: 12 },
  head: { height: 20, flexDirection: 'row', alignItems: 'center', gap: 8, margin: 4 },
  heading: { color: SECONDARY_COLOR, fontSize: 14 },
})
