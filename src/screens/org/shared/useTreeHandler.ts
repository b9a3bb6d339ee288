import { useEffect, useEffectEvent } from 'react'

import { EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import type { OrgTreeRow } from '@/services/authorisation'
import { treeOf } from '@/store/TreeHandler'

import { useLoadWhenReady } from '@/components/hooks/useLoadWhenReady'

type Options = {
  ready: boolean
  /** One of the tree services, with its merchant. */
  getDataService: () => Promise<OrgTreeRow[]>
}

/** A screen's own organisation tree; it is loaded afresh after each refresh of the token, also before it is `ready`. */
export function useTreeHandler({ ready, getDataService }: Options) {
  const { data: treeHandler, ...load } = useLoadWhenReady(ready, async () => treeOf(await getDataService()))
  const reload = useEffectEvent(load.getData)
  useEffect(() => EventBus.subscribe(EVENT_REFRESORG, () => void reload()), [])
  return { treeHandler, ...load }
}
