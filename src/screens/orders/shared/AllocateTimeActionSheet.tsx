import { useLayoutEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { awaitSecondTap } from '@/components/basics/doubleTap'
import { useLoad } from '@/components/hooks/useLoad'
import { useStateOf } from '@/components/hooks/useStateOf'
import { EmptyView } from '@/components/page/EmptyView'
import { isEqual } from '@/core/isEqual'
import { navigate } from '@/core/navigation'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { getDistributableTimePkgList, type Sku } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { Choice } from '../Choice'
import { ChoiceSheet } from '../ChoiceSheet'
import { timeUnitEnumToChinese } from '../durationLabels'

type Props = {
  visible: boolean
  title?: Translated
  /** What the button says. */
  text?: Translated
  onCancel: () => void
  /** Its owner closes the sheet. */
  onConfirm: (sku: Sku) => unknown
}

/** Picks one kind of duration package that the merchant still holds. */
export function AllocateTimeActionSheet({ visible, onCancel, onConfirm, ...texts }: Props) {
  const { title = translate('分配运行授权时长'), text = translate('分配 1 份') } = texts
  // The list marks its first kind once in each opening, and from then on only the user marks another: a press may spend a package.
  const [mark, setMark] = useStateOf<{ sku?: Sku } | undefined>(visible, undefined)
  const { data, emptyType, reload } = useLoad(getDistributableTimePkgList, useMerchantId(), {
    ready: visible,
    onData: (answer) => setMark((last) => last ?? { sku: heldIn(answer)[0]?.sku }),
  })
  const held = heldIn(data)
  const selected = held.find(({ sku }) => isEqual(sku, mark?.sku))?.sku

  // On a slow phone the second tap on the button that opens this sheet may hit the sheet's own button, which spends a package.
  const isOffered = visible && selected !== undefined
  useLayoutEffect(() => {
    if (isOffered) awaitSecondTap()
  }, [isOffered])

  const goShopping = () => {
    onCancel()
    navigate('ServiceMall')
  }
  const holdsNone = emptyType === 'empty' && !held.length
  const button = holdsNone
    ? { title: translate('去购买'), onPress: goShopping }
    : { title: text, disabled: !selected, onPress: () => selected && onConfirm(selected) }

  return (
    <ChoiceSheet show={visible} title={title} height={334} button={button} onCancel={onCancel}>
      {held.length ? (
        <View role="radiogroup" style={styles.bars}>
          {held.map(({ sku, balance }, index) => (
            <Choice key={index} isChosen={isEqual(sku, selected)} onPress={() => setMark({ sku })}>
              {translate('{{slot0}}{{slot1}}套餐（剩余 {{slot2}} 份）', {
                slot0: sku.qty,
                slot1: timeUnitEnumToChinese(sku.unit),
                slot2: balance,
              })}
            </Choice>
          ))}
        </View>
      ) : (
        <EmptyView type={emptyType} onReloadPress={reload} style={styles.empty} />
      )}
    </ChoiceSheet>
  )
}

const heldIn = (packages?: Awaited<ReturnType<typeof getDistributableTimePkgList>>) =>
  (packages?.detail ?? []).flatMap(({ sku, balance }) =>
    sku?.qty && sku.unit && balance !== 0 ? [{ sku: { qty: sku.qty, unit: sku.unit }, balance: balance ?? '--' }] : [],
  )

const styles = StyleSheet.create({
  bars: { gap: 12 },
  empty: { padding: 0 },
})
