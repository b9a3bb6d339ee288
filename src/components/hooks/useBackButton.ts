import { useEffect, useEffectEvent } from 'react'

import { onBackButton } from '@/platform/device/backButton'

/** Answers the back button while the component shows; `true` ends the press, so that nothing below it answers. */
export function useBackButton(handler: () => boolean) {
  const latest = useEffectEvent(handler)
  useEffect(() => onBackButton(() => latest()), [])
}
