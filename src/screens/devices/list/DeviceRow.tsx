/*
 * Draws one device of the merchant's list as a card that can be pressed: picture and online badge
 * on the left, alias, state and labelled facts on the right. The state's text comes from the list,
 * which holds the dictionary, while its colour is worked out here from the device. Pressing hands
 * the device and its index back to the list, which does the navigation.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import type { IotDevice } from '@/services/devices'

import { formalCountOf, isOnline, stateColorOf } from '../deviceFacts'
import { OnlineBadge } from '../OnlineBadge'
import { DevicePicture } from '../shared/DevicePicture'

/**
 * Compares with the product name as the service delivers it, so the literal must not be
 * translated.
 */
const takesWok = ({ productName }: IotDevice) => productName === '商用台式小炒炉'

type Props = {
  device: IotDevice
  index: number
  stateText: string
  showsStore: boolean
  onPress: (device: IotDevice, index: number) => void
}

/**
 * `memo` compares props by identity, so a changed device has to arrive as a new object; one
 * altered in place would keep its old card.
 */
export const DeviceRow = memo(function DeviceRow({ device, index, stateText, showsStore, onPress }: Props) {
  return (
    <TrackedTouchable onPress={() => onPress(device, index)} style={styles.card}>
      <View style={styles.picture}>
        <DevicePicture imageKey={device.imageKey} size={72} />
        <OnlineBadge isOnline={isOnline(device)} style={styles.badge} />
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text style={styles.alias}>{device.deviceAlias}</Text>
          <Text style={[styles.state, { color: stateColorOf(device) }]}>{stateText}</Text>
        </View>
        <Text style={styles.cgid}>{device.deviceCgid}</Text>
        {fact('产品类型', device.productName)}
        {fact('产品名称', device.productNameDesc)}
        {showsStore && fact('门店名称', device.bindStoreName)}
        {fact('菜谱数量', String(device.recipeSum ?? formalCountOf(device) ?? ''))}
        {takesWok(device) && fact('蓝牙锅', device.blePotMacAddress)}
      </View>
    </TrackedTouchable>
  )
})

/**
 * Null, `undefined` and '' all show as '--'. The recipe count is made a string first, so 0 shows
 * as '0'; with no `recipeSum` and a `formalRecipeNum` of -1 it becomes '' and shows '--'.
 */
const fact = (label: string, value?: string | null) => (
  <Text numberOfLines={1} style={styles.label}>
    {`${translate(label)}\u2002`}
    <Text style={styles.value}>{value || '--'}</Text>
  </Text>
)

const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', gap: 12, marginTop: 10, marginHorizontal: 12, padding: 12 },
  picture: { width: 72, alignItems: 'center' },
  badge: { marginTop: -8 },
  texts: { flex: 1 },
  head: { flexDirection: 'row', gap: 8 },
  alias: { flex: 1, color: TEXT_COLOR, fontSize: 16, lineHeight: 22, fontWeight: 'bold' },
  state: { maxWidth: '45%', fontSize: 12, lineHeight: 22, textAlign: 'right' },
  cgid: { marginBottom: 4, color: HINT_COLOR, fontSize: 12, lineHeight: 18 },
  label: { color: HINT_COLOR, fontSize: 13, lineHeight: 21 },
  value: { color: TEXT_COLOR, fontSize: 13 },
})
