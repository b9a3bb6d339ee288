/*
 * Checks on fake timers which presses `Button` lets through: those in quick succession, and those
 * made while an asynchronous action is still running.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { delay } from '@/core/delay'
import { translate } from '@/i18n/translate'

import { Button } from './Button'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const press = () => act(async () => fireEvent.press(screen.getByRole('button')))
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds))

test('a press acts at once on what was shown, and the quick ones after it do nothing', async () => {
  const dispense = jest.fn()
  const showing = (grams: number) => <Button title={translate('投料')} onPress={() => dispense(grams)} />
  render(showing(10))
  await press()
  expect(dispense.mock.calls).toEqual([[10]])
  // The same button now stands for 100 grams, so a quick press that got through would dispense an
  // amount the user had not yet seen.
  screen.rerender(showing(100))
  // Each ignored press begins the pause anew.
  for (const pause of [200, 200, 200]) {
    await wait(pause)
    await press()
  }
  // 600 ms have passed since the first press, yet no gap was longer than 200.
  expect(dispense).toHaveBeenCalledTimes(1)
  await wait(300)
  await press()
  expect(dispense.mock.calls).toEqual([[10], [100]])
})

test('a press counts for nothing while the action of the last one runs', async () => {
  const save = jest.fn(() => delay(2000))
  render(<Button title={translate('保存')} onPress={save} />)
  await press()
  await wait(1500)
  await press()
  // The second press came at 1500 ms, within the action's 2000; at 2500 the action is over and the
  // next press counts.
  await wait(1000)
  expect(save).toHaveBeenCalledTimes(1)
  await press()
  expect(save).toHaveBeenCalledTimes(2)
})
