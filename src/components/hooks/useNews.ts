import { useEffect, useEffectEvent } from 'react'

import { EventBus, type Events } from '@/core/eventBus'

/** Calls back at each event of that name while the component is there, whether in front or covered. */
export function useNews<N extends keyof Events>(name: N, onNews: (...payload: Events[N]) => void) {
  const tell = useEffectEvent(onNews)
  useEffect(() => EventBus.subscribe(name, (...payload) => tell(...payload)), [name])
}
