/*
 * Tests the question dialog through `PopupHost`: when it closes, when it stays, and what happens
 * if its action ends late. Actions that fail, that never end or that end on demand stand in for
 * real work, and the back button is played by emitting `hardwareBackPress`. The last test replaces
 * the clock, since there the moment of an answer decides whether it counts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useLayoutEffect } from 'react'
import { DeviceEventEmitter } from 'react-native'

import { Failure } from '@/core/Failure'
import { confirm, hidePopup, toast } from '@/core/popup'
import { asIs } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { PopupHost } from './host/PopupHost'

/** An action that goes on until the test ends it. */
function slowly(begin?: () => void) {
  // Replaced at the press, when the promise is made; `finish` reads it as late as its own call and
  // does nothing before a press.
  let end = () => {}
  const onPress = () => {
    begin?.()
    return new Promise<void>((resolve) => (end = resolve))
  }
  return { onPress, finish: () => act(async () => end()) }
}

test.each<[string, () => unknown]>([
  ['fails', () => Promise.reject(new Failure('设备忙'))],
  ['is refused', async () => ({ code: 7, msg: '设备忙', headers: {} })],
  ['tells by itself that it has failed', async () => false],
])('a dialog whose action %s stays, and can be tried again or left', async (_case, fail) => {
  jest.useFakeTimers()
  // Fails once, then begins an action that is never ended, so the dialog is left in the middle of
  // the second try.
  const save = jest.fn().mockImplementationOnce(fail).mockImplementation(slowly().onPress)
  const press = (title: string) => act(async () => fireEvent.press(screen.getByText(title)))
  render(<PopupHost />)
  act(() => void confirm({ buttons: [{ title: asIs('Cancel') }, { title: asIs('Save'), onPress: save }] }))
  await press('Save')
  jest.advanceTimersByTime(300)
  await press('Save')
  expect(save).toHaveBeenCalledTimes(2)
  // Cancel has no action, so it closes the dialog at once although Save is still running.
  await press('Cancel')
  expect(screen.queryByText('Save')).toBeNull()
  jest.useRealTimers()
})

test('a dialog that is left while its action runs closes once', async () => {
  const onHide = jest.fn()
  const save = slowly()
  render(<PopupHost />)
  act(() => void confirm({ buttons: [{ title: asIs('Save'), onPress: save.onPress }], onHide }))
  fireEvent.press(screen.getByText('Save'))
  // Closes the dialog first; the action that ends afterwards asks to close it again, and `onHide`
  // must not hear of that.
  act(() => void DeviceEventEmitter.emit('hardwareBackPress'))
  await save.finish()
  expect(onHide).toHaveBeenCalledTimes(1)
})

test('a dialog that took the place of another keeps the keyboard', async () => {
  const events: string[] = []
  jest.spyOn(keyboard, 'dismiss').mockImplementation(() => void events.push('keyboard closes'))
  // Notes the moment at which a real field could ask for the keyboard: the layout effect of its
  // first drawing.
  const Field = () => {
    useLayoutEffect(() => void events.push('field opens'), [])
    return null
  }
  // Opens the second dialog while the first one's action is still running, and ends that action
  // later. The first dialog must close the keyboard before the new field opens, and its late end
  // must not close it again.
  const rename = slowly(() => confirm({ message: <Field /> }))
  render(<PopupHost />)
  act(() => void confirm({ buttons: [{ title: asIs('Rename'), onPress: rename.onPress }] }))
  fireEvent.press(screen.getByText('Rename'))
  await rename.finish()
  expect(events).toEqual(['keyboard closes', 'field opens'])
})

test.each<[string, { waits?: boolean; isCovered?: boolean }, boolean]>([
  ['that comes by itself', { waits: true }, false],
  ['that the user has waited for', { waits: true, isCovered: true }, true],
  ['that the user has asked for', {}, true],
])('a dialog %s answers in its first half second: %p, %p', async (_case, { waits, isCovered }, atOnce) => {
  // The test before this one leaves its second dialog open.
  hidePopup('Confirm')
  let now = performance.now() + 1000
  const clock = jest.spyOn(performance, 'now').mockImplementation(() => now)
  render(<PopupHost />)
  const button = () => screen.queryByText('OK')
  // Both ways to answer, each tried on a dialog of its own. The button is looked up at the time of
  // the answer, as it belongs to a new dialog in each round.
  const answers = [() => fireEvent.press(button()!), () => void DeviceEventEmitter.emit('hardwareBackPress')]
  for (const answer of answers) {
    // The toast is there when the dialog is opened and goes right after, which makes the case of a
    // dialog that was covered.
    if (isCovered) act(() => void toast())
    act(() => void confirm({ buttons: [{ title: asIs('OK') }], waits }))
    act(() => hidePopup('Toast'))
    act(answer)
    expect(!button()).toBe(atOnce)
    // Moves the clock just to the end of the half second; the same answer must now close the
    // dialog.
    now += 500
    if (!atOnce) act(answer)
    expect(button()).toBeNull()
  }
  clock.mockRestore()
})
