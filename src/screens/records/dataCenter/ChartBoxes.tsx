/*
 * Draws the charts of the data centre, with two cooking trends behind tabs in one box and three
 * upkeep charts in boxes of their own. Each chart has its own load, made by useStatistic from the
 * scope and trigger that the parent passes down. LoadedChart then turns the answer into a chart
 * option with the given builder, or shows the state of the load. A failed load therefore affects
 * its own chart and leaves the others standing.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR } from '@/components/basics/theme'
import { type ChartOption, ChartView } from '@/components/charts/ChartView'
import type { Loaded, Need } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { isChinese, translate } from '@/i18n/translate'

import { BOX_CONTENT_WIDTH, BoxHeading, ModuleExternalBox } from '../shared/ModuleExternalBox'
import { type StatisticScope, useStatistic } from '../shared/statisticScope'
import { FolderTabs } from '../shared/TabRows'
import {
  cookNumTrendOption,
  energyUseTrendOption,
  maintainPotNumAnalysisOption,
  verifyAndTestAnalysisOption,
  washPotNumAnalysisOption,
} from './chartOptions'
import { getEnergyData, getGraphData, 获取养锅数据, 获取洗锅数据, 获取调料校准与测试数据 } from './loadCharts'

/**
 * The value of `refreshTrigger` has no meaning here; a change in it is what asks for a new load.
 */
type Props = { scope: Need<StatisticScope>; refreshTrigger: number }

/**
 * Used for the frame as well as the chart, so the box keeps its height while a load is running or
 * has failed.
 */
const CHART_HEIGHT = 200
/** The charts keep a margin of their own at the right, which takes the place of the box's. */
const CHART_WIDTH = BOX_CONTENT_WIDTH + 15

/**
 * `as const` keeps the keys literal, and the type of the chosen trend is taken from them. A third
 * entry would need its own branch below, where any key but the first shows the energy chart.
 */
const trends = [
  { key: 'cookTimesTrend', label: '烹饪次数趋势' },
  { key: 'energyCostTrend', label: '能耗消耗趋势' },
] as const

export function CookingFrequencyTrend({ scope, refreshTrigger }: Props) {
  const [trend, setTrend] = useState<(typeof trends)[number]['key']>('cookTimesTrend')
  // Both trends are loaded whichever tab is lit. Hooks may not depend on a condition, and
  // switching tabs then needs no new request.
  const runs = useStatistic(getGraphData, scope, refreshTrigger)
  const energy = useStatistic(getEnergyData, scope, refreshTrigger)
  return (
    <ModuleExternalBox top={<FolderTabs tabs={trends} value={trend} onChange={setTrend} />}>
      {trend === 'cookTimesTrend' ? (
        <LoadedChart load={runs} optionOf={cookNumTrendOption} />
      ) : (
        <LoadedChart load={energy} optionOf={energyUseTrendOption} />
      )}
    </ModuleExternalBox>
  )
}

export function UpkeepCharts({ scope, refreshTrigger }: Props) {
  const washes = useStatistic(获取洗锅数据, scope, refreshTrigger)
  const seasonings = useStatistic(获取养锅数据, scope, refreshTrigger)
  const checks = useStatistic(获取调料校准与测试数据, scope, refreshTrigger)
  // In Chinese the note stands beside the heading, in other languages below it. Otherwise the
  // style is `false`, which React Native ignores.
  const checksTitle = (
    <View style={isChinese() && styles.inOneLine}>
      <BoxHeading text={translate('校准与测试分析')} />
      <Text style={styles.note}>{translate('(只统计完成调料次数)')}</Text>
    </View>
  )
  return (
    <>
      <ModuleExternalBox title={translate('洗锅次数分析')}>
        <LoadedChart load={washes} optionOf={washPotNumAnalysisOption} />
      </ModuleExternalBox>
      <ModuleExternalBox title={translate('养锅次数分析')}>
        <LoadedChart load={seasonings} optionOf={maintainPotNumAnalysisOption} />
      </ModuleExternalBox>
      <ModuleExternalBox title={checksTitle}>
        <LoadedChart load={checks} optionOf={verifyAndTestAnalysisOption} />
      </ModuleExternalBox>
    </>
  )
}

/**
 * `D` ties the two together: the builder must accept just what the load delivers.
 */
type ChartProps<D> = { load: Loaded<D | undefined>; optionOf: (days: D) => ChartOption }

/**
 * Without an option, a load that is running or has failed gets the empty view with its retry. The
 * 'empty' state goes to ChartView instead, with an undefined option, and so does any answer that
 * has data.
 */
function LoadedChart<D>({ load: { data, emptyType, reload }, optionOf }: ChartProps<D>) {
  // Made once for each answer, so that nothing but other figures builds a chart anew.
  const option = data && optionOf(data)
  return (
    <View style={styles.chart}>
      {!option && emptyType !== 'empty' ? (
        <EmptyView type={emptyType} onReloadPress={reload} />
      ) : (
        <ChartView chartOption={option} width={CHART_WIDTH} height={CHART_HEIGHT} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  inOneLine: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  note: { color: HINT_COLOR, fontSize: 11 },
  chart: { width: CHART_WIDTH, height: CHART_HEIGHT },
})
