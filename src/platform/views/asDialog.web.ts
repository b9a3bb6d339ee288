import type { ViewProps } from 'react-native'

/** Moves the focus into the dialog, as keys would else press the button behind it. A field of the dialog keeps a focus that it has. */
function takeFocus(dialog: HTMLElement | null) {
  if (dialog && !dialog.contains(document.activeElement)) dialog.focus({ preventScroll: true })
}

export const asDialog = { role: 'dialog', accessibilityViewIsModal: true, tabIndex: -1, ref: takeFocus } as ViewProps
