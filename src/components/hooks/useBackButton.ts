import { NavigationContext } from '@react-navigation/native'
import { use, useEffectEvent, useLayoutEffect } from 'react'

import { onBackButton } from '@/platform/device/backButton'

/** Answers the back button while the component's screen is in front; `true` ends the press, so that nothing below it answers. */
export function useBackButton(handler: () => boolean) {
  const navigation = use(NavigationContext)
  const answer = useEffectEvent(() => (navigation?.isFocused() ?? true) && handler())
  // From the first frame on: a press must not pass what is already to be seen.
  useLayoutEffect(() => onBackButton(() => answer()), [])
}
