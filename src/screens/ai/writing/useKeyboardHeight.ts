import { useState } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { IS_IOS } from '@/components/basics/theme'
import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { useWindowHeight } from '@/platform/views/windowHeight'

/** The keyboard's height. A report of more than half the window is not believed: the last one that was stands for it. */
export function useKeyboardHeight(): number {
  const reported = useCoveredHeight()
  const [accepted, setAccepted] = useState(0)
  if (reported > useWindowHeight() / 2) return accepted
  if (reported && reported !== accepted) setAccepted(reported)
  return reported
}

/** What a writing screen leaves free at its bottom. On iOS the keyboard's height includes the phone's bar. */
export function useBottomInset(): number {
  const keyboardHeight = useKeyboardHeight()
  const { bottom } = useSafeAreaInsets()
  return IS_IOS && keyboardHeight ? keyboardHeight : keyboardHeight + bottom
}
