/*
 * Checks that the strip renderer draws the same tabs whether it is used directly or obtained by a
 * call with options.
 */
import { fireEvent, render, screen } from '@testing-library/react-native'
import { Animated } from 'react-native'

import { translate } from '@/i18n/translate'

import { renderTabBar } from './renderTabBar'

test.each([
  ['itself', renderTabBar],
  ['given by options', renderTabBar({ noGap: true })],
])('the renderer, %s, draws equal tabs with their counts', (_, draw) => {
  const jumpTo = jest.fn()
  const routes = [
    { key: 'on', title: translate('启用'), supText: 0 },
    { key: 'off', title: translate('停用') },
  ]
  render(draw({ navigationState: { index: 0, routes }, layout: { width: 360, height: 600 }, position: new Animated.Value(0), jumpTo }))
  const [on, off] = screen.getAllByRole('tab')
  // A count of 0 must still be drawn.
  expect(on).toHaveTextContent('启用0')
  expect(off).toHaveTextContent('停用')
  // Two tabs share the layout's width of 360, which makes 180 each.
  expect(off).toHaveStyle({ width: 180 })
  fireEvent.press(off!)
  expect(jumpTo).toHaveBeenCalledWith('off')
})
