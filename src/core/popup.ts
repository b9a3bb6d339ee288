import type { ComponentType, ReactNode } from 'react'
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'

/** What every popup gets beside its options. */
export type PopupControl = {
  /** False once the popup is to leave: it plays its leaving animation and then calls `destroy`. */
  showing: boolean
  hide(): void
  /** Takes the popup out of the host at once. */
  destroy(): void
}

/** Understood by every kind: called once when the popup is gone, whatever took it away. */
type Watched = { onGone?: () => void }

/** A kind of popup that its owner passes itself; at most one of a kind shows at a time. */
export type PopupClass<O> = { kind: string; component: ComponentType<O & PopupControl> }

export type DialogButton = {
  title: string
  color?: string
  /** "nohide", also as a promise, keeps the dialog open. */
  onPress?: () => unknown
}

/** The options of the kinds that the kit draws, by name; the kit adds further ones by declaration merging. */
export interface PopupOptions {
  Toast: { type?: 'success' | 'failed' | 'loading'; title?: string; duration?: number; onClose?: () => void }
  ToastGhost: { type?: 'success'; title: string; duration?: number; onClose?: () => void }
  Tip: { title?: string; duration?: number; isTop?: boolean; onClose?: () => void }
  PageLoadingView: object
  Confirm: {
    title?: string
    titleStyle?: StyleProp<TextStyle>
    message?: ReactNode
    style?: StyleProp<ViewStyle>
    buttons?: DialogButton[]
    maskClosable?: boolean
    backCancelable?: boolean
    onHide?: () => void
  }
  Modal: {
    title?: string
    titleStyle?: StyleProp<TextStyle>
    titleWrapperStyle?: StyleProp<ViewStyle>
    message?: ReactNode
    style?: StyleProp<ViewStyle>
    buttons?: DialogButton[]
  }
}
export type PopupName = keyof PopupOptions

export type OpenPopup = { id: number; kind: string; component?: unknown; options: object & Watched; showing: boolean }

let open: OpenPopup[] = []
let lastId = 0
const listeners = new Set<() => void>()

function change(next: OpenPopup[]) {
  const gone = open.filter(({ id }) => !next.some((popup) => popup.id === id))
  open = next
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
  leave: (id: number) => change(open.map((popup) => (popup.id === id ? { ...popup, showing: false } : popup))),
  remove: (id: number) => change(open.filter((popup) => popup.id !== id)),
}

/** Shows a popup in place of an open one of its kind. The returned function lets it leave with its own animation. */
export function showPopup<N extends PopupName>(kind: N, options: PopupOptions[N] & Watched): () => void
export function showPopup<O extends object>(popup: PopupClass<O>, options: O & Watched): () => void
export function showPopup(popup: string | { kind: string; component: unknown }, options: object & Watched): () => void {
  const { kind, component } = typeof popup === 'string' ? { kind: popup, component: undefined } : popup
  const id = ++lastId
  change([...open.filter((other) => other.kind !== kind), { id, kind, component, options, showing: true }])
  return () => void setTimeout(() => popups.leave(id), 0)
}

/** Removes the open popup of a kind at once, without its leaving animation. */
export function hidePopup(popup: PopupName | PopupClass<never>) {
  const kind = typeof popup === 'string' ? popup : popup.kind
  change(open.filter((other) => other.kind !== kind))
}

export const toast = (options: PopupOptions['Toast'] = {}) => showPopup('Toast', options)
export const toastGhost = (options: PopupOptions['ToastGhost']) => showPopup('ToastGhost', options)
export const tip = (title?: string) => showPopup('Tip', { title })
export const tipShort = (title?: string) => showPopup('Tip', { title, duration: 1.5 })
export const tipTop = (title?: string) => showPopup('Tip', { title, duration: 1.5, isTop: true })
export const confirm = (options: PopupOptions['Confirm'] & Watched) => showPopup('Confirm', options)
export const modal = (options: PopupOptions['Modal'] & Watched) => showPopup('Modal', options)
export const showLoading = () => showPopup('PageLoadingView', {})
export const hideLoading = () => hidePopup('PageLoadingView')
export const hideToast = () => hidePopup('Toast')
export const hideModal = () => hidePopup('Modal')
