/*
 * Draws two sheets in one host and checks that they do not disturb each other's place in it.
 */
import { render, screen } from '@testing-library/react-native'

import { Text } from '@/components/basics/Text'

import { BottomActionSheet } from '../BottomActionSheet'
import { OverlayHost } from './OverlayHost'

// The flag stands for the other screen being mounted; the closed sheet is there throughout.
test('redrawing a closed sheet leaves the open one of another screen alone, which goes with its own screen', () => {
  const screens = (isOpenOneThere: boolean) => (
    <OverlayHost>
      {isOpenOneThere && (
        <BottomActionSheet show>
          <Text>open</Text>
        </BottomActionSheet>
      )}
      <BottomActionSheet show={false}>
        <Text>closed</Text>
      </BottomActionSheet>
    </OverlayHost>
  )
  render(screens(true))
  // The same tree again, so that the closed sheet is redrawn while the other is open.
  screen.rerender(screens(true))
  expect(screen.getByText('open')).toBeTruthy()
  expect(screen.queryByText('closed')).toBeNull()
  // Unmounting the open sheet must also take its lifted content out of the host.
  screen.rerender(screens(false))
  expect(screen.queryByText('open')).toBeNull()
})
