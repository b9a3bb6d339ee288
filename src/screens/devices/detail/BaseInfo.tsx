/*
 * Loads the record of the open device and shows it with everything a user can do to it: rename,
 * move to another store, assign quotas, unbind. The hook owns the record and copies a few of its
 * fields to the store for the other tabs, while the components receive the hook's result as props.
 * Most changes take the same path: send the request, accept the changed fields locally, then read
 * the record again. Unbinding leaves the device instead, as there is no record left to refresh.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { PRIMARY_COLOR, RED_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { type ActionOptions, useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { askBefore } from '@/components/popups/askUser'
import { confirmInput } from '@/components/popups/confirmInput'
import { Failure } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { AllocateTimeActionSheet } from '@/screens/orders/shared/AllocateTimeActionSheet'
import { bindStore, type DeviceStore, getDeviceDetail, unBindDevice, updateAlias } from '@/services/devices'
import { dataOf } from '@/services/http/dataOf'
import { assignTime, closeTimeAutoAssign, openTimeAutoAssign, type Sku } from '@/services/quotas'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { isOnline, stateTextOf } from '../deviceFacts'
import { useCurrentDevice } from '../shared/currentDevice'
import { StoreActionSheet } from '../shared/StoreActionSheet'
import { ActionBar } from './ActionBar'
import { type DeviceAction, deviceActions } from './deviceActions'
import { type DeviceRecord, FactsCard, QuotaCard } from './DeviceCards'
import { leaveRemovedDevice } from './leaveRemovedDevice'

/**
 * An answer without a device becomes a Failure, so the rest of the screen can count on a record
 * being there. The state text is worked out here from the list in the store, with an empty list if
 * that isn't loaded.
 */
async function loadDevice(deviceCgid: string): Promise<DeviceRecord> {
  const device = dataOf(await getDeviceDetail({ deviceCgid }))
  if (!device) throw new Failure(translate('设备不存在'))
  const deviceStateText = stateTextOf(device, getState().runAccredit?.deviceStateList ?? [])
  // The expiry is judged once per load, against the clock of that moment, and doesn't move on by
  // itself. A missing end time counts as 0 and therefore as expired.
  return { ...device, deviceStateText, isExpired: (device.runDurationEndTime ?? 0) <= Date.now() }
}

/** What the server knows of the open device. */
export function useDeviceRecord() {
  const opened = useCurrentDevice()
  // Runs with a loaded record. An unbound device only causes a tip; its fields are still copied.
  // Spreading the opened device first keeps those of its fields that the record doesn't replace
  // here.
  const onData = ({ bindMerchantId, bindStoreId, recipeSum, blePotMacAddress }: DeviceRecord) => {
    if (!bindMerchantId) tip(translate('设备未绑定'))
    // The other tabs show the number of its recipes and its wok, and offer the groups of the store that it is in now.
    dispatch({ type: 'runAccredit/updateState', payload: { currentDevice: { ...opened, bindStoreId, recipeSum, blePotMacAddress } } })
  }
  const { data, emptyType, reload, accept } = useLoad(loadDevice, opened.deviceCgid, { onReturn: true, onData })

  // A stove takes over new recipes only after a while. The tab that lists them learns of it first, and then this record is read again.
  const onStove = useStore(({ runAccredit }) => runAccredit.deviceRecipeList.filter(({ from }) => from === 'device').length)
  // An effect event sees the latest data and reload without making them dependencies, so only a
  // changed count triggers the check. If the record says 12 recipes and the list now counts 13
  // from the device, the record is read again; with equal counts, or before the first load,
  // nothing happens.
  const recount = useEffectEvent(() => void (data && data.formalRecipeNum !== onStove && reload()))
  useEffect(() => recount(), [onStove])

  return { data, emptyType, reload, accept }
}

type DeviceLoad = ReturnType<typeof useDeviceRecord>

/** The facts of the open device, and what can be done with it. */
export const BaseInfo = ({ data, emptyType, reload, accept }: DeviceLoad) =>
  data ? <LoadedInfo device={data} reload={reload} accept={accept} /> : <EmptyView type={emptyType} onReloadPress={reload} />

/**
 * Split from BaseInfo so that the hooks and handlers below can rely on a loaded device.
 */
