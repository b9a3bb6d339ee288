import { EVENT_EDIT_STORE_INFO, EventBus } from '@/core/eventBus'
import { dispatch } from '@/core/state'
import { markAllOld } from '@/services/http/changes'

/** After a change to a store: every list and tree that shows it is loaded anew, and so is what else names or counts it. */
export function tellOfStores() {
  EventBus.publish(EVENT_EDIT_STORE_INFO)
  void dispatch({ type: 'login/storeList' })
  void dispatch({ type: 'org/getOrgMaps' })
  markAllOld()
}
