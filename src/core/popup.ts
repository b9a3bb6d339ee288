import type { ComponentType, ReactElement, ReactNode } from 'react'
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'

import type { iconFontGlyphs } from '@/assets/fonts/glyphs'

import type { Dayjs } from './dates'
import type { Translated } from './translated'

/** What every popup gets beside its options. */
export type PopupControl = {
  /** False once the popup is to leave: it plays its leaving animation and then calls `destroy`. */
  showing: boolean
  hide(): void
  /** Takes the popup out of the host at once. */
  destroy(): void
}

/** Understood by every kind. */
type Watched = {
  /** Called once when the popup is gone, whatever took it away. */
  onGone?: () => void
  /** For what nobody has just asked for, such as the end of long work: it shows only while no other popup of its kind does. */
  waits?: boolean
  /** For what nobody has just asked for either, but which shows at once. */
  isNews?: boolean
}

/** A kind of popup that its owner passes itself; at most one of a kind shows at a time. */
export type PopupClass<O> = { kind: string; component: ComponentType<O & PopupControl> }

export type DialogButton = {
  title: Translated
  color?: string
  /** A failure keeps the dialog open for another try, and so does "nohide" or `false`, also as a promise. */
  onPress?: () => unknown
}

export type SheetButton = { title: Translated; onPress?: () => void; disable?: boolean; destructive?: boolean; selected?: boolean }

export type MenuButton = {
  title: Translated
  titleStyle?: StyleProp<TextStyle>
  icon?: keyof typeof iconFontGlyphs
  iconColor?: string
  /** Stands in the place of the glyph. */
  customIcon?: ReactNode
  onPress?: () => void
}
/** Empty entries are skipped, so that a condition may stand before a button. */
export type MenuButtons = (MenuButton | false | null | undefined)[]

/** A video by its address, with the picture that stands for it until it plays. */
export type VideoProps = { source: string; poster?: string; paused?: boolean }

/** The options of the kinds that the kit draws, by name; the kit adds further ones by declaration merging. */
export interface PopupOptions {
  Toast: {
    type?: 'success' | 'failed' | 'loading'
    title?: Translated
    duration?: number
    onClose?: () => void
    /** What going back does while the toast shows, else nothing; `false` has the screen below answer too. */
    onBack?: () => boolean | void
    /** For work on a field that has been left: a busy sign else closes the keyboard, though a next field may have it by now. */
    keepsKeyboard?: boolean
  }
  ToastGhost: { type?: 'success'; title: Translated; duration?: number; onClose?: () => void }
  Tip: { title?: Translated; duration?: number; isTop?: boolean; onClose?: () => void }
  /** With `holdsBack` the back button does nothing meanwhile. */
  PageLoadingView: { holdsBack?: boolean } & Pick<PopupOptions['Toast'], 'keepsKeyboard'>
  Confirm: {
    title?: Translated
    titleStyle?: StyleProp<TextStyle>
    message?: Translated | ReactElement
    style?: StyleProp<ViewStyle>
    buttons?: DialogButton[]
    maskClosable?: boolean
    backCancelable?: boolean
    onHide?: () => void
  }
  Modal: {
    title?: Translated
    titleStyle?: StyleProp<TextStyle>
    titleWrapperStyle?: StyleProp<ViewStyle>
    message?: Translated | ReactElement
    style?: StyleProp<ViewStyle>
    buttons?: DialogButton[]
  }
  /** As a list, each row is marked as chosen or not; else the rows are actions, the last of which cancels. */
  ActionSheet: { title?: Translated; buttons?: SheetButton[]; hideMask?: boolean; isList?: boolean }
  Popover: {
    buttons: MenuButtons
    /** Where the menu opens, in the window. */
    center: { x: number; y: number }
    /** How many rows show before the menu scrolls. */
    heightLimit?: number
    /** Below the point, whatever the room. */
    autoLimit?: boolean
    /** Above the point, whatever the room. */
    forceUp?: boolean
    /** With `triggerRect`, presses on the trigger do nothing while the menu shows. */
    transparentTrigger?: boolean
    triggerRect?: { x: number; y: number; width: number; height: number }
  }
  /** Minutes from 0 to ten times `page`, and seconds; gives and takes seconds. */
  TimePicker: { title?: Translated; initTime?: number; page?: number; onConfirm?: (seconds: number) => void }
  /** Each record maps a label of the first wheel to those that the second one offers beside it. */
  DatePicker: { title?: Translated; pickerData?: Record<string, string[]>[]; initTime?: string[]; onConfirm?: (labels: string[]) => void }
  CustomDateRangePicker: { onConfirm?: (begin: Dayjs, end: Dayjs) => void }
  /** Opens on the photo at `index`. */
  ImageViewer: { photos?: { url?: string; description?: string }[]; index?: number }
  /** Begins at the second `seekVal`; whoever shows it takes it away when the user leaves it at a position in seconds. */
  FullscreenVideo: { videoProps: VideoProps; seekVal?: number; onExitFullscreen: (position: number) => void }
}
export type PopupName = keyof PopupOptions

