import { Suspense, useLayoutEffect, useSyncExternalStore } from 'react'

import { type PopupName, popups } from '@/core/popup'

import { isSurprised, surprise } from '../../basics/doubleTap'
import { useBackButton } from '../../hooks/useBackButton'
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
          {(options.waits || options.isNews) && <Surprise />}
        </OverlayHost>
      </Suspense>
    )
  })
}

/**
 * A popup that comes by itself ignores presses and the back button for a moment, as they were meant for the screen below. Under a cover it
 * doesn't: there the user has waited for it.
 */
function Surprise() {
  useLayoutEffect(() => {
    if (!popups.open().some(({ kind }) => kind === 'Toast' || kind === 'PageLoadingView')) surprise()
  }, [])
  useBackButton(isSurprised)
  return null
}
