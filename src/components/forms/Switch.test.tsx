/*
 * Presses the switch in each state that has to hold the report back, then once while it is at
 * rest.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { Switch } from './Switch'

test('a switch reports the other state, but not while it moves, loads or is disabled', async () => {
  jest.useFakeTimers()
  const change = jest.fn()
  const press = () => fireEvent.press(screen.getByRole('switch'))
  render(<Switch checked={false} onChange={change} />)
  // The switch also starts its move when it is first rendered, so this press comes too early.
  press()
  expect(change).not.toHaveBeenCalled()
  act(() => jest.advanceTimersByTime(1000))
  for (const state of [{ loading: true }, { disabled: true }]) {
    screen.rerender(<Switch checked={false} onChange={change} {...state} />)
    press()
  }
  expect(change).not.toHaveBeenCalled()
  screen.rerender(<Switch checked={false} onChange={change} />)
  press()
  // The report runs through `useAction`, so pending work gets a turn before the check.
  await act(() => jest.advanceTimersByTimeAsync(0))
  expect(change).toHaveBeenCalledWith(true)
  jest.useRealTimers()
})
