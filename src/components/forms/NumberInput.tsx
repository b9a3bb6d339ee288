import type { TextInputProps } from 'react-native'

import { hasSelectedText } from '@/platform/views/hasSelectedText'

import { useMoment } from '../hooks/useMoment'
import { TextInput } from './TextInput'

/** A field for a number at the right of its row. Wherever it is touched first, typing goes on behind the last digit. */
export function NumberInput({ onFocus, value = '', ...props }: TextInputProps) {
  const [isEntered, setEntered] = useMoment<boolean>()
  return (
    <TextInput
      {...props}
      value={value}
      selection={isEntered ? { start: value.length, end: value.length } : undefined}
      onFocus={(event) => {
        onFocus?.(event)
        // The touch itself puts the cursor somewhere only after the focus has come.
        setTimeout(() => hasSelectedText(event) || setEntered(true))
      }}
    />
  )
}
