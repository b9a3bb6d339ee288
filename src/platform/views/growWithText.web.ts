/*
 * Lets the browser size a field by the text in it.
 */
import type { TextStyle } from 'react-native'

export const growWithText = { fieldSizing: 'content' } as TextStyle
