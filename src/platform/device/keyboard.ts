import { Keyboard } from 'react-native'

export const keyboard = {
  height: () => (Keyboard.isVisible() ? (Keyboard.metrics()?.height ?? 0) : 0),
  subscribe(listener: () => void) {
    const subscriptions = [Keyboard.addListener('keyboardDidShow', listener), Keyboard.addListener('keyboardDidHide', listener)]
    return () => subscriptions.forEach((subscription) => subscription.remove())
  },
  dismiss: () => Keyboard.dismiss(),
  /** Scrolls the field in use to where it can be seen; a phone does that by itself. */
  revealField() {},
  /** Runs what follows when a field is left, after the press that took its focus. On a phone that press comes first anyway. */
  afterPress: (action: () => void) => action(),
  /** Props of a pressable that serves the field in use: its press leaves the keyboard open. */
  keepOpen: {},
}
