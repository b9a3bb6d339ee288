import type { TextStyle } from 'react-native'

/** What a field of several lines needs in its style to grow with its text: on a phone, nothing. */
export const growWithText: TextStyle = {}
