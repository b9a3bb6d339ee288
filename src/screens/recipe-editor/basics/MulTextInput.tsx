/*
 * Renders a multiline input in a rounded box and limits its height to what the window has left.
 * The limit is worked out anew at each render from the window, the covered height and the insets.
 * Text and its changes pass straight through to the caller, so no state is kept here.
 */
import { type StyleProp, StyleSheet, type TextInputProps, type TextStyle, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { MUTED_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { useWindowHeight } from '@/platform/views/windowHeight'

type Props = Pick<TextInputProps, 'value' | 'placeholder' | 'onChangeText' | 'maxLength'> & {
  inputBoxStyle?: StyleProp<ViewStyle>
  /**
   * Applied last, so a `maxHeight` given here would replace the computed one.
   */
  inputStyle?: StyleProp<TextStyle>
}

/** A box for a longer text. The field fills it, and it grows only as far as the keyboard leaves room. */
export function MulTextInput({ inputBoxStyle, inputStyle, ...input }: Props) {
  const { top, bottom } = useSafeAreaInsets()
  // The bottom inset is taken off besides the covered height, because the keyboard may stand on
  // the phone's bar. A window of 800 with 212 covered and insets of 24 and 48 gives 800 - 212 - 24
  // - 48 - 80 = 436.
  const maxHeight = useWindowHeight() - useCoveredHeight() - top - bottom - 80
  return (
    <View style={[styles.box, inputBoxStyle]}>
      <TextInput multiline autoFocus placeholderTextColor={MUTED_COLOR} {...input} style={[styles.field, { maxHeight }, inputStyle]} />
    </View>
  )
}

const styles = StyleSheet.create({
  box: { marginTop: 21, marginHorizontal: 15, borderRadius: 8, backgroundColor: PAGE_COLOR },
  field: { minHeight: 200, padding: 12, color: TEXT_COLOR, fontSize: 15, lineHeight: 22, verticalAlign: 'top' },
})
