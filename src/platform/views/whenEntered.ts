import type { TextInputProps } from 'react-native'

type FocusEvent = Parameters<NonNullable<TextInputProps['onFocus']>>[0]

/** Calls back once the touch that has entered a field has put the cursor somewhere, which is only after the focus has come. */
export const whenEntered = (_event: FocusEvent, then: () => void) => void setTimeout(then)
