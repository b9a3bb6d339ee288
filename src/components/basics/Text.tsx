import { Text as PlatformText, type TextProps } from 'react-native'

/** The app's text: it keeps its size whatever the phone's font setting, as the layouts count on it. */
export const Text = (props: TextProps) => <PlatformText allowFontScaling={false} {...props} />
