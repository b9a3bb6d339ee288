/*
 * Shows the details of a report tab as a chart, picking one of three forms from the tab and its
 * data. The energy tab draws lines over days from the energy data, and the store tab compares runs
 * and portions per store. Whatever is left falls to plain bars of run counts, drawn from the same
 * rows.
 */
import { StyleSheet } from 'react-native'

import { ChartView } from '@/components/charts/ChartView'
import { List } from '@/components/lists/List'
import { ListFooter } from '@/components/lists/ListFooter'
import { translate } from '@/i18n/translate'
import { ModuleExternalBox } from '@/screens/records/shared/ModuleExternalBox'
import { RankBar } from '@/screens/records/shared/RankBar'
import { barScale } from '@/screens/records/shared/rankings'
import type { DataReportDetailRow, DetailTab } from '@/services/reports'

import { type EnergyByDays, energyListLineChartOption, storeListChartOption, toSafeNumber } from './charts'
import { StoreChart } from './StoreChart'

type Props = { detailTab: DetailTab; rows: DataReportDetailRow[]; energy: EnergyByDays }

/** The details of a tab where they aren't cards. */
export function DetailChart({ detailTab, rows, energy }: Props) {
  if (detailTab === 'energy') return <EnergyChart energy={energy} />
  // False for other tabs and undefined when no store row has a name or a figure. Both lead to the
  // run bars, whose list can also show its footer for an empty set of rows.
  const chart = detailTab === 'store' && storeListChartOption(rows)
  if (!chart) return <RunBars rows={rows} />
  return (
    <ModuleExternalBox style={styles.box}>
      <StoreChart chart={chart} />
    </ModuleExternalBox>
  )
}

const EnergyChart = ({ energy }: { energy: EnergyByDays }) => (
  <ModuleExternalBox style={styles.box} contentStyle={styles.energy}>
    <ChartView chartOption={energyListLineChartOption(energy)} height={238} />
  </ModuleExternalBox>
)

function RunBars({ rows }: { rows: DataReportDetailRow[] }) {
  // The search for the largest count starts at 1, so an empty list or one full of zeros still
  // gives a scale above zero. A count that isn't a number is taken as 0, since a single NaN would
  // turn the whole maximum into NaN.
  const scale = barScale(rows.reduce((most, { cookTimes }) => Math.max(most, toSafeNumber(cookTimes)), 1))
  return (
    <ModuleExternalBox title={translate('烹饪次数')} style={styles.box}>
      <List
        data={rows}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item }) => <RankBar name={item.recipeName ?? item.name ?? ''} value={toSafeNumber(item.cookTimes)} scale={scale} />}
        ListFooterComponent={<ListFooter list={rows} loading={false} hasError={false} isLast />}
        style={styles.bars}
      />
    </ModuleExternalBox>
  )
}

const styles = StyleSheet.create({
  box: { marginTop: 10, marginHorizontal: 12 },
  energy: { height: 274, alignItems: 'center', justifyContent: 'center', padding: 0 },
  bars: { maxHeight: 420 },
})
