import type { BarSeriesOption, LineSeriesOption } from 'echarts/charts'
import type { DataZoomComponentOption, GridComponentOption, LegendComponentOption, TooltipComponentOption } from 'echarts/components'
import type { ComposeOption } from 'echarts/core'
import { StyleSheet, View } from 'react-native'

import { translate } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { HINT_COLOR, WIDTH } from '../basics/theme'
import { lateScreen } from '../page/lateScreen'

export type ChartOption = ComposeOption<BarSeriesOption | LineSeriesOption | GridComponentOption | DataZoomComponentOption> & {
  legend?: LegendComponentOption
  /** Phones have no HTML: its lines break at "\n". */
  tooltip?: TooltipComponentOption
}

type Props = {
  /** Another object builds the chart anew. */
  chartOption?: ChartOption
  width?: number
  height?: number
}

const Chart = lateScreen(() => import('./Chart').then((file) => file.Chart))

/** Zeros are data too. */
const hasData = ({ series = [] }: ChartOption) => [series].flat().some(({ data }) => Array.isArray(data) && data.length > 0)

/** A chart of lines or bars. Its library is loaded when the first one has something to show. */
export function ChartView({ chartOption, width = WIDTH - 30, height = 400 }: Props) {
  return (
    <View style={[styles.box, { width, height }]}>
      {chartOption && hasData(chartOption) ? (
        <Chart option={chartOption} width={width} height={height} />
      ) : (
        <Text style={styles.none}>{translate('暂无数据')}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  box: { justifyContent: 'center' },
  none: { color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
})
