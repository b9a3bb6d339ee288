/*
 * Moves a typed number of runs between the merchant and one device. The route's `type` picks an
 * entry of `directions`, which supplies the balance to show, the request to send and all the
 * wording, so the screen itself has no branches for the two ways. Submitting checks the number
 * against the loaded balance, sends the request, reports how many runs were really moved and goes
 * back.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CARD, HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { TextInput } from '@/components/forms/TextInput'
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { useTitle } from '@/components/page/useTitle'
import { Failure } from '@/core/Failure'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { DeviceCard } from '@/screens/devices/shared/DeviceCard'
import { dataOf } from '@/services/http/dataOf'
import { assign2Device, getAssets, getDeviceAssets, type MerchantDevice, recoverFromDevice } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { cardsStyle } from '../CardList'

/** `balanceOf` tells what the giving side has. */
const directions = {
  distri: {
    // Uses only the merchant of the pair, as the runs come out of the merchant's unassigned ones.
    balanceOf: async ({ merchantId }: MerchantDevice) => dataOf(await getAssets(merchantId))?.unassignedRunnableQuantity,
    move: assign2Device,
    title: '分配运行授权',
    verb: '分配',
    balanceLabel: '商家剩余未分配次数',
    tooMany: '商家剩余未分配次数不足{{num}}次',
    movedAll: '成功分配{{num}}次',
    movedSome: '期望分配{{num}}次，成功分配{{slot0}}次',
  },
  back: {
    // Here the device gives, so the balance is what it has not used yet.
    balanceOf: async (device: MerchantDevice) => (await getDeviceAssets(device))?.runQuantityBalance,
    move: recoverFromDevice,
    title: '收回运行授权',
    verb: '收回',
    balanceLabel: '设备未使用授权次数',
    tooMany: '设备未使用授权次数不足{{num}}次',
    movedAll: '成功收回{{num}}次',
    movedSome: '期望收回{{num}}次，成功收回{{slot0}}次',
  },
}

/** Moves runs from the merchant to one device, or back. */
export function DistriAndBackRunAccredit({ route }: ScreenProps<'DistriAndBackRunAccredit'>) {
  // What remains after `type` describes the device and goes to `DeviceCard` as it is.
  const { type, ...named } = route.params
  const direction = directions[type]
  const device = { merchantId: useMerchantId(), deviceId: named.deviceCgid }
  // `balanceOf` comes from a constant outside the component, so the loader gets the same function
  // on each render.
  const { data: balance, loading, reload } = useLoad(direction.balanceOf, device)
  const [num, setNum] = useState('')

  const { run, isInFront } = useAction({ cover: 'toast', title: translate('请求中'), fallback: translate('设备不存在') })
  const submit = () => {
    keyboard.dismiss()
    // The field lets through digits only, at most six, so this is a whole number from 0 to 999999.
    // Both an empty field and "000" give 0 and are turned down below.
    const wanted = Number(num)
    if (!isInFront()) return
    if (!wanted) return tip(translate('请输入大于0的次数'))
    // While the balance is unknown, Infinity lets any number pass and the server decides. With a
    // balance of 50, "50" passes and "80" gets the tip.
    if (wanted > (balance ?? Infinity)) return tip(translate(direction.tooMany, { num }))
    return run(async (wait) => {
      // The key names direction and device, so giving to a device and taking back from it count as
      // different requests. The promise is kept because it is needed twice.
      const answer = askBeforeRepeat(`${type} ${device.deviceId}`, () => direction.move({ ...device, operationRunQuantity: num }))
      const moved = (await wait(answer))?.operationRunQuantity
      // An answer without a moved number counts as a failure. Awaiting the same promise again
      // sends nothing new; it only gives access to the server's message beside the data.
      if (moved == null) throw new Failure((await answer).msg)
      // The server may move fewer runs than asked: with 10 wanted and 7 moved, the text names both
      // numbers. `Number` makes the comparison hold for a count that comes as text.
      tip(translate(Number(moved) === wanted ? direction.movedAll : direction.movedSome, { num, slot0: moved }))
      // Reached only after a success; a failure leaves the screen and the typed number in place.
      goBack()
    })
  }
  useTitle(translate(direction.title))
  useHeaderAction(translate('确定'), submit)

  const caption = joinPieces(translate(direction.verb), translate('授权次数'))
  return (
    <Page scrolls refreshing={loading} onRefresh={reload} contentStyle={cardsStyle}>
      <DeviceCard {...named} />
      <FormRows>
        <FormRow label={translate(direction.balanceLabel)}>
          <Text style={styles.balance}>{balance}</Text>
        </FormRow>
      </FormRows>
      <View style={styles.card}>
        <Text style={styles.caption}>{caption}</Text>
        <View style={styles.box}>
          <TextInput
            aria-label={caption}
            value={num}
            onChangeText={(text) => setNum(text.replace(/\D/g, ''))}
            inputMode="numeric"
            maxLength={6}
            placeholder={translate('输入{{slot0}}授权次数…', { slot0: translate(direction.verb) })}
            placeholderTextColor={HINT_COLOR}
            style={[styles.field, { fontSize: isChinese() ? 15 : 12 }]}
          />
          <Text style={styles.caption}>{translate('次')}</Text>
        </View>
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  balance: { color: ACCENT_COLOR, fontSize: 18, fontWeight: 'bold' },
  card: { ...CARD, gap: 12, padding: 16 },
  caption: { color: TEXT_COLOR, fontSize: 15 },
  box: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, borderRadius: 8, backgroundColor: PAGE_COLOR },
  field: { flex: 1, minWidth: 0, height: 46, padding: 0, color: TEXT_COLOR },
})
