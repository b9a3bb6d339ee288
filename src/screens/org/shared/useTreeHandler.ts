import { useEffect, useEffectEvent } from 'react'

import { useLoad } from '@/components/hooks/useLoad'
import { EVENT_REFRESORG, EventBus } from '@/core/eventBus'
import type { OrgTreeRow } from '@/services/authorisation'
import { treeOf } from '@/store/TreeHandler'

type Options = {
  ready: boolean
  /** One of the tree services, with its merchant. */
  getDataService: () => Promise<OrgTreeRow[]>
}

/** A screen's own organisation tree; it is loaded afresh after each refresh of the token, also before it is `ready`. */
export function useTreeHandler({ ready, getDataService }: Options) {
  const { data: treeHandler, loading, failed, reload: getData } = useLoad(async () => treeOf(await getDataService()), undefined, { ready })
  const reload = useEffectEvent(getData)
  useEffect(() => EventBus.subscribe(EVENT_REFRESORG, () => void reload()), [])
  return { treeHandler, loading, failed, getData }
}
