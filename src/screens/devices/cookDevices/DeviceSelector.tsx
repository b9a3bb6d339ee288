/*
 * Offers device types as chips in a bottom sheet and hands the chosen one back to its owner. The
 * list is loaded for a store or merchant, with the sheet's visibility passed on as the load's
 * ready flag. Chips and the reset link only change a local pending choice; the owner hears of it
 * when the confirm button is pressed. Opening and closing stay with the owner.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { CloseButton } from '@/components/buttons/CloseButton'
import { OptionChip } from '@/components/filters/OptionChip'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { translate } from '@/i18n/translate'
import { 获取可用设备类型 } from '@/services/devices'
import { useMerchantId } from '@/store/useMerchantId'

/** A device type by its name and product key; all types have the empty key. */
export type TypeChoice = { text: string; value: string }

/**
 * The sheet doesn't hide itself: the owner has to turn visible off in both onCancel and onConfirm.
 */
type Props = {
  visible: boolean
  /** What is chosen at first; an unconfirmed choice is still there at the next opening. */
  value: TypeChoice
  /** The store whose types are offered; empty for those of the whole merchant. */
  店铺: string
  onCancel: () => void
  onConfirm: (choice: TypeChoice) => void
}

export function DeviceSelector({ visible, value, 店铺, onCancel, onConfirm }: Props) {
  const {
    data: products,
    emptyType,
    reload,
  } = useLoad(获取可用设备类型, { storeId: 店铺, merchantId: useMerchantId() }, { ready: visible })
  // The value prop only seeds this state. A later change of the prop is not taken over while the
  // component stays mounted, and cancelling leaves the pending choice as it is.
  const [pending, setPending] = useState(value)
  // This object and those in types are rebuilt on each render, so chips are compared by value and
  // not by identity. Its empty key is what marks the "all" chip as selected after a reset.
  const all = { text: translate('全部'), value: '' }
  const types = (products ?? []).map(({ productKey, productName }) => ({ text: productName ?? '', value: productKey }))

  // The "all" chip appears only together with at least one real type. While products is undefined
  // or empty the list has no chips, and EmptyView takes their place with the load's emptyType and
  // a way to reload.
  return (
    <BottomActionSheet
      title={translate('选择类型')}
      show={visible}
      onCancel={onCancel}
      wrapperStyle={styles.sheet}
      headerLeft={() => (
        <TrackedTouchable onPress={() => setPending(all)} style={styles.corner}>
          <Text style={styles.reset}>{translate('重置')}</Text>
        </TrackedTouchable>
      )}
      headerRight={() => <CloseButton accessibilityLabel={translate('取消')} onPress={onCancel} />}
    >
      <ScrollView style={styles.body} contentContainerStyle={styles.types}>
        {types.length > 0 &&
          [all, ...types].map((type) => (
            <OptionChip key={type.value} name={type.text} selected={type.value === pending.value} onPress={() => setPending(type)} />
          ))}
        {types.length === 0 && <EmptyView type={emptyType} emptyText={translate('无类型')} onReloadPress={reload} />}
      </ScrollView>
      <Button type="linearGradient" title={translate('确定')} onPress={() => onConfirm(pending)} wrapperStyle={styles.confirm} />
    </BottomActionSheet>
  )
}

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  corner: { height: 52, justifyContent: 'center', paddingHorizontal: 16 },
  reset: { color: SECONDARY_COLOR, fontSize: 15 },
  body: { minHeight: 140, maxHeight: 360 },
  types: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingVertical: 8, paddingHorizontal: 16 },
  confirm: { margin: 16 },
})
