/*
 * Checks that both kinds of header follow the top inset when it changes after the first drawing.
 */
import { render, screen } from '@testing-library/react-native'
import { StyleSheet } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { CustomHeader } from '@/components/page/CustomHeader'
import { asIs } from '@/i18n/translate'

import { StackHeader } from './StackHeader'

test.each([
  ["the stack's header", <StackHeader key="" {...({ options: { title: '设备' } } as Parameters<typeof StackHeader>[0])} />],
  ["a screen's own", <CustomHeader key="" title={asIs('设备')} />],
])('%s moves down once the height of the status bar is known', (_which, header) => {
  const below = (top: number) => <SafeAreaInsetsContext value={{ top, right: 0, bottom: 0, left: 0 }}>{header}</SafeAreaInsetsContext>
  // One header may make room by padding and the other by margin, so whichever is set counts.
  const room = () => {
    const { paddingTop, marginTop } = StyleSheet.flatten(screen.root.props.style)
    return paddingTop ?? marginTop
  }
  // Rerendering keeps the header mounted, so a height read only once at mounting would fail here.
  const { rerender } = render(below(0))
  expect(room()).toBe(0)
  rerender(below(37))
  expect(room()).toBe(37)
})
