/*
 * Maps each kind of popup to the component that draws it; `PopupHost` looks here when an open
 * popup brings no component of its own. The common kinds are imported with this module and wrapped
 * by `whenDrawn`, while pickers and media viewers sit behind an `import()` that `latePopup` runs
 * when they first mount. The record is keyed by `PopupName`, so a new name without an entry
 * doesn't compile.
 */
import type { ComponentType } from 'react'

import type { PopupControl, PopupName } from '@/core/popup'

import { whenDrawn } from '../../basics/whenDrawn'
import { ActionSheet } from '../ActionSheet'
import { Confirm } from '../Confirm'
import { Popover } from '../menus/Popover'
import { Modal } from '../Modal'
import { PageLoadingView } from '../PageLoadingView'
import { Tip } from '../Tip'
import { Toast } from '../Toast'
import { ToastGhost } from '../ToastGhost'
import { latePopup } from './latePopup'

/**
 * Only the control props are typed, so a kind with required options, such as `Popover`, needs a
 * cast.
 */
export type AnyPopup = ComponentType<PopupControl>

/** What each kind of the kit looks like; rare ones are loaded when they first show. */
export const popupKinds: Record<PopupName, AnyPopup> = {
  Toast: whenDrawn(() => Toast),
  ToastGhost: whenDrawn(() => ToastGhost as AnyPopup),
  Tip: whenDrawn(() => Tip),
  PageLoadingView: whenDrawn(() => PageLoadingView),
  Confirm: whenDrawn(() => Confirm),
  Modal: whenDrawn(() => Modal),
  ActionSheet: whenDrawn(() => ActionSheet),
  Popover: whenDrawn(() => Popover as AnyPopup),
  TimePicker: latePopup(() => import('@/components/pickers/TimePicker').then((file) => file.TimePicker)),
  DatePicker: latePopup(() => import('@/components/pickers/DatePicker').then((file) => file.DatePicker)),
  CustomDateRangePicker: latePopup(() => import('@/components/pickers/CustomDateRangePicker').then((file) => file.CustomDateRangePicker)),
  ImageViewer: latePopup(() => import('@/components/media/ImageViewer').then((file) => file.ImageViewer)),
  FullscreenVideo: latePopup(() => import('@/components/media/FullscreenVideo').then((file) => file.FullscreenVideo as AnyPopup)),
}
