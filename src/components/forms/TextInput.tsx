import { type Ref, useEffect, useState } from 'react'
import { TextInput as PlatformTextInput, type TextInputProps } from 'react-native'

import { endEditing } from '@/platform/views/endEditing'

/**
 * The app's field: like `Text` it keeps its size whatever the phone's font setting. When its owner refuses a sign, and the old text comes
 * back, the next one still replaces what was selected.
 */
export function TextInput(props: TextInputProps & { ref?: Ref<PlatformTextInput> }) {
  const { value, onChangeText } = props
  const [typed, setTyped] = useState<{ text: string; over: string }>()
  if (typed && typed.over !== value) setTyped(undefined)
  const isRefused = typed !== undefined && typed.over === value && typed.text !== value
  useEffect(() => {
    // A selection that stays in the props holds the cursor on a phone.
    const timer = isRefused ? setTimeout(() => setTyped(undefined)) : undefined
    return () => clearTimeout(timer)
  }, [isRefused])

  const type = (text: string) => {
    if (value !== undefined) setTyped({ text, over: value })
    onChangeText?.(text)
  }
  return (
    <PlatformTextInput
      allowFontScaling={false}
      {...props}
      {...endEditing(props)}
      onChangeText={type}
      selection={isRefused ? replacedPart(typed.over, typed.text) : props.selection}
    />
  )
}

/** The part of a text in whose place something else stands once it is changed. */
function replacedPart(text: string, changed: string) {
  const shorter = Math.min(text.length, changed.length)
  let start = 0
  while (start < shorter && text[start] === changed[start]) start++
  let after = 0
  while (after < shorter - start && text.at(-1 - after) === changed.at(-1 - after)) after++
  return { start, end: text.length - after }
}
