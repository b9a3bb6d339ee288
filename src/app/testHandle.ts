import { goBack, navigate, navigationRef, resetRoot } from '@/core/navigation'
import { dispatch, getState } from '@/core/state'

/** What journeys may do beside touching the screen; only development and test builds hold it. */
const testHandle = {
  navigate,
  goBack,
  resetRoot,
  dispatch,
  getState,
  routes: () => navigationRef.getRootState()?.routes.map(({ name }) => name) ?? [],
}

declare global {
  var app: typeof testHandle | undefined
}

globalThis.app = testHandle
