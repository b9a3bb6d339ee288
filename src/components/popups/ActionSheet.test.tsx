/*
 * Opens sheets through the calls of `@/core/popup` and looks at what `PopupHost` draws for them,
 * so the calls, the host and the sheet are tested together.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { actionSheet, actionSheet2 } from '@/core/popup'
import { asIs } from '@/i18n/translate'

import { PopupHost } from './host/PopupHost'

test('a row acts at once and only once, a disabled one never', () => {
  const choose = jest.fn()
  render(<PopupHost />)
  act(
    () =>
      void actionSheet({
        buttons: [
          { title: asIs('Off'), disable: true, onPress: choose },
          { title: asIs('On'), onPress: choose },
          { title: asIs('Cancel') },
        ],
      }),
  )
  fireEvent.press(screen.getByText('Off'))
  expect(choose).not.toHaveBeenCalled()
  fireEvent.press(screen.getByText('On'))
  // The row is still drawn while the sheet leaves, or `getByText` would throw. The press is
  // dropped because `showing` is false by then.
  fireEvent.press(screen.getByText('On'))
  expect(choose).toHaveBeenCalledTimes(1)
})

test('a sheet of either form takes the place of the open one', () => {
  render(<PopupHost />)
  act(() => void actionSheet({ buttons: [{ title: asIs('Action') }] }))
  act(() => void actionSheet2({ buttons: [{ title: asIs('Choice') }] }))
  expect(screen.queryByText('Action')).toBeNull()
  expect(screen.getByText('Choice')).toBeTruthy()
})
