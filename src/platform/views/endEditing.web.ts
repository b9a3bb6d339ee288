import type { TextInputEndEditingEvent, TextInputProps } from 'react-native'

/** The browser's fields know no `onEndEditing`: there it ends when they lose the focus. */
export const endEditing = ({ onBlur, onEndEditing }: TextInputProps): TextInputProps => ({
  onBlur: (event) => {
    onEndEditing?.({ nativeEvent: { text: (event.target as unknown as HTMLInputElement).value } } as TextInputEndEditingEvent)
    onBlur?.(event)
  },
})
