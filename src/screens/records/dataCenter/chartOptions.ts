/*
 * Turns the columns of numbers for each chart into the options that ECharts draws. Each exported
 * function names and colours its series, sizes the axis by the largest value, and takes the legend
 * and tooltip from the shared chart parts. The two charts of stacked bars share `stackedBars`,
 * where the axis must fit the sum of a day; the others fit the largest single value. Long legend
 * names are broken by `inLinesOf`, and `roomFor` counts the resulting lines to keep the plot below
 * them.
 */
import type { BarSeriesOption } from 'echarts/charts'

import { ACCENT_COLOR } from '@/components/basics/theme'
import {
  axisLabel,
  categoryAxis,
  eachSeries,
  GREEN,
  lastThirdAfter,
  legendOf,
  line,
  ORANGE,
  plot,
  splitLine,
  tooltipOf,
  type Touched,
  type Values,
  withGaps,
  YELLOW,
} from '@/components/charts/chartParts'
import type { ChartOption } from '@/components/charts/ChartView'
import { joinPieces } from '@/i18n/joinPieces'
import { getLanguage, translate } from '@/i18n/translate'

type Days = { date: string[]; oneData: Values; twoData: Values }

/**
 * Stacked charts drop the days after this one; the charts of lines and of bars side by side keep
 * all of theirs.
 */
const MOST_DAYS = 31

const roundedTop = [2, 2, 0, 0]
const barMarks = { itemWidth: 15, itemHeight: 8 }

/**
 * Gaps and NaN count as 0, and the leading 0 gives an empty list a result too, where `Math.max()`
 * alone would be -Infinity.
 */
const largest = (values: Values) => Math.max(0, ...values.map((value) => Number(value) || 0))

/**
 * With nothing but zeros the axis goes up to 10, as one from 0 to 0 would have no height.
 * `minInterval` keeps fractions off an axis of counts.
 */
const countAxis = (values: Values) => ({ type: 'value', min: 0, max: largest(values) || 10, minInterval: 1, axisLabel, splitLine }) as const

const SOFT_HYPHEN = '\u00ad'
const ZERO_WIDTH_SPACE = '\u200b'

/** Is written before the consonant that it belongs to. */
const THAI_LEADING_VOWEL = '[เแโใไ]'

/** Breaks between words or their parts. A word may stand out by two letters; a longer one is cut, at least four before its end. */
const inLinesOf = (length: number) => (name: string) => {
  // As many whole words as fit, ending at a soft hyphen, a space or the end of the name. For a
  // length of 10, "Wok Wash Finished" gives "Wok Wash" first, then "Finished".
  const wholeWords = `\\S.{0,${length - 1}}(?:${SOFT_HYPHEN}|(?=\\s|$))`
  // One word that is up to two letters too long stays whole: "Calibration" has 11 and passes for a
  // length of 10.
  const longWord = `\\S{1,${length + 2}}(?=\\s|$)`
  // Cuts a longer word, but not before a combining mark or after a leading vowel. In
  // "ล้างกระทะเสร็จ" ten characters would end in "เ", so the cut moves back to nine and the vowel
  // goes to the next line.
  const pieceOfWord = `\\S{1,${length}}(?=\\S{4})(?!\\p{M})(?<!${THAI_LEADING_VOWEL})`
  // The order of the alternatives matters, as the first that matches wins: a word is cut only if
  // it can't stay whole. The `u` flag is needed for `\p{M}`.
  const lines = name.replaceAll(ZERO_WIDTH_SPACE, ' ').match(new RegExp(`${wholeWords}|${longWord}|${pieceOfWord}`, 'gu'))
  // A soft hyphen at a break becomes a visible one, and must do so before the rest are removed. A
  // name without a match, such as an empty one, gives an empty text.
  return lines?.join('\n').replaceAll(`${SOFT_HYPHEN}\n`, '-\n').replaceAll(SOFT_HYPHEN, '') ?? ''
}

/** The room above a plot for a legend whose names are broken; most need no more than two lines. */
const roomFor = (series: { name?: string | number }[], length: number) =>
  Math.max(30, ...series.map(({ name }) => 8 + 11 * inLinesOf(length)(String(name)).split('\n').length))

const gapForThai = (inThai: number) => (getLanguage() === 'th' ? inThai : 10)

/**
 * Puts the sum of the touched values between the day's label and the lines of the series. It suits
 * stacked bars, whose height is that sum.
 */
function withTotal(touched: Touched[]) {
  const [label = '', ...lines] = eachSeries(touched)
  const total = touched.reduce((sum, { value }) => sum + (Number(value) || 0), 0)
  return [label, joinPieces(translate('总次数：'), total), ...lines]
}

const bars = (name: string, values: Values, color: string, borderRadius?: number[]): BarSeriesOption => ({
  type: 'bar',
  name: translate(name),
  data: withGaps(values),
  itemStyle: { color, borderRadius },
})

/** The first layer lies at the bottom. */
function stackedBars(date: string[], layers: [name: string, values: Values, color: string][]) {
  // Labels, totals and layers are all cut to the same days, so a value beyond them can't stretch
  // the axis. Just the last layer gets round corners, since it forms the top of the stack.
  const labels = date.slice(0, MOST_DAYS)
  const totals = labels.map((_, day) => layers.reduce((total, [, values]) => total + (values[day] ?? 0), 0))
  const series = layers.map(([name, values, color], index) => ({
    ...bars(name, values.slice(0, MOST_DAYS), color, index === layers.length - 1 ? roundedTop : undefined),
    stack: 'total',
    barMaxWidth: 16,
  }))
  return { grid: plot(4, '9%', '18%'), xAxis: categoryAxis(labels, 'bars'), yAxis: countAxis(totals), series }
}

