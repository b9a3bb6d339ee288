/*
 * Covers the screens for connecting a device, setting up its ingredients and maintaining it. Most
 * parameters are literals; the maintenance lists share one seven-day range, and the detail case
 * first asks the service for a real record.
 */
import { dayjs } from '@/core/dates'

import type { RouteCases } from '../RouteCases'

const deviceCgid = 'CG1001000006'
/**
 * Computed once when the module loads, so the cases share the same two dayjs objects.
 */
const lastWeek = { routeStartTime: dayjs().subtract(7, 'day'), routeEndTime: dayjs() }

async function precisionTest() {
  const { getSeasoningMaintainRecord } = await import('@/services/upkeep')
  // Asks for one record on page 0, within the same week as the lists but ending at the moment of
  // the call, so records made after the module loaded still count.
  const { data } = await getSeasoningMaintainRecord({
    ...{ merchantId: '1001', page: 0, size: 1, deviceAlias: '', pks: [], states: [], upkeepTypes: [4] },
    ...{ upkeepStartTime: lastWeek.routeStartTime.valueOf(), upkeepEndTime: Date.now() },
  })
  // If the week holds no matching record, content[0] is undefined and reading recordId on the next
  // line throws, failing the case before its screen opens.
  const itemData = data!.content[0]!
  return { recordId: itemData.recordId, itemData }
}

export const cases: RouteCases = {
  PickProduct: { shows: '商用台式电磁灶' },
  DeviceConnectTips: { params: { productKey: 'a15y0sB3DMt' }, shows: '1.商用电磁灶接通电源' },
  // This phone has no Bluetooth module.
  ScanLu: { params: { productKey: 'a15y0sB3DMt' }, shows: '没找到设备' },
  ScanGuo: { shows: '没找到设备' },
  SetWiFi: { params: { bleId: 'C4:7F:51:0B:00:01' }, shows: '请输入WIFI密码' },
  SelectWiFi: { params: { onSelect() {} }, shows: '网络' },
  ConnectGuo: { params: { deviceCgid }, shows: '解除配对' },
  Drop: { params: { deviceCgid }, shows: '食用油' },
  IngredientSetting: { params: { deviceCgid }, shows: '生抽' },
  DropCalibrate: { params: { deviceCgid, slot: 2, ingredientName: '盐' }, shows: '第6次投料' },
  SeasoningMaintain: { params: lastWeek, shows: '保养设备' },
  MaintainDetail: { params: precisionTest, shows: '12.5g（±0.5g正常）' },
  MaintainRemindRecord: { params: lastWeek, shows: '惩罚规则' },
  GuoMaintain: { params: lastWeek, shows: '炉头' },
}