type OpenPopup = { id: number; kind: string; component?: unknown; options: object & Watched; showing: boolean }

/** With those that wait. */
let all: OpenPopup[] = []
let open: OpenPopup[] = []
let lastId = 0
const listeners = new Set<() => void>()

/** Of each kind the one that was asked for, else the first that waits. */
function isDue({ id, kind }: OpenPopup) {
  const rivals = all.filter((other) => other.kind === kind)
  return id === (rivals.find(({ options }) => !options.waits) ?? rivals[0]!).id
}

function change(next: OpenPopup[]) {
  const gone = all.filter(({ id }) => !next.some((popup) => popup.id === id))
  all = next
  open = all.filter(isDue)
  listeners.forEach((listener) => listener())
  gone.forEach(({ options }) => options.onGone?.())
}

/** For the host that draws the popups. */
export const popups = {
  open: () => open,
  subscribe(listener: () => void) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
  leave: (id: number) => change(all.map((popup) => (popup.id === id ? { ...popup, showing: false } : popup))),
  remove: (id: number) => change(all.filter((popup) => popup.id !== id)),
}

/** Shows a popup in place of an open one of its kind. The returned function lets it leave with its own animation. */
export function showPopup<N extends PopupName>(kind: N, options: PopupOptions[N] & Watched): () => void
export function showPopup<O extends object>(popup: PopupClass<O>, options: O & Watched): () => void
export function showPopup(popup: string | { kind: string; component: unknown }, options: object & Watched): () => void {
  const { kind, component } = typeof popup === 'string' ? { kind: popup, component: undefined } : popup
  const id = ++lastId
  const kept = all.filter((other) => other.kind !== kind || other.options.waits || options.waits)
  change([...kept, { id, kind, component, options, showing: true }])
  return () => void setTimeout(() => popups.leave(id), 0)
}

/** Removes the open popup of a kind at once, without its leaving animation. */
export function hidePopup(popup: PopupName | PopupClass<never>) {
  const kind = typeof popup === 'string' ? popup : popup.kind
  change(all.filter((other) => other.kind !== kind))
}

/** Removes whatever the session has asked, covered or offered. A tip runs out by itself, and a newer build is there for everybody. */
export const hidePopups = () => change(all.filter(({ kind }) => kind === 'Tip' || kind === 'AppUpdate'))

export const toast = (options: PopupOptions['Toast'] = {}) => showPopup('Toast', options)
export const toastGhost = (options: PopupOptions['ToastGhost']) => showPopup('ToastGhost', options)
export const tip = (title?: Translated) => showPopup('Tip', { title })
export const tipShort = (title?: Translated) => showPopup('Tip', { title, duration: 1.5 })
export const tipTop = (title?: Translated) => showPopup('Tip', { title, duration: 1.5, isTop: true })
export const confirm = (options: PopupOptions['Confirm'] & Watched) => showPopup('Confirm', options)
export const modal = (options: PopupOptions['Modal'] & Watched) => showPopup('Modal', options)
export const actionSheet = (options: PopupOptions['ActionSheet'] & Watched) => showPopup('ActionSheet', options)
export const actionSheet2 = (options: PopupOptions['ActionSheet'] & Watched) => showPopup('ActionSheet', { ...options, isList: true })
export const popover = (options: PopupOptions['Popover'] & Watched) => showPopup('Popover', options)
export const timePicker = (options: PopupOptions['TimePicker'] & Watched) => showPopup('TimePicker', options)
export const datePicker = (options: PopupOptions['DatePicker'] & Watched) => showPopup('DatePicker', options)
export const dateRangePicker = (options: PopupOptions['CustomDateRangePicker'] & Watched) => showPopup('CustomDateRangePicker', options)
export const imageViewer = (options: PopupOptions['ImageViewer'] & Watched = {}) => showPopup('ImageViewer', options)
export const fullscreenVideo = (options: PopupOptions['FullscreenVideo'] & Watched) => showPopup('FullscreenVideo', options)
export const showLoading = () => showPopup('PageLoadingView', {})
export const hideToast = () => hidePopup('Toast')
export const hideModal = () => hidePopup('Modal')
export const hideFullscreenVideo = () => hidePopup('FullscreenVideo')
