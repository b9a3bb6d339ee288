/*
 * Takes one stove through its setup: useStoveSetup says which of four views is due, and this
 * screen draws it and supplies the texts and the store. The form sends the name and password, the
 * waiting view runs until the outcome is known, and a failure offers another try or the way back.
 * The texts are kept here, above the views, so they survive a failed attempt. Joining the network
 * doesn't bind the stove; that happens when the user presses 完成 at the end.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { delay } from '@/core/delay'
import { popToTop, type ScreenProps } from '@/core/navigation'
import { tipTop, toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { StoreActionSheet } from '@/screens/devices/shared/StoreActionSheet'
import { getLimitedStoreNoAddress } from '@/services/authorisation'
import { bindByDeviceCgid, type DeviceStore } from '@/services/devices'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useMerchantId } from '@/store/useMerchantId'

import { remind } from '../bluetooth/reminders'
import { JoiningProgress } from './JoiningProgress'
import { NetworkForm } from './NetworkForm'
import { useStoveSetup } from './useStoveSetup'
import { useWiFi } from './useWiFi'

/**
 * A function, so the text is translated when it is needed and not when the module loads.
 */
const lostStove = () => translate('设备连接异常，请返回设备列表重新添加设备')

/** Gives a stove the kitchen's network and binds it to a store. The password goes to the stove and nowhere else. */
export function SetWiFi({ route: { params } }: ScreenProps<'SetWiFi'>) {
  const { view, connectSuccess, deviceCgid, 获取cgid, sendNetwork, backToForm } = useStoveSetup(params.bleId)
  const { joined } = useWiFi()
  /** What the user has typed, picked or sent. */
  const [chosenName, setName] = useState<string>()
  // `??` lets an emptied field stay empty: '' is a choice of the user, and with `||` the joined
  // network would jump back in.
  const name = chosenName ?? joined
  const [password, setPassword] = useState('')

  const merchantId = useMerchantId()
  const isPersonal = useIsPersonalSpace()
  // Loading starts along with the form, once there is a merchant, so a missing store can be
  // reported before the stove gets the network.
  const stores = useLoad(() => getLimitedStoreNoAddress(), merchantId, { ready: Boolean(merchantId), tell: 'quiet' })
  const [chosen, setChosen] = useState<DeviceStore>()
  // The first store is the default until the user picks another. It is undefined while the list is
  // loading and when it is empty.
  const store = chosen ?? stores.data?.[0]
  // No list of a merchant would show a stove without a store.
  const refusal = stores.data !== undefined && !store && !isPersonal ? translate('您还没创建店铺，不能进行该操作！') : undefined

  // Serves the form and "重试" alike, so the connection is checked before each attempt. Without it
  // nothing is sent, and the reminder leads back to the first page.
  const confirmWiFI = () => {
    if (!connectSuccess) return remind(translate('提醒'), lostStove(), { title: translate('返回'), onPress: popToTop })
    // The password belongs to it: "重试" sends both again, whatever network the phone has joined meanwhile.
    setName(name)
    // `name` is still the value of this render; the line above takes effect in the next one. Both
    // hold the same text, so what is sent is also what the form will show.
    sendNetwork(name, password)
  }

  const { run, isInFront } = useAction({ cover: 'toast', title: translate('添加设备中...'), tell: 'top' })
  // Runs its checks in order and stops at the first that fails. The user then has to press again,
  // as nothing here repeats the binding.
  const 完成 = async () => {
    // Binding needs the deviceCgid. When it is missing, this press asks for it once more through
    // 获取cgid.
    if (!deviceCgid) {
      tipTop(lostStove())
      return 获取cgid()
    }
    // The stores are loaded again, so one that was created in the meantime lets the next press
    // through.
    if (refusal) {
      tipTop(refusal)
      return stores.reload()
    }
    // Tells a request that failed from one that was answered. It is set after the await, so it
    // stays false when bindByDeviceCgid throws; the page then remains open and the user can try
    // again.
    let isAnswered = false
    const isBound = await run(async () => {
      const answer = await bindByDeviceCgid({ deviceCgid, bindStoreId: store?.storeId })
      isAnswered = true
      return answer
    })
    if (!isAnswered) return
    // A falsy answer brings no success message, but the page closes all the same, since an answer
    // did come.
    if (isBound) toast({ type: 'success', title: translate('添加成功'), duration: 1 })
    // Leaves a second to read the message. The user may have left the page by then, and popToTop
    // would then pull them away from wherever they are; hence the test that follows.
    await delay(1000)
    if (isInFront()) popToTop()
  }

  switch (view) {
    case 'write':
      return <NetworkForm {...{ refusal, name, password }} onName={setName} onPassword={setPassword} onNext={confirmWiFI} />
    case 'setting':
      return (
        <Page background="#fff" contentStyle={styles.stage}>
          <JoiningProgress />
          <Text style={styles.waiting}>{translate('正在搜索商用台式电磁灶…')}</Text>
        </Page>
      )
    // "重试" sends the same name and password without a detour through the form; "返回" goes to the
    // form, which still holds them.
    case 'fail':
      return (
        <Outcome mark={require('@/assets/pictures/setup_failed.png')} text="fail">
          <Button type="confirm" title={translate('重试')} onPress={confirmWiFI} />
          <Button type="quiet" title={translate('返回')} onPress={backToForm} />
        </Outcome>
      )
    // The button waits for the stores, and EmptyView offers to load them again if that failed. The
    // choice appears from two stores on; a single one is used without asking. In a personal space
    // the list may be empty, and the stove is then bound with no storeId.
    case 'success':
      return (
        <Outcome mark={require('@/assets/pictures/setup_done.png')} text={translate('配网成功')}>
          {stores.data === undefined && <EmptyView type={stores.emptyType} onReloadPress={stores.reload} />}
          {stores.data && stores.data.length > 1 && <StoreRow store={store} merchantId={merchantId} onChange={setChosen} />}
          <Button type="confirm" title={translate('完成')} disabled={stores.data === undefined} onPress={完成} />
        </Outcome>
      )
  }
}

