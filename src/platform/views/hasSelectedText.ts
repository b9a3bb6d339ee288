import type { TextInputProps } from 'react-native'

type FocusEvent = Parameters<NonNullable<TextInputProps['onFocus']>>[0]

/** Whether the field that has just been entered came with text selected: on a phone a touch only sets the cursor. */
export const hasSelectedText = (_event: FocusEvent): boolean => false