/** Valid and abnormal runs. */
export function cookNumTrendOption({ date, oneData, twoData }: Days): ChartOption {
  const chart = stackedBars(date, [
    ['有效烹饪', oneData, GREEN],
    ['异常烹饪', twoData, ACCENT_COLOR],
  ])
  // For 31 days the tooltip gets 15, so it changes sides from index 16 on.
  return {
    ...chart,
    legend: { ...legendOf(chart.series), ...barMarks, itemGap: gapForThai(-50) },
    tooltip: tooltipOf(Math.floor((chart.xAxis.data.length - 1) / 2), withTotal),
  }
}

/** Precision tests, calibrations and seasoning checks. */
export function verifyAndTestAnalysisOption({ date, oneData, twoData, threeData }: Days & { threeData: Values }): ChartOption {
  // The tests lie on top, and the legend names them first. It reverses a copy: `reverse` works in
  // place and would turn the stack over as well.
  const chart = stackedBars(date, [
    ['调料检查', threeData, ACCENT_COLOR],
    ['精度校准', twoData, YELLOW],
    ['精度测试', oneData, GREEN],
  ])
  // Replaces the grid of `stackedBars`, because these names may be broken. Up to two lines get the
  // minimum of 36; three lines need 8 + 33 = 41.
  return {
    ...chart,
    grid: plot(4, '9%', Math.max(36, roomFor(chart.series, 10))),
    legend: { ...legendOf([...chart.series].reverse()), ...barMarks, itemGap: gapForThai(-40), formatter: inLinesOf(10) },
    tooltip: tooltipOf(lastThirdAfter(chart.xAxis.data), withTotal),
  }
}

/** Finished runs beside finished washes, a week at a time. */
export function washPotNumAnalysisOption({ date, oneData, twoData }: Days): ChartOption {
  const series = [bars('完成烹饪', oneData, GREEN, roundedTop), bars('完成洗锅', twoData, ACCENT_COLOR, roundedTop)]
  // The zoom shows indexes 0 to 6, seven days, and the hidden slider leaves moving to the finger.
  // The axis is sized by all days, not just those in view, so its scale holds while scrolling. The
  // tooltip changes sides for the last two days.
  return {
    grid: plot(0, '9%', roomFor(series, 10)),
    xAxis: { ...categoryAxis(date, 'bars'), axisLabel: { ...axisLabel, margin: 10 } },
    yAxis: countAxis([...oneData, ...twoData]),
    series: series.map((one) => ({ ...one, barWidth: 11, barGap: 0, emphasis: { focus: 'series' } })),
    dataZoom: [
      { type: 'slider', show: false, startValue: 0, endValue: 6 },
      // Or a finger on the chart couldn't scroll the page.
      { type: 'inside', preventDefaultMouseMove: false },
    ],
    legend: { ...legendOf(series), ...barMarks, formatter: inLinesOf(10) },
    tooltip: { ...tooltipOf(date.length - 3, eachSeries), axisPointer: { type: 'shadow' } },
  }
}

/** Seasonings of the wok that were begun, and those that were finished. */
export function maintainPotNumAnalysisOption({ date, oneData, twoData }: Days): ChartOption {
  const series = [line('养锅', oneData, ORANGE), line('完成养锅', twoData, GREEN)]
  return {
    grid: plot(0, '9%', roomFor(series, 16)),
    xAxis: categoryAxis(date, 'lines'),
    yAxis: countAxis([...oneData, ...twoData]),
    series,
    legend: { ...legendOf(series), formatter: inLinesOf(16) },
    tooltip: tooltipOf(lastThirdAfter(date)),
  }
}

/**
 * `autoOperateArr` holds the energy of work by hand, in spite of its name: it is drawn under the
 * label "手动操作".
 */
type Energy = { dateArr: string[]; allEnergyCostArr: Values; cookEnergyCostArr: Values; autoOperateArr: Values }

/** The energy of the whole day, of cooking, and of work by hand. */
export function energyUseTrendOption({ dateArr, allEnergyCostArr, cookEnergyCostArr, autoOperateArr }: Energy): ChartOption {
  const series = [
    line('全天', allEnergyCostArr, ORANGE),
    line('烹饪', cookEnergyCostArr, GREEN),
    line('手动操作', autoOperateArr, YELLOW, '#fff4d0'),
  ]
  const most = largest([...allEnergyCostArr, ...cookEnergyCostArr, ...autoOperateArr])
  // Five whole steps that reach at least to the maximum: 23.4 gives steps of 5 up to 25, and 3
  // gives steps of 1 up to 5. Without any use, a single step of 1 keeps the axis from being empty.
  const [splitNumber, interval] = most ? [5, Math.ceil(most / 5)] : [1, 1]
  return {
    grid: plot('4%', '5%', 44),
    xAxis: categoryAxis(dateArr, 'lines'),
    yAxis: {
      type: 'value',
      name: '(kW·h)',
      nameGap: 12,
      nameTextStyle: axisLabel,
      min: 0,
      max: splitNumber * interval,
      splitNumber,
      interval,
      axisLabel: { ...axisLabel, formatter: (value) => String(Math.round(value)) },
      splitLine,
    },
    series,
    legend: legendOf(series),
    tooltip: tooltipOf(lastThirdAfter(dateArr), eachSeries),
  }
}
