/*
 * Opens the input dialog in a real host, then compares what the field shows with what `onConfirm`
 * receives when the dialog is confirmed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { asIs, setLanguage } from '@/i18n/translate'

import { confirmInput } from './confirmInput'
import { PopupHost } from './host/PopupHost'

// The tests find the button by its Chinese text and expect the Chinese name of the unit.
beforeAll(() => setLanguage('zh'))

// A default of 0 starts as an empty field, as a number or as text, unless `supportZero` is set.
// The last case passes `units` as undefined, which must fall back to grams.
test.each([
  ['nothing', {}, ''],
  ['0', { defaultValue: 0 }, ''],
  ['"0"', { defaultValue: '0' }, ''],
  ['a 0 that counts', { defaultValue: 0, supportZero: true }, '0'],
  ['a number', { defaultValue: 2.5 }, '2.5'],
  ['a number and no units', { defaultValue: 2.5, units: undefined }, '2.5'],
])('starting with %s, what the field shows is what is sent', async (_case, options, text) => {
  const onConfirm = jest.fn()
  render(<PopupHost />)
  act(() => void confirmInput({ type: 'weight', placeholder: asIs('amount'), ...options, onConfirm }))
  expect(screen.getByPlaceholderText('amount').props.value).toBe(text)
  // The asynchronous `act` also waits for the promises that the press sets off.
  await act(async () => fireEvent.press(screen.getByText('确定')))
  expect(onConfirm).toHaveBeenCalledWith(text, expect.objectContaining({ unitSymbol: 'g', unitName: '克' }))
})

// The default of 200 shows that the typed point really replaced the earlier text: neither "200"
// nor "0." may be sent.
test('a point without a digit is sent as nothing, not as 0', async () => {
  const onConfirm = jest.fn()
  render(<PopupHost />)
  act(() => void confirmInput({ type: 'weight', placeholder: asIs('amount'), defaultValue: 200, onConfirm }))
  fireEvent.changeText(screen.getByPlaceholderText('amount'), '.')
  await act(async () => fireEvent.press(screen.getByText('确定')))
  expect(onConfirm).toHaveBeenCalledWith('', expect.anything())
})
