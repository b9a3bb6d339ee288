import { Text as PlatformText, type TextProps } from 'react-native'

/** Android passes over a soft hyphen unless the text is hyphenated. */
const hyphenationOf = ({ children }: TextProps) => (typeof children === 'string' && children.includes('\u00ad') ? 'normal' : undefined)

/** The app's text: it keeps its size whatever the phone's font setting, as the layouts count on it. */
export const Text = (props: TextProps) => (
  <PlatformText allowFontScaling={false} android_hyphenationFrequency={hyphenationOf(props)} {...props} />
)
