import type { TextInputProps } from 'react-native'

type FocusEvent = Parameters<NonNullable<TextInputProps['onFocus']>>[0]

/**
 * Doesn't call back if text is selected by then, as after the Tab key. It waits while a mouse is held, as its slightest move sets the
 * cursor anew.
 */
export function whenEntered({ target }: FocusEvent, then: () => void) {
  const field = target as unknown as HTMLInputElement
  const settle = () => void setTimeout(() => field.selectionStart === field.selectionEnd && then())
  if (field.matches(':active')) addEventListener('mouseup', settle, { once: true })
  else settle()
}
