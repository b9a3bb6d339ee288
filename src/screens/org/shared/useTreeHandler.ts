import { useLoad } from '@/components/hooks/useLoad'
import { useNews } from '@/components/hooks/useNews'
import { EVENT_REFRESORG } from '@/core/eventBus'
import type { OrgTreeRow } from '@/services/authorisation'
import { treeOf } from '@/store/TreeHandler'

type Options = {
  ready: boolean
  /** One of the tree services, with its merchant. */
  getDataService: () => Promise<OrgTreeRow[]>
}

/** A screen's own organisation tree; it is loaded afresh after each refresh of the token, also before it is `ready`. */
export function useTreeHandler({ ready, getDataService }: Options) {
  const { data: rows, loading, failed, reload: getData } = useLoad(getDataService, undefined, { ready })
  const treeHandler = rows && treeOf(rows)
  useNews(EVENT_REFRESORG, () => void getData())
  return { treeHandler, loading, failed, getData }
}
