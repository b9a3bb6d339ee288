import { type ComponentType, type FunctionComponent, useEffect, useState } from 'react'

import { Animation, CONSTANTS } from '../basics/Animation'
import { EmptyView } from './EmptyView'
import { FILL } from '../basics/theme'

/** A screen whose code is loaded when it is first opened; React's `lazy` would hold it back for another 300 ms. */
export function lateScreen<P extends object>(load: () => Promise<ComponentType<P>>): FunctionComponent<P> {
  let loaded: ComponentType<P> | undefined
  return function LateScreen(props: P) {
    const [Screen, setScreen] = useState(() => loaded)
    useEffect(() => {
      if (loaded) return
      load().then(
        (component) => {
          loaded = component
          setScreen(() => component)
        },
        (failure) =>
          setScreen(() => {
            throw failure
          }),
      )
    }, [])
    if (Screen) return <Screen {...props} />
    return (
      <Animation enter={{ ...CONSTANTS.FADE_IN, delay: 300 }} style={FILL}>
        <EmptyView type="loading" />
      </Animation>
    )
  }
}
