import type { TextInputProps } from 'react-native'

type FocusEvent = Parameters<NonNullable<TextInputProps['onFocus']>>[0]

/** Not if text is selected by then, as after the Tab key. While a mouse is held, its slightest move sets the cursor anew. */
export function whenEntered({ target }: FocusEvent, then: () => void) {
  const field = target as unknown as HTMLInputElement
  const settle = () => void setTimeout(() => field.selectionStart === field.selectionEnd && then())
  if (field.matches(':active')) addEventListener('mouseup', settle, { once: true })
  else settle()
}
