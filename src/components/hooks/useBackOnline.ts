import { useEffect, useEffectEvent } from 'react'

import { EVENT_BACK_ONLINE, EventBus } from '@/core/eventBus'

/** Calls back each time that the phone has a network again after it had none. */
export function useBackOnline(onBack: () => void) {
  const tell = useEffectEvent(onBack)
  useEffect(() => EventBus.subscribe(EVENT_BACK_ONLINE, () => tell()), [])
}