const Outcome = ({ mark, text, children }: { mark: number; text: string; children: ReactNode }) => (
  <Page scrolls background="#fff" contentStyle={styles.stage}>
    <Picture source={mark} style={styles.mark} />
    <Text style={styles.outcome}>{text}</Text>
    <View style={styles.actions}>{children}</View>
  </Page>
)

/**
 * Keeps just whether the sheet is open; the chosen store lives in SetWiFi and comes back as
 * `store`. Cancelling closes the sheet and leaves the earlier choice as it was.
 */
function StoreRow({ store, merchantId, onChange }: { store?: DeviceStore; merchantId: string; onChange: (store: DeviceStore) => void }) {
  const [isChoosing, setChoosing] = useState(false)
  const onConfirmStore = (next: DeviceStore) => {
    onChange(next)
    setChoosing(false)
  }
  return (
    <View style={styles.store}>
      <Text style={styles.label}>{translate('选择店铺')}</Text>
      <TrackedTouchable onPress={() => setChoosing(true)} style={styles.row}>
        <Text numberOfLines={1} style={styles.storeName}>
          {store?.storeName}
        </Text>
        <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
      </TrackedTouchable>
      <StoreActionSheet
        show={isChoosing}
        value={store?.storeId}
        merchantId={merchantId}
        onCancel={() => setChoosing(false)}
        onOk={onConfirmStore}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  stage: { alignItems: 'center', paddingTop: 72, paddingHorizontal: 24 },
  waiting: { marginTop: 32, color: SECONDARY_COLOR, fontSize: 15, textAlign: 'center' },
  mark: { width: 96, height: 96 },
  outcome: { marginTop: 16, color: TEXT_COLOR, fontSize: 20, fontWeight: '600', textAlign: 'center' },
  actions: { alignSelf: 'stretch', gap: 8, marginTop: 48 },
  store: { gap: 8, marginBottom: 24 },
  label: { color: HINT_COLOR, fontSize: 13 },
  row: {
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: PAGE_COLOR,
  },
  storeName: { flex: 1, color: TEXT_COLOR, fontSize: 16 },
})
