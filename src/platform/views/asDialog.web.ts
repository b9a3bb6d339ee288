import type { ViewProps } from 'react-native'

/** Else the keys would still work the button behind the dialog. A field of its own keeps the focus that it took. */
function takeFocus(dialog: HTMLElement | null) {
  if (dialog && !dialog.contains(document.activeElement)) dialog.focus({ preventScroll: true })
}

export const asDialog = { role: 'dialog', accessibilityViewIsModal: true, tabIndex: -1, ref: takeFocus } as ViewProps
