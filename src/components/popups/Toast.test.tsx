/*
 * Checks how the popups behave together with their host: which of them hold the back button, what
 * happens when one toast replaces another, and that a toast closed early does not stay. The timing
 * tests use fake timers and move them by hand.
 */
import { act, render, screen } from '@testing-library/react-native'
import { DeviceEventEmitter } from 'react-native'

import { hideToast, showLoading, tip, toast, toastGhost } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'
import { onBackButton } from '@/platform/device/backButton'

import { PopupHost } from './host/PopupHost'

// Takes down a toast that a test left open, so that it cannot show up in the next one.
afterEach(() => act(hideToast))

// The last column is the number of back presses that should reach the screen's own handler: 0 for
// a popup that consumes them, 1 for one that lets them through.
test.each([
  ['toast', () => toast(), 0],
  ['toast with a result', () => toast({ type: 'failed', title: translate('保存失败') }), 0],
  ['showLoading', () => showLoading(), 1],
  ['tip', () => tip(translate('保存失败')), 1],
  ['toastGhost', () => toastGhost({ title: translate('已复制') }), 1],
])('under %s the back button reaches the screen or not', (_, show, presses) => {
  const goBack = jest.fn(() => true)
  // Stands in for the screen, so it is registered before the host and its popups are drawn.
  const stop = onBackButton(goBack)
  render(<PopupHost />)
  act(() => void show())
  DeviceEventEmitter.emit('hardwareBackPress')
  expect(goBack).toHaveBeenCalledTimes(presses)
  stop()
})

test('a toast that another one replaces ends in silence, and leaves the other alone', () => {
  jest.useFakeTimers()
  const onClose = jest.fn()
  render(<PopupHost />)
  act(() => void toast({ title: asIs('first'), duration: 1, onClose }))
  // The first toast's one second has run out by now, so the second arrives after its closing was
  // asked for.
  act(() => jest.advanceTimersByTime(1100))
  act(() => void toast({ title: asIs('second') }))
  // The second toast has no duration and must still be there after five seconds.
  act(() => jest.advanceTimersByTime(5000))
  expect(screen.getByText('second')).toBeTruthy()
  expect(onClose).not.toHaveBeenCalled()
  jest.useRealTimers()
})

test('a toast that is closed before it was drawn leaves all the same', () => {
  jest.useFakeTimers()
  // The function that `toast` returns is called at once, while no host exists to draw anything.
  toast({ title: asIs('busy') })()
  jest.advanceTimersByTime(10)
  render(<PopupHost />)
  act(() => jest.advanceTimersByTime(1000))
  expect(screen.queryByText('busy')).toBeNull()
  jest.useRealTimers()
})
