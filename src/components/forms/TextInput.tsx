import type { Ref } from 'react'
import { TextInput as PlatformTextInput, type TextInputProps } from 'react-native'

import { endEditing } from '@/platform/views/endEditing'

/** The app's field: like `Text` it keeps its size whatever the phone's font setting. */
export const TextInput = (props: TextInputProps & { ref?: Ref<PlatformTextInput> }) => (
  <PlatformTextInput allowFontScaling={false} {...props} {...endEditing(props)} />
)
