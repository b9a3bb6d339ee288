/*
 * Checks the chart options as plain objects, without drawing a chart. `days` makes up the input,
 * and `call` runs the callbacks that sit inside an option, such as the tooltip's position and the
 * legend's formatter.
 */
import type { ChartOption } from '@/components/charts/ChartView'

import {
  cookNumTrendOption,
  energyUseTrendOption,
  maintainPotNumAnalysisOption,
  verifyAndTestAnalysisOption,
  washPotNumAnalysisOption,
} from './chartOptions'

/**
 * The three series are one and the same array, so a test that needs them to differ replaces one by
 * spreading over the result.
 */
function days(count: number, value = 1) {
  const values = Array<number>(count).fill(value)
  return { date: values.map((_, index) => `day ${index}`), oneData: values, twoData: values, threeData: values }
}

const call = (callback: unknown, ...values: unknown[]) => (callback as (...given: unknown[]) => unknown)(...values)

// The interval is the number of labels left out between two shown ones. It grows with each further
// seven labels: at 15, 22 and 29.
test.each([
  [14, 'auto'],
  [15, 2],
  [21, 2],
  [22, 3],
  [28, 3],
  [29, 4],
])('of %i labels, %s are skipped at a time', (count, interval) => {
  expect(cookNumTrendOption(days(count))).toMatchObject({ xAxis: { axisLabel: { interval } } })
})

// Three layers of 4 reach to 12, while bars side by side need just the highest, 7. In the last
// case the 99 is the 32nd value and is cut off, which leaves 1 + 1 = 2.
test.each<[string, ChartOption, number]>([
  ['stacked bars reach to their sum', verifyAndTestAnalysisOption(days(3, 4)), 12],
  ['bars side by side to the higher one', washPotNumAnalysisOption({ ...days(2), twoData: [0, 7] }), 7],
  ['zeros to ten', cookNumTrendOption(days(3, 0)), 10],
  ['a gap counts for nothing', maintainPotNumAnalysisOption({ ...days(2), oneData: [undefined, 3] }), 3],
  ['a day beyond the 31st neither', cookNumTrendOption({ ...days(32), oneData: [...days(31).oneData, 99] }), 2],
])('the value axis: %s', (_, option, max) => {
  expect(option).toMatchObject({ yAxis: { min: 0, max } })
})

// 23.4 / 5 is 4.68, rounded up to steps of 5, and five of them reach to 25. The NaN in the input
// must not spoil the maximum.
test.each([
  [23.4, 5, 25],
  [3, 1, 5],
  [0.4, 1, 5],
  [0, 1, 1],
])('%d kW·h give steps of %i up to %i', (most, interval, max) => {
  const option = energyUseTrendOption({ dateArr: ['a', 'b'], allEnergyCostArr: [NaN, 0], cookEnergyCostArr: [0, most], autoOperateArr: [] })
  expect(option).toMatchObject({ yAxis: { interval, max } })
})

// With the finger at 200, the tooltip starts there for early days and 130 further left for late
// ones. `firstLate` is the first index on the other side.
test.each<[string, ChartOption, number]>([
  ['the cook trend', cookNumTrendOption(days(31)), 16],
  ['the washes', washPotNumAnalysisOption(days(3)), 1],
  ['the checks', verifyAndTestAnalysisOption(days(31)), 21],
])('the tooltip of %s changes sides', (_, { tooltip }, firstLate) => {
  const leftAt = (dataIndex: number) => call(tooltip?.position, [200, 50], [{ dataIndex }])
  expect([leftAt(firstLate - 1), leftAt(firstLate)]).toEqual([
    [200, '20%'],
    [70, '20%'],
  ])
})

test('a single day is a diamond, as it makes no line', () => {
  const symbols = [1, 2].map((count) => maintainPotNumAnalysisOption(days(count)).series)
  expect(symbols).toMatchObject([
    [{ symbol: 'diamond' }, { symbol: 'diamond' }],
    [{ symbol: 'none' }, { symbol: 'none' }],
  ])
})

test.each([
  ['精度测试', '精度测试'],
  ['Wok Wash Finished', 'Wok Wash\nFinished'],
  ['Gewürz\u00adprüfung', 'Gewürz-\nprüfung'],
  ['Precision Calibration', 'Precision\nCalibration'],
  ['ล้างกระทะเสร็จ', 'ล้างกระทะ\nเสร็จ'],
  ['ตรวจ\u200bเครื่องปรุง', 'ตรวจ\nเครื่องปรุง'],
])('the legend breaks "%s" into lines of some ten letters', (name, lines) => {
  expect(call(verifyAndTestAnalysisOption(days(1)).legend?.formatter, name)).toBe(lines)
})
