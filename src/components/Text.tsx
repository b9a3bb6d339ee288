import { Text as PlatformText, TextInput as PlatformTextInput, type TextInputProps, type TextProps } from 'react-native'

/** The app's text: it keeps its size whatever the phone's font setting, as the layouts count on it. */
export const Text = (props: TextProps) => <PlatformText allowFontScaling={false} {...props} />

export const TextInput = (props: TextInputProps & { ref?: React.Ref<PlatformTextInput> }) => (
  <PlatformTextInput allowFontScaling={false} {...props} />
)
