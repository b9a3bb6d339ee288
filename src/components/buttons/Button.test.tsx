import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { delay } from '@/core/delay'

import { Button } from './Button'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const press = () => fireEvent.press(screen.getByRole('button'))
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds))

test('a press outlives redraws and runs the action of the moment, once', async () => {
  const actions = [jest.fn(), jest.fn(), jest.fn(), jest.fn()]
  render(<Button title="保存" onPress={actions[0]} />)
  press()
  for (const onPress of actions.slice(1)) {
    await wait(90)
    screen.rerender(<Button title="保存" onPress={onPress} loading />)
  }
  press()
  await wait(1000)
  expect(actions.map((action) => action.mock.calls.length)).toEqual([0, 0, 0, 1])
})

test('a press counts for nothing while the action runs, nor after the button has gone', async () => {
  const save = jest.fn(() => delay(2000))
  render(<Button title="保存" onPress={save} />)
  press()
  await wait(2200)
  press()
  await wait(1000)
  expect(save).toHaveBeenCalledTimes(1)

  press()
  screen.unmount()
  await wait(1000)
  expect(save).toHaveBeenCalledTimes(1)
})
