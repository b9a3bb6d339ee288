import { createContext, type ReactNode, Suspense, use, useState } from 'react'
import { View } from 'react-native'

import { FILL } from '@/components/basics/theme'

type Host = {
  /** Draws an element above everything in the host, in the place of the one that the id had. */
  draw(id: string, element: ReactNode): void
  remove(id: string): void
}

const HostContext = createContext<Host | undefined>(undefined)

export function useOverlayHost(): Host {
  const host = use(HostContext)
  if (!host) throw new Error('Sheets, drawers and containers need an OverlayHost around the screen')
  return host
}

/** Draws what `SiblingsWrapper` lifts out of its children above them, the newest on top. */
export function OverlayHost({ children }: { children: ReactNode }) {
  const [overlays, setOverlays] = useState<ReadonlyMap<string, ReactNode>>(new Map())
  const [host] = useState<Host>(() => ({
    draw: (id, element) => setOverlays((current) => new Map(current).set(id, element)),
    remove: (id) => setOverlays((current) => new Map([...current].filter(([other]) => other !== id))),
  }))
  return (
    <HostContext value={host}>
      {children}
      {overlays.size > 0 && (
        <View pointerEvents="box-none" style={FILL}>
          {[...overlays].map(([id, element]) => (
            <Suspense key={id} fallback={null}>
              {element}
            </Suspense>
          ))}
        </View>
      )}
    </HostContext>
  )
}
