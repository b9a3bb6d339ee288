import { NavigationContext, NavigationRouteContext } from '@react-navigation/native'
import { type ReactNode, use, useId, useLayoutEffect } from 'react'

import { useOverlayHost } from './OverlayHost'

/** Shows its children above all screens instead of in its own place, for as long as it stands in its screen. */
export function SiblingsWrapper({ children }: { children: ReactNode }) {
  const host = useOverlayHost()
  const id = useId()
  const navigation = use(NavigationContext)
  const route = use(NavigationRouteContext)

  useLayoutEffect(() => {
    // The host stands outside the navigator, but what is lifted still belongs to its screen.
    host.draw(
      id,
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
      </NavigationContext>,
    )
  }, [host, id, navigation, route, children])
  useLayoutEffect(() => () => host.remove(id), [host, id])
  return null
}
