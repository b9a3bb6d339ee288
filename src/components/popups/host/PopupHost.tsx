import { Suspense, useSyncExternalStore } from 'react'

import { type PopupName, popups } from '@/core/popup'

import { OverlayHost } from './OverlayHost'
import { type AnyPopup, popupKinds } from './popupKinds'

/** Draws the open popups above everything else. */
export function PopupHost() {
  const open = useSyncExternalStore(popups.subscribe, popups.open, popups.open)
  return open.map(({ id, kind, component, options, showing }) => {
    const Popup = (component ?? popupKinds[kind as PopupName]) as AnyPopup
    return (
      <Suspense key={id} fallback={null}>
        <OverlayHost>
          <Popup {...options} showing={showing} hide={() => popups.leave(id)} destroy={() => popups.remove(id)} />
        </OverlayHost>
      </Suspense>
    )
  })
}
