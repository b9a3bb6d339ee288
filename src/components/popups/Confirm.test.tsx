import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useLayoutEffect } from 'react'
import { DeviceEventEmitter } from 'react-native'

import { confirm } from '@/core/popup'
import { keyboard } from '@/platform/device/keyboard'

import { PopupHost } from './host/PopupHost'

/** An action that goes on until the test ends it. */
function slowly(begin?: () => void) {
  let end = () => {}
  const onPress = () => {
    begin?.()
    return new Promise<void>((resolve) => (end = resolve))
  }
  return { onPress, finish: () => act(async () => end()) }
}

test('a dialog that is left while its action runs closes once', async () => {
  const onHide = jest.fn()
  const save = slowly()
  render(<PopupHost />)
  act(() => void confirm({ buttons: [{ title: 'Save', onPress: save.onPress }], onHide }))
  fireEvent.press(screen.getByText('Save'))
  act(() => void DeviceEventEmitter.emit('hardwareBackPress'))
  await save.finish()
  expect(onHide).toHaveBeenCalledTimes(1)
})

test('a dialog that took the place of another keeps the keyboard', async () => {
  const events: string[] = []
  jest.spyOn(keyboard, 'dismiss').mockImplementation(() => void events.push('keyboard closes'))
  const Field = () => {
    useLayoutEffect(() => void events.push('field opens'), [])
    return null
  }
  const rename = slowly(() => confirm({ message: <Field /> }))
  render(<PopupHost />)
  act(() => void confirm({ buttons: [{ title: 'Rename', onPress: rename.onPress }] }))
  fireEvent.press(screen.getByText('Rename'))
  await rename.finish()
  expect(events).toEqual(['keyboard closes', 'field opens'])
})
