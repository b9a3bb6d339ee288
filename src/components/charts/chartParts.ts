/*
 * Builds the pieces of ECharts options that bar and line charts share: axis, plot area, legend,
 * tooltip and line series. The index from `lastThirdAfter` fits `tooltipOf`, which uses it to
 * choose a side of the finger, and `eachSeries` fits it as the writer of its text.
 */
import type { LineSeriesOption } from 'echarts/charts'
import type { TooltipComponentOption } from 'echarts/components'

import { translate } from '@/i18n/translate'

import { BORDER2_COLOR, GREY_COLOR, PALE_GREY_COLOR, TEXT_COLOR } from '../basics/theme'

/** A value for each label; one that is missing leaves a gap. */
export type Values = (number | null | undefined)[]

export const [GREEN, ORANGE, YELLOW] = ['#53CA57', '#FF6E34', '#FFC300']
/**
 * Only shifts the tooltip to the left; it does not set the width of the box.
 */
const TOOLTIP_WIDTH = 130

export const axisLabel = { color: GREY_COLOR, fontSize: 10 }
export const splitLine = { lineStyle: { color: BORDER2_COLOR } }

/** How many labels are skipped after each that shows. */
const labelInterval = (count: number) => (count <= 14 ? 'auto' : count <= 21 ? 2 : count <= 28 ? 3 : 4)

/**
 * Bars need half a category of room at both ends, while lines start right at the edge. With 31
 * labels the interval is 4, so those at 0, 5, 10 and so on up to 30 show.
 */
export const categoryAxis = (labels: string[], kind: 'bars' | 'lines') =>
  ({
    type: 'category',
    data: labels,
    boundaryGap: kind === 'bars',
    axisTick: { show: false },
    axisLine: { lineStyle: { color: '#EEE' } },
    axisLabel: { ...axisLabel, interval: labelInterval(labels.length) },
  }) as const

/** The labels of the axes lie within these margins. */
export const plot = (left: number | string, right: string, top: number | string) =>
  ({ left, right, top, bottom: '3%', outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' }) as const

/**
 * Takes finished series, since ECharts matches legend entries to series by name and `line`
 * translates its name.
 */
export const legendOf = (series: { name?: string | number }[]) => ({
  data: series.map(({ name }) => String(name)),
  textStyle: { color: PALE_GREY_COLOR, fontSize: 11 },
})

export type Touched = { name: string; dataIndex: number; seriesName?: string; marker?: unknown; value?: unknown }

/** Beyond the label at `lastEarly` it stands to the left of the finger. */
export const tooltipOf = (lastEarly: number, linesOf?: (touched: Touched[]) => string[]): TooltipComponentOption => ({
  trigger: 'axis',
  axisPointer: { type: 'line' },
  textStyle: { color: TEXT_COLOR, fontSize: 12, lineHeight: 18 },
  // `touched` may be one item or a list, so both are flattened to a list; without an item, index 0
  // counts.
  position: ([x], touched) => [([touched].flat()[0]?.dataIndex ?? 0) > lastEarly ? x - TOOLTIP_WIDTH : x, '20%'],
  formatter: linesOf && ((touched) => linesOf([touched].flat()).join('\n')),
})

/**
 * Seven labels give 4, so the tooltip moves to the left from index 5 on.
 */
export const lastThirdAfter = (labels: string[]) => Math.floor((labels.length - 1) / 3) * 2

export const eachSeries = (touched: Touched[]) => [
  touched[0]?.name.replace('\n', '') ?? '',
  ...touched.map(({ marker, seriesName, value }) => `${marker ?? ''}${seriesName}: ${value}`),
]

/**
 * Zero is a value and stays: [3, undefined, 0] becomes [3, null, 0].
 */
export const withGaps = (values: Values) => values.map((value) => value ?? null)

/**
 * The area below the line fades from `color` at the top to `fadesTo` at 80 percent of its height,
 * and from there to white.
 */
export const line = (name: string, values: Values, color: string, fadesTo = '#fff'): LineSeriesOption => ({
  type: 'line',
  name: translate(name),
  data: withGaps(values),
  smooth: true,
  // One point makes no line.
  symbol: values.length === 1 ? 'diamond' : 'none',
  symbolSize: 8,
  itemStyle: { color },
  lineStyle: { width: 1 },
  areaStyle: {
    opacity: 0.35,
    color: {
      ...({ type: 'linear', x: 0, y: 0, x2: 0, y2: 1 } as const),
      colorStops: [
        { offset: 0, color },
        { offset: 0.8, color: fadesTo },
        { offset: 1, color: '#fff' },
      ],
    },
  },
})
