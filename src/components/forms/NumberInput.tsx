import type { TextInputProps } from 'react-native'

import { whenEntered } from '@/platform/views/whenEntered'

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
        whenEntered(event, () => setEntered(true))
      }}
    />
  )
}
