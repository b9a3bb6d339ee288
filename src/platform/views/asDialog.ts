import type { ViewProps } from 'react-native'

/** Spread on the view that holds a dialog. */
export const asDialog: ViewProps = { role: 'dialog', accessibilityViewIsModal: true }
