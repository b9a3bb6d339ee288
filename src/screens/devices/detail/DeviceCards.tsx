/*
 * Shows a loaded device record as two groups of form rows, one for its facts and one for its run
 * quotas. Both cards are pure views: values come in through the record, and edits leave through
 * callbacks to the owner. A field without a value is shown as '--' or has its row left out,
 * depending on whether it applies to each device.
 */
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BLUE_COLOR, HINT_COLOR, RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { Switch } from '@/components/forms/Switch'
import { dayjs, momentText } from '@/core/dates'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { getRemainingTimeString } from '@/screens/orders/shared/getRemainingTimeString'
import type { IotDevice } from '@/services/devices'

import { formalCountOf, isOnline, modeTextOf, stateColorOf } from '../deviceFacts'

/**
 * Both added fields are derived when the record is loaded, not sent by the server, so any code
 * that builds a record must fill them in.
 */
export type DeviceRecord = IotDevice & {
  deviceStateText: string
  /** Its run duration has ended. */
  isExpired: boolean
}

/**
 * onMove is optional: without it the store row is still shown, but gets no press handler.
 */
type FactsProps = { device: DeviceRecord; showsStore: boolean; onRename: () => void; onMove?: () => void }

/**
 * The mode row needs a feederState that is neither missing nor -1, while 0 counts as a real mode.
 * The last row depends on recipeSum: when it is null or undefined, the formal count takes its
 * place under another label. A recipeSum of 0 is a value and is shown as such.
 */
export function FactsCard({ device, showsStore, onRename, onMove }: FactsProps) {
  const { deviceCgid, bindMerchantTime, feederState, recipeSum } = device
  const formalCount = formalCountOf(device)
  return (
    <FormRows>
      <FormRow
        label={translate('设备别名')}
        value={device.deviceAlias || '--'}
        track={{ eventName: '设备别名修改', deviceCgid }}
        onPress={onRename}
      />
      {showsStore && (
        <FormRow
          label={translate('门店名称')}
          value={device.bindStoreName || '--'}
          track={{ eventName: '店铺名称修改', deviceCgid }}
          onPress={onMove}
        />
      )}
      <FormRow
        label={translate('绑定日期')}
        value={bindMerchantTime ? dayjs(bindMerchantTime).format(translate('YYYY年MM月DD日')) : '--'}
      />
      <FormRow label={translate('设备CGID')} value={deviceCgid} />
      <FormRow label={translate('产品类型')} value={device.productName || '--'} />
      <FormRow label={translate('产品名称')} value={device.productNameDesc || '--'} />
      <FormRow
        label={translate('在线状态')}
        value={translate(isOnline(device) ? '在线' : '离线')}
        color={isOnline(device) ? BLUE_COLOR : RED_COLOR}
      />
      <FormRow label={translate('设备状态')} value={device.deviceStateText || '--'} color={stateColorOf(device)} />
      {feederState != null && feederState !== -1 && <FormRow label={translate('设备模式')} value={modeTextOf(feederState) || '--'} />}
      {recipeSum == null ? (
        <FormRow label={translate('菜谱数量')} value={formalCount == null ? '--' : translate('{{slot0}}个', { slot0: formalCount })} />
      ) : (
        <FormRow label={translate('设备菜谱')} value={joinPieces(recipeSum, translate('个')).trim()} />
      )}
    </FormRows>
  )
}

type QuotaProps = { device: DeviceRecord; isSwitching: boolean; onSwitch: (isOn: boolean) => unknown }

/**
 * Each quota is shown by its presence, not its truth: a balance of 0 and a switch that is off
 * (false) both keep their rows.
 */
export function QuotaCard({ device, isSwitching, onSwitch }: QuotaProps) {
  const { runQuantityBalance: balance, runDurationAutoAssign: isAutomatic, runDurationEndTime: end, isExpired } = device
  // Returning null here avoids an empty group of rows when the device has neither kind of quota.
  if (balance == null && isAutomatic == null) return null
  // A balance turns red only below zero, so 0 keeps the normal colour and -3 is red. The end time
  // uses a ternary with null instead of &&, because an end of 0 would otherwise be rendered as a
  // bare number outside a Text. The switch shows the record's value, so it moves only once the
  // owner has accepted a new one.
  return (
    <FormRows>
      {balance != null && (
        <FormRow
          label={translate('运行授权次数')}
          value={joinPieces(balance, translate('次'))}
          color={balance < 0 ? RED_COLOR : TEXT_COLOR}
        />
      )}
      {isAutomatic != null && (
        <>
          <FormRow label={translate('运行授权时长')}>
            <Text style={[styles.value, { color: isExpired ? RED_COLOR : TEXT_COLOR }]}>{getRemainingTimeString(end)}</Text>
            {end ? <Text style={styles.end}>{translate('(到期时间{{slot0}})', { slot0: momentText(end) })}</Text> : null}
          </FormRow>
          <FormRow label={translate('自动获取时长套餐')}>
            <Switch checked={isAutomatic} loading={isSwitching} onChange={onSwitch} />
          </FormRow>
        </>
      )}
    </FormRows>
  )
}

const styles = StyleSheet.create({
  value: { fontSize: 15, lineHeight: 20, textAlign: 'right' },
  end: { marginTop: 2, color: HINT_COLOR, fontSize: 11, textAlign: 'right' },
})
