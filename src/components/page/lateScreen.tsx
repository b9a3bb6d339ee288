/*
 * Wraps a loader into a component that shows a loading view, then the loaded screen, or a reload
 * view if loading failed. Pressing reload clears `failed`, which runs the effect and so the loader
 * again.
 */
import { type ComponentType, type FunctionComponent, useEffect, useState } from 'react'

import { Animation, CONSTANTS } from '../basics/Animation'
import { FILL } from '../basics/theme'
import { showFailure } from '../popups/showFailure'
import { EmptyView } from './EmptyView'

/** A screen whose code is loaded when it is first opened; React's `lazy` would hold it back for another 300 ms. */
export function lateScreen<P extends object>(load: () => Promise<ComponentType<P>>): FunctionComponent<P> {
  // Shared by all mounts of this screen, so a later mount draws it at once without loading.
  let loaded: ComponentType<P> | undefined
  return function LateScreen(props: P) {
    const [Screen, setScreen] = useState(() => loaded)
    const [failed, setFailed] = useState(false)
    useEffect(() => {
      if (Screen || failed) return
      load().then(
        (component) => {
          loaded = component
          // Wrapped in a function because React would call a bare component as a state updater.
          setScreen(() => component)
        },
        (failure) => {
          showFailure(failure, { tell: 'quiet' })
          setFailed(true)
        },
      )
    }, [Screen, failed])
    if (Screen) return <Screen {...props} />
    if (failed) return <EmptyView type="reload" onReloadPress={() => setFailed(false)} />
    return (
      <Animation enter={{ ...CONSTANTS.FADE_IN, delay: 300 }} style={FILL}>
        <EmptyView type="loading" />
      </Animation>
    )
  }
}
