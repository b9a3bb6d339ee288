import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { ScrollView, StyleSheet, TextInput } from 'react-native'

import { IS_IOS } from '@/components/basics/theme'
import { windowHeight } from '@/platform/views/windowHeight'

import { useKeyboardHeight } from './useKeyboardHeight'

type Props = {
  /** The height of what stands between it and the keyboard. */
  footerHeight?: number
  /** Free room below the last card. */
  endRoom?: number
  children: ReactNode
}

const CLEARANCE = 20

/** Cards that scroll. On iOS it keeps the field in use above the keyboard; Android does that by itself. */
export function FormScroll({ footerHeight = 0, endRoom = 12, children }: Props) {
  const scrollView = useRef<ScrollView>(null)
  const offset = useRef(0)
  const keyboardHeight = useKeyboardHeight()

  function revealField() {
    if (!IS_IOS || !keyboardHeight) return
    TextInput.State.currentlyFocusedInput()?.measureInWindow((_x, y, _width, height) => {
      const hidden = y + height - (windowHeight() - keyboardHeight - footerHeight - CLEARANCE)
      if (hidden > 0) scrollView.current?.scrollTo({ y: offset.current + hidden })
    })
  }
  const onKeyboard = useEffectEvent(revealField)
  useEffect(() => onKeyboard(), [keyboardHeight])

  return (
    <ScrollView
      ref={scrollView}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => (offset.current = nativeEvent.contentOffset.y)}
      onFocus={revealField}
      contentContainerStyle={[styles.cards, { paddingBottom: endRoom }]}
    >
      {children}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  cards: { gap: 12, paddingTop: 12, paddingHorizontal: 12 },
})
