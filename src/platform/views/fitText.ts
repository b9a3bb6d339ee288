import type { TextProps } from 'react-native'

/** For a `Text` of one line that shrinks its letters when the line is too long, rather than cut it. */
export const fitText: TextProps = { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.6 }
