/*
 * Checks the pure functions behind the figures: how ratios read, where axes end, how stores are
 * scaled and which shapes of energy answers are understood.
 */
import { buildAxisConfig, normalizeEnergyChartData, storeListChartOption } from './charts'
import { ratioText } from './metrics'

// The cases around 0.01005 pin the rounding to four decimals before the percentage is formed.
// Undefined and null read differently on purpose of the rule.
test.each([
  [0.1234, '+12.34%'],
  [-0.0512, '-5.12%'],
  [0.01005, '+1.01%'],
  [-0.01005, '-1.01%'],
  [-0.00001, '-0.00%'],
  [undefined, '+0.00%'],
  [null, '-'],
])('the ratio %s reads %s', (ratio, text) => expect(ratioText(ratio)).toBe(text))

test.each([
  [1, '0 0.2 0.4 0.6 0.8 1'],
  [3, '0 1 2 3'],
  [250, '0 50 100 150 200 250'],
  [251, '0 100 200 300'],
  [12345, '0 5000 10000 15000'],
])('the axis up to %d', (largest, ticks) => {
  expect(
    buildAxisConfig(largest)
      .axis.map(({ label }) => label)
      .join(' '),
  ).toBe(ticks)
})

test('stores share one axis; a small figure keeps a bar, and a row that tells nothing has no part in the average', () => {
  // The average of 37 and 12 is 24.5, rounded to 25. On an axis up to 40 that is 62.5 percent, and
  // 0.5 portions are lifted from 1.25 to 2.
  const chart = storeListChartOption([
    { storeName: 'A', cookTimes: 37, cookCopies: 0.5 },
    { cookTimes: 12, cookCopies: null },
    { cookTimes: 0 },
  ])!
  expect(chart).toMatchObject({ avgValue: 25, avgPercent: 62.5 })
  expect(chart.rows.flatMap((row) => [row.primaryPercent, row.secondaryPercent])).toEqual([92.5, 2, 30, 0])
  expect(storeListChartOption([{ storeName: null }])).toBeUndefined()
})

const days = [{ eventDate: '2025-03-01', allEnergy: 3 }]

test.each([
  [days, 0, days],
  [{ aveEnergy: 3, dayEnergyList: null, list: days }, 3, days],
  [null, 0, []],
])('the energy answer %j', (answer, aveEnergy, dayEnergyList) => {
  expect(normalizeEnergyChartData(answer)).toEqual({ aveEnergy, dayEnergyList })
})
