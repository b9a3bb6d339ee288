import type { TextInputProps } from 'react-native'

type FocusEvent = Parameters<NonNullable<TextInputProps['onFocus']>>[0]

/** A browser selects all when the Tab key leads into a field. */
export function hasSelectedText({ target }: FocusEvent): boolean {
  const { selectionStart, selectionEnd } = target as unknown as HTMLInputElement
  return selectionStart !== selectionEnd
}
