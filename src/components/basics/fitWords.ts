import type { TextProps } from 'react-native'

import { fitText } from '@/platform/views/fitText'

/** For a label with little room: several words take several lines, and one long word shrinks instead of breaking. */
export const fitWords = (text: string, numberOfLines = 2): TextProps => (text.includes(' ') ? { numberOfLines } : fitText)
