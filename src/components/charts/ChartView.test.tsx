/*
 * Takes one chart view through the data [0], [] and [3], to show that a zero is drawn, that an
 * empty list brings the message instead, and that the chart can return afterwards.
 */
import { render, screen } from '@testing-library/react-native'

import { type ChartOption, ChartView } from './ChartView'

// The chart library is translated here, where no test's time runs.
jest.requireActual('./Chart')

const bars = (data: number[]): ChartOption => ({ animation: false, xAxis: { data: ['Monday'] }, yAxis: {}, series: { type: 'bar', data } })
const drawn = () => JSON.stringify(screen.toJSON())

test("a phone's surface draws zeros, gives way when no day is left, and draws again", async () => {
  render(<ChartView chartOption={bars([0])} />)
  // The chart arrives through a dynamic import and has to be waited for.
  await screen.findByTestId('component', {}, { timeout: 10_000 })
  expect(drawn()).toContain('Monday')

  screen.rerender(<ChartView chartOption={bars([])} />)
  // The message needs no loading, so it can be looked for at once.
  expect(screen.getByText('暂无数据')).toBeTruthy()
  expect(drawn()).not.toContain('Monday')

  screen.rerender(<ChartView chartOption={bars([3])} />)
  await screen.findByTestId('component')
  expect(drawn()).toContain('Monday')
})
