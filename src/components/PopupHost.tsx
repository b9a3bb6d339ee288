import { type ComponentType, Suspense, useSyncExternalStore } from 'react'

import { type PopupControl, type PopupName, popups } from '@/core/popup'

import { Confirm } from './Confirm'
import { Modal } from './Modal'
import { PageLoadingView } from './PageLoadingView'
import { Tip } from './Tip'
import { Toast } from './Toast'
import { ToastGhost } from './ToastGhost'

type AnyPopup = ComponentType<PopupControl>

/** What each kind of the kit looks like; rare ones are loaded when they first show. */
const kinds: Record<PopupName, AnyPopup> = {
  Toast,
  ToastGhost: ToastGhost as AnyPopup,
  Tip,
  PageLoadingView,
  Confirm,
  Modal,
}

/** Draws the open popups above everything else. */
export function PopupHost() {
  const open = useSyncExternalStore(popups.subscribe, popups.open, popups.open)
  return open.map(({ id, kind, component, options, showing }) => {
    const Popup = (component ?? kinds[kind as PopupName]) as AnyPopup
    return (
      <Suspense key={id} fallback={null}>
        <Popup {...options} showing={showing} hide={() => popups.leave(id)} destroy={() => popups.remove(id)} />
      </Suspense>
    )
  })
}
