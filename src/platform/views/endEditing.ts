import type { TextInputProps } from 'react-native'

/** What a field needs beside its own props to tell when its editing ends: on a phone, nothing. */
export const endEditing = (_props: TextInputProps): TextInputProps => ({})
