import { useEffect, useRef } from 'react'
import type { TextInput } from 'react-native'

/** The field for an SMS code, which gets the focus once the code is sent. */
export function useCodeField(messageId: string) {
  const field = useRef<TextInput>(null)
  useEffect(() => {
    if (messageId) field.current?.focus()
  }, [messageId])
  return field
}
