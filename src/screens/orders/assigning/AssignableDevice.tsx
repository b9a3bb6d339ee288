/*
 * Draws one device as a card that is ticked by pressing anywhere on it. The card keeps no state:
 * it gets its tick from the list and hands the whole device back on a press. Dates, remaining runs
 * and remaining time are turned into text here, from the raw values of the service.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, LOSS_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { Fact } from '@/components/lists/Facts'
import { dayjs } from '@/core/dates'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { CGID } from '@/screens/devices/shared/CGID'
import type { BatchAssignDevice } from '@/services/quotas'

import { getRemainingTimeString } from '../shared/getRemainingTimeString'

/**
 * `memo` compares these props by identity. A new `onToggle` or a copied `device` on each render of
 * the list would redraw every visible row.
 */
type Props = { device: BatchAssignDevice; isChosen: boolean; onToggle: (device: BatchAssignDevice) => void }

/** Of hundreds of rows only the ticked one is drawn again. */
export const AssignableDevice = memo(function AssignableDevice({ device, isChosen, onToggle }: Props) {
  const { deviceId, bindMerchantTime, runDurationEndTime } = device
  // Stays undefined when the device has no end time. The time text then gets undefined, and the
  // colour below falls to `LOSS_COLOR`, the same as for an end that has passed.
  const end = runDurationEndTime ? dayjs(runDurationEndTime, 'YYYY-MM-DD HH:mm:ss') : undefined
  // A missing balance is shown as 0 runs.
  const runs = joinPieces(translate('剩余'), device.runQuantityBalance ?? 0, translate('次'))
  return (
    <TrackedTouchable accessibilityRole="checkbox" aria-checked={isChosen} onPress={() => onToggle(device)} style={styles.card}>
      <Checkbox checked={isChosen} />
      <View style={styles.facts}>
        <Text numberOfLines={1} style={styles.alias}>
          {joinPieces(translate('设备别名：'), device.deviceAlias ?? '')}
        </Text>
        <Fact look="inline" label={translate('设备CGID：')}>
          <CGID value={deviceId} />
        </Fact>
        <Fact look="inline" label={translate('产品类型：')} value={device.productName} />
        <Fact look="inline" label={translate('店铺名称：')} value={device.bindStoreName} />
        <Fact
          look="inline"
          label={translate('绑定日期：')}
          value={bindMerchantTime ? dayjs(bindMerchantTime).format(translate('YYYY年MM月DD日')) : '--'}
        />
        <Fact look="inline" label={translate('在线状态：')} value={translate(device.status === 'ONLINE' ? '在线' : '离线')} />
        <Fact look="inline" label={translate('运行授权次数：')} value={runs} />
        <Fact
          look="inline"
          label={translate('运行授权天数：')}
          value={getRemainingTimeString(end?.valueOf())}
          color={end?.isAfter(dayjs()) ? undefined : LOSS_COLOR}
          lines={2}
        />
      </View>
    </TrackedTouchable>
  )
})

/**
 * `facts` takes the width left beside the checkbox, so long values wrap or are cut within the
 * card.
 */
const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', gap: 10, padding: 14 },
  facts: { flex: 1, gap: 3 },
  alias: { marginBottom: 3, color: TEXT_COLOR, fontSize: 15, lineHeight: 20, fontWeight: 'bold' },
})
