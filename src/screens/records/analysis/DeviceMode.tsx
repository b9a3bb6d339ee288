/*
 * Lists the cooking figures of each device in the scope. `DeviceMode` loads the rows and gives
 * them to `FigureList`, which draws a `DeviceFigures` card for each and shows the loading and
 * empty states. A pull reloads the rows and, through `onPull`, what the parent shows beside them.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import type { Need } from '@/components/hooks/useLoad'
import { Fact } from '@/components/lists/Facts'
import { spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { type DeviceAnalysisRow, getDeviceStatisticData } from '@/services/statistics'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { figureOf } from '../shared/figures'
import { ModuleExternalBox } from '../shared/ModuleExternalBox'
import { rangeQuery, type StatisticScope, useStatistic } from '../shared/statisticScope'
import { FigureList } from './FigureList'

/**
 * Shown in this order, two to a line because each is half the panel wide. `as const` keeps every
 * `field` a literal, so that `device[field]` stays typed.
 */
const figures = [
  { field: 'cookTimes', label: '烹饪次数' },
  { field: 'cookTimesPerDay', label: '日均烹饪次数' },
  { field: 'cookRecipeNum', label: '烹饪菜谱' },
  { field: 'cookDays', label: '烹饪天数' },
] as const

/** A card for each machine. */
export function DeviceMode({ scope, onPull }: { scope: Need<StatisticScope>; onPull: () => void }) {
  const isPersonal = useIsPersonalSpace()
  const devices = useStatistic((asked) => getDeviceStatisticData(rangeQuery(asked)), scope)
  const refresh = () => {
    onPull()
    // Not awaited: `devices` itself tells the list when the reload is running or has failed.
    void devices.reload()
  }
  return (
    <FigureList
      load={devices}
      onRefresh={refresh}
      // A machine that has moved is listed once for each of its stores.
      keyExtractor={({ deviceCgid }, index) => `${deviceCgid}-${index}`}
      renderItem={({ item }) => <DeviceFigures device={item} showsStore={!isPersonal} />}
    />
  )
}

/**
 * `showsStore` is false in a personal space, where the line naming the store is left out.
 */
const DeviceFigures = ({ device, showsStore }: { device: DeviceAnalysisRow; showsStore: boolean }) => (
  <ModuleExternalBox title={device.deviceAlias}>
    <Fact look="column" label={translate('设备CGID')} value={device.deviceCgid} />
    <Fact look="column" label={translate('产品类型')} value={device.productName} />
    <Fact look="column" label={translate('产品名称')} value={device.productNameDesc} />
    {showsStore && <Fact look="column" label={translate('所属门店')} value={device.storeName} />}
    <View style={styles.panel}>
      {figures.map(({ field, label }) => {
        // Taken as separate pieces because the figure has a style of its own, while the label and
        // the colon share the outer one.
        const [name, colon, figure] = spacePieces(translate(label), '：', figureOf(device[field]))
        return (
          <Text key={field} style={styles.figure}>
            {name + colon}
            <Text style={styles.value}>{figure}</Text>
          </Text>
        )
      })}
    </View>
  </ModuleExternalBox>
)

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 8, padding: 6, borderRadius: 6, backgroundColor: PAGE_COLOR },
  figure: { width: '50%', padding: 5, color: SECONDARY_COLOR, fontSize: 12 },
  value: { color: TEXT_COLOR, fontSize: 14, fontWeight: '500' },
})
