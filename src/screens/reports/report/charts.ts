/*
 * Turns answers about reports into what the charts draw, without touching the screen. Store rows
 * become percentages on a shared axis for StoreChart, while energy by days becomes an option for
 * ChartView. Energy answers have to pass through normalizeEnergyChartData first, which brings
 * their several shapes into one.
 */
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
  YELLOW,
} from '@/components/charts/chartParts'
import type { ChartOption } from '@/components/charts/ChartView'
import { dayjs } from '@/core/dates'
import { clamp, roundTo } from '@/core/numbers'
import type { DataReportDetailRow, DayEnergy, EnergyAnswer } from '@/services/reports'

/**
 * Numeric text such as '12' counts as 12, while null, other text and infinity become 0.
 */
export const toSafeNumber = (value: unknown) => (Number.isFinite(Number(value)) ? Number(value) : 0)

/** Up to five round steps from 0 that reach the largest value. */
export function buildAxisConfig(largest: number) {
  // Needs a largest value above 0, since the logarithm of 0 has no use here. For 251 a fifth is
  // 50.2 and the magnitude 10; 5.02 is above 5, so the step becomes 100 and the axis runs in three
  // steps to 300.
  const magnitude = 10 ** Math.floor(Math.log10(largest / 5))
  const step = magnitude * ([1, 2, 5].find((round) => largest / 5 / magnitude <= round) ?? 10)
  const steps = Math.ceil(largest / step)
  const axis = Array.from({ length: steps + 1 }, (_, index) => ({
    label: String(roundTo(index * step, 1)),
    leftPercent: (index / steps) * 100,
  }))
  return { axis, max: steps * step }
}

export type StoreComparison = NonNullable<ReturnType<typeof storeListChartOption>>

/** The runs (primary) and portions (secondary) of each store on one axis; nothing when no row has a name or a figure. */
export function storeListChartOption(stores: DataReportDetailRow[]) {
  // Ids fall back to the position in the list, so rows without one still get distinct keys.
  const rows = stores
    .map(({ id, storeName, cookTimes, cookCopies }, index) => ({
      id: String(id ?? `row-${index}`),
      name: storeName ?? '',
      primaryValue: toSafeNumber(cookTimes),
      secondaryValue: toSafeNumber(cookCopies),
    }))
    .filter(({ name, primaryValue, secondaryValue }) => name || primaryValue || secondaryValue)
  if (!rows.length) return undefined

  const avgValue = Math.round(rows.reduce((sum, { primaryValue }) => sum + primaryValue, 0) / rows.length)
  // Starting from at least 1 keeps the axis valid when all figures are 0.
  const { axis, max } = buildAxisConfig(
    rows.reduce((most, row) => Math.max(most, row.primaryValue, row.secondaryValue), Math.max(1, avgValue)),
  )
  // Every positive value has a bar that can be seen.
  const toPercent = (value: number) => (value > 0 ? clamp((value * 100) / max, 2, 100) : 0)
  return {
    rows: rows.map((row) => ({ ...row, primaryPercent: toPercent(row.primaryValue), secondaryPercent: toPercent(row.secondaryValue) })),
    avgValue,
    avgPercent: clamp((avgValue * 100) / max, 0, 100),
    axis,
  }
}

export type EnergyByDays = { aveEnergy: number; dayEnergyList: DayEnergy[] }

export function normalizeEnergyChartData(answer?: EnergyAnswer | null): EnergyByDays {
  // A bare list of days brings no average, so that is 0.
  if (Array.isArray(answer)) return { aveEnergy: 0, dayEnergyList: answer }
  const { aveEnergy, dayEnergyList, content, list } = answer ?? {}
  // The first array wins even when it is empty.
  return { aveEnergy: toSafeNumber(aveEnergy), dayEnergyList: [dayEnergyList, content, list].find(Array.isArray) ?? [] }
}

export function energyListLineChartOption({ aveEnergy, dayEnergyList: days }: EnergyByDays): ChartOption {
  const dates = days.map(({ eventDate }) => (eventDate ? dayjs(eventDate).format('MM-DD') : ''))
  const [whole, cooking] = (['allEnergy', 'cookEnergy'] as const).map((field) => days.map((day) => day[field] ?? 0))
  // The same value for each day draws the average as a level line across the chart.
  const average = days.map(() => aveEnergy)
  const series = [line('全天', whole!, GREEN), line('烹饪', cooking!, YELLOW), { ...line('平均', average, ORANGE), areaStyle: undefined }]
  return {
    grid: plot('4%', '5%', 48),
    xAxis: categoryAxis(dates, 'lines'),
    yAxis: { type: 'value', name: '(kW·h)', nameGap: 12, nameTextStyle: axisLabel, axisLabel, splitLine },
    series,
    legend: legendOf(series),
    tooltip: tooltipOf(lastThirdAfter(dates), eachSeries),
  }
}
