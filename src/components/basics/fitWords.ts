import type { TextProps } from 'react-native'

import { fitText } from '@/platform/views/fitText'

/** A soft hyphen parts a compound, and Thai sets no blanks between its words. */
const SEVERAL_WORDS = /[ \u00ad\u0e00-\u0e7f]/

/** For a label with little room: several words take several lines, and one long word shrinks instead of breaking. */
export const fitWords = (text: string, numberOfLines = 2): TextProps => (SEVERAL_WORDS.test(text) ? { numberOfLines } : fitText)