function LoadedInfo({ device, reload, accept }: { device: DeviceRecord } & Pick<DeviceLoad, 'reload' | 'accept'>) {
  const { deviceCgid, deviceAlias, deviceName, productKey, imageKey, bindStoreId } = device
  const merchantId = useMerchantId()
  const isPersonal = useIsPersonalSpace()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const rights = useStore(({ app }) => app.authList)
  // One value for both sheets, so they can't be open together; undefined means that neither is.
  const [sheet, setSheet] = useState<'stores' | 'packages'>()
  const { run } = useAction({ cover: 'toast' })
  // The switch has an action of its own, so its loading state isn't set off by a rename, a move or
  // an unbinding.
  const switching = useAction({ cover: 'toast' })

  // The common path of a change. The accepted fields and the success tip come only after the
  // awaited request, and the reload is not awaited, so the action doesn't last until the fresh
  // record arrives.
  const change = (request: () => Promise<unknown>, done: Translated, accepted: Partial<DeviceRecord>, options?: ActionOptions) =>
    run(async (wait) => {
      await wait(request())
      accept(accepted)
      tip(done)
      void reload()
    }, options)

  // An offline device is turned away before the dialog opens, so no alias is typed in vain.
  const rename = () => {
    if (!isOnline(device)) return void tip(translate('设备离线'))
    askForAlias(deviceAlias ?? '', (alias) => {
      const request = () => updateAlias({ productKey, deviceAlias: alias, deviceName })
      const options = { title: translate('请求中...'), fallback: translate('设置失败') }
      return change(request, translate('修改成功！'), { deviceAlias: alias }, options)
    })
  }
  // Closes the sheet before the request starts, unlike assignPackage, which closes it afterwards.
  // An empty bindStoreId is sent as undefined.
  const moveTo = (store: DeviceStore) => {
    setSheet(undefined)
    const request = () => bindStore({ deviceCgid, storeId: store.storeId, bindStoreId: store.bindStoreId || undefined })
    const accepted = { bindStoreId: store.storeId, bindStoreName: store.storeName }
    void change(request, translate('绑定成功！'), accepted, { title: translate('绑定中...') })
  }
  // The repeat check is keyed by device, so a package for one device doesn't count as a repeat for
  // another. No fields are accepted early, because the new end time is known only from the reload.
  const assignPackage = async ({ qty, unit }: Sku) => {
    const send = () => assignTime({ deviceId: deviceCgid, merchantId, skuQty: qty, skuUnit: unit })
    await change(() => askBeforeRepeat(`package ${deviceCgid}`, send), translate('操作成功'), {})
    setSheet(undefined)
  }
  // The new position is accepted as part of the awaited request, before the record is read again.
  // Awaiting the reload keeps it inside the same action, so the switch stays busy until then.
  const switchPackages = (isOn: boolean) =>
    switching.run(async (wait) => {
      const send = isOn ? openTimeAutoAssign : closeTimeAutoAssign
      await wait(send({ deviceId: deviceCgid, merchantId }).then(() => accept({ runDurationAutoAssign: isOn })))
      await reload()
    })
  // Doesn't go through change: a reload would ask for a device that was just unbound.
  // leaveRemovedDevice must come after the request, as it announces the success.
  const unbind = () =>
    run(
      async (wait) => {
        await wait(unBindDevice({ bindStoreId, deviceCgid, deviceName, productKey }))
        await leaveRemovedDevice(deviceCgid, translate('解绑成功！'))
      },
      { title: translate('解绑中...') },
    )

  const named = { imageKey, deviceCgid, deviceAlias }
  // Holds one handler per DeviceAction, enforced by the Record type. Taking runs back needs a
  // balance above 0: with 0, a debt such as -3 or no balance, the user gets a tip instead of the
  // screen.
  const actions: Record<DeviceAction, () => unknown> = {
    分配次数: () => navigate('DistriAndBackRunAccredit', { type: 'distri', ...named }),
    收回次数: () =>
      (device.runQuantityBalance ?? 0) > 0
        ? navigate('DistriAndBackRunAccredit', { type: 'back', ...named })
        : tip(translate('设备剩余次数不足，无法操作')),
    次数明细: () => navigate('RunAccreditDetail', { from: 'myDevices', deviceId: deviceCgid }),
    分配时长: () => setSheet('packages'),
    设备停复机: () => navigate('DevicePowerOn', named),
    解绑设备: () => askToUnbind(unbind),
  }
  const act = (action: DeviceAction) => (deviceCgid ? actions[action]() : tip(translate('设备不存在')))
  // Missing rights are treated as none. A device with a run balance then still offers 次数明细, the
  // one action that asks for no right.
  const offered = deviceActions(device, rights ?? [])

  // Checking bar alone is enough for the footer, since the menu is filled only when there are more
  // than five actions, and then the bar holds four. A sub-account of a store gets no onMove, so
  // its store row can't open the sheet.
  return (
    <Page
      scrolls
      contentStyle={styles.content}
      footer={!isPersonal && offered.bar.length > 0 && <ActionBar {...offered} deviceCgid={deviceCgid} onPress={act} />}
    >
      <FactsCard device={device} showsStore={!isPersonal} onRename={rename} onMove={isOfStore ? undefined : () => setSheet('stores')} />
      {!isPersonal && <QuotaCard device={device} isSwitching={switching.running} onSwitch={switchPackages} />}
      <StoreActionSheet
        show={sheet === 'stores'}
        value={bindStoreId}
        deviceCgid={deviceCgid}
        onCancel={() => setSheet(undefined)}
        onOk={moveTo}
      />
      <AllocateTimeActionSheet visible={sheet === 'packages'} onCancel={() => setSheet(undefined)} onConfirm={assignPackage} />
    </Page>
  )
}

/**
 * Only the check for blank input trims; the text goes on with its outer spaces. Blank input
 * returns 'nohide' after the tip, whereas valid input returns the result of the rename to the
 * dialog.
 */
const askForAlias = (alias: string, rename: (alias: string) => unknown) =>
  confirmInput({
    title: translate('设备别名'),
    defaultValue: alias,
    supportZero: true,
    placeholder: translate('请填写'),
    maxLength: 36,
    showClearIcon: true,
    okText: translate('确认'),
    onConfirm(text) {
      if (text.trim()) return rename(text)
      tip(translate('设备别名不能为空'))
      return 'nohide'
    },
  })

const askToUnbind = (unbind: () => unknown) =>
  askBefore({
    title: translate('提示'),
    message: (
      <>
        <Text style={[styles.line, styles.question]}>{translate('是否确定解绑当前设备')}</Text>
        <Text style={[styles.line, styles.warning]}>{translate('解绑后，当前将无法使用该设备。')}</Text>
      </>
    ),
    yes: { title: translate('确定'), color: PRIMARY_COLOR, onPress: unbind },
  })

const styles = StyleSheet.create({
  content: { gap: 10, padding: 12 },
  line: { marginHorizontal: 18, fontSize: 15, lineHeight: 20, textAlign: 'center' },
  question: { marginTop: 20, color: SECONDARY_COLOR },
  warning: { marginTop: 4, color: RED_COLOR },
})
