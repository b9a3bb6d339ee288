/*
 * Subscribes to the list of open popups and draws each in an overlay of its own, in list order. A
 * popup closes in two steps: `hide` tells the list that it is leaving, and `destroy` takes it out
 * once its animation has ended.
 */
import { type ComponentType, Suspense, useSyncExternalStore } from 'react'

import { type PopupControl, type PopupName, popups } from '@/core/popup'

import { ActionSheet } from './ActionSheet'
import { Confirm } from './Confirm'
import { latePopup } from './latePopup'
import { Modal } from './Modal'
import { OverlayHost } from './OverlayHost'
import { PageLoadingView } from './PageLoadingView'
import { Popover } from './Popover'
import { Tip } from './Tip'
import { Toast } from './Toast'
import { ToastGhost } from './ToastGhost'

/**
 * Casting to this type drops a popup's own props, so its `options` are not checked against them
 * here.
 */
type AnyPopup = ComponentType<PopupControl>

/** What each kind of the kit looks like; rare ones are loaded when they first show. */
const kinds: Record<PopupName, AnyPopup> = {
  Toast,
  ToastGhost: ToastGhost as AnyPopup,
  Tip,
  PageLoadingView,
  Confirm,
  Modal,
  ActionSheet,
  Popover: Popover as AnyPopup,
  TimePicker: latePopup(() => import('./TimePicker').then((file) => file.TimePicker)),
  DatePicker: latePopup(() => import('./DatePicker').then((file) => file.DatePicker)),
  CustomDateRangePicker: latePopup(() => import('./CustomDateRangePicker').then((file) => file.CustomDateRangePicker)),
  ImageViewer: latePopup(() => import('./ImageViewer').then((file) => file.ImageViewer)),
  FullscreenVideo: latePopup(() => import('./FullscreenVideo').then((file) => file.FullscreenVideo as AnyPopup)),
}

/** Draws the open popups above everything else. */
export function PopupHost() {
  // `popups.open` must return the same array until something changes, or React would render again
  // without end.
  const open = useSyncExternalStore(popups.subscribe, popups.open, popups.open)
  return open.map(({ id, kind, component, options, showing }) => {
    // A popup that brings its own component, as the update dialog does, needs no entry in `kinds`.
    const Popup = (component ?? kinds[kind as PopupName]) as AnyPopup
    // Each has its own `Suspense`, so one that is still loading does not hide the others.
    return (
      <Suspense key={id} fallback={null}>
        <OverlayHost>
          <Popup {...options} showing={showing} hide={() => popups.leave(id)} destroy={() => popups.remove(id)} />
        </OverlayHost>
      </Suspense>
    )
  })
}
