/*
 * Checks that the height limit of `MulTextInput` keeps the field above the keyboard, with the
 * covered height mocked and the insets supplied by a context.
 */
import { render, screen } from '@testing-library/react-native'
import { StyleSheet } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { windowHeight } from '@/platform/views/windowHeight'

import { MulTextInput } from './MulTextInput'

const KEYBOARD = 212
jest.mock('@/components/hooks/useCoveredHeight', () => ({ useCoveredHeight: () => KEYBOARD }))

test('a long text ends above a keyboard that stands on the bar of the phone', () => {
  const [statusBar, header, margin, bar] = [24, 42, 21, 48]
  render(
    <SafeAreaInsetsContext value={{ top: statusBar, bottom: bar, left: 0, right: 0 }}>
      <MulTextInput value="先腌后炸" />
    </SafeAreaInsetsContext>,
  )
  const { maxHeight } = StyleSheet.flatten(screen.getByDisplayValue('先腌后炸').props.style)
  // The insets and keyboard leave a limit of the window less 364 (212 + 24 + 48 + 80). With the 87
  // above the field it ends at the window less 277, which is 17 above the allowed window less 260.
  expect(statusBar + header + margin + maxHeight).toBeLessThanOrEqual(windowHeight() - KEYBOARD - bar)
})
