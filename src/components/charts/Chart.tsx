/*
 * Draws one option with echarts onto a phone surface. Loading the module registers the bar and
 * line charts, the components and the renderer, which has to happen before a chart is made. A
 * change of option or size then disposes of the chart and makes another.
 */
import 'echarts/lib/chart/bar'
import 'echarts/lib/chart/line'
import 'echarts/lib/component/dataZoom'
import 'echarts/lib/component/grid'
import 'echarts/lib/component/legend'
import 'echarts/lib/component/tooltip'

import { init, use as register } from 'echarts/core'
import { useEffect, useRef } from 'react'
import { View } from 'react-native'

import { chartRenderer, ChartSurface } from '@/platform/views/ChartSurface'
import { legendGap } from '@/platform/views/legendGap'

import type { ChartOption } from './ChartView'

register([chartRenderer])

/** What every chart needs on a phone: the legend above the plot, and a tooltip that is drawn within the chart. */
const forPhones = ({ legend, tooltip, ...option }: ChartOption): ChartOption => ({
  ...option,
  ...(legend && { legend: { top: 0, ...legend, ...(legend.itemGap !== undefined && { itemGap: legendGap(legend.itemGap) }) } }),
  ...(tooltip && { tooltip: { ...tooltip, renderMode: 'richText', confine: true } }),
})

export function Chart({ option, width, height }: { option: ChartOption; width: number; height: number }) {
  const surface = useRef<HTMLDivElement>(null)
  // Effects run after mounting, so the surface exists by the time `init` needs it. The cleanup
  // runs before the next chart is made, so two never share the surface.
  useEffect(() => {
    const chart = init(surface.current, 'light', { renderer: 'svg', width, height })
    chart.setOption(forPhones(option))
    return () => chart.dispose()
  }, [option, width, height])
  return (
    <View role="figure" style={{ width, height }}>
      <ChartSurface ref={surface} />
    </View>
  )
}
