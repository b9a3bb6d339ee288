import type { ReactNode, Ref, RefObject } from 'react'
import { StyleSheet, type TextInput as PlatformTextInput, type TextInputProps, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, RED_COLOR, TITLE_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { isChinese } from '@/i18n/translate'

type Props = {
  /** A red star, for as long as something has to be filled in. */
  isMissing?: boolean
  /** What is wrong with the text in the field. */
  error?: string | false
  children: ReactNode
}

/** The box of one field, with what stands beside it. */
export const InputRow = ({ isMissing = false, error, children }: Props) => (
  <View>
    <View style={styles.row}>
      {isMissing && <Text style={styles.star}>*</Text>}
      {children}
    </View>
    {error ? (
      <Text accessibilityRole="alert" style={styles.error}>
        {error}
      </Text>
    ) : null}
  </View>
)

export type RowInputProps = Omit<TextInputProps, 'onChange' | 'onChangeText'> & {
  ref?: Ref<PlatformTextInput>
  value: string
  onChange: (text: string) => void
  /** Where the "next" of the keyboard leads. */
  nextField?: RefObject<PlatformTextInput | null>
}

/** The field itself. It fills the row, so that a touch anywhere in it begins the typing. */
export const RowInput = ({ onChange, nextField, ...input }: RowInputProps) => (
  <TextInput
    autoCapitalize="none"
    autoCorrect={false}
    aria-label={input.placeholder}
    placeholderTextColor={HINT_COLOR}
    {...input}
    {...(nextField && { returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: () => nextField.current?.focus() })}
    onChangeText={onChange}
    style={[styles.input, !input.value && !isChinese() && styles.longPlaceholder]}
  />
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 48, borderRadius: 12, backgroundColor: '#F4F5F7' },
  star: { position: 'absolute', left: 6, color: RED_COLOR, fontSize: 14, pointerEvents: 'none' },
  input: { flex: 1, minWidth: 0, height: '100%', paddingVertical: 0, paddingLeft: 16, paddingRight: 8, color: TITLE_COLOR, fontSize: 16 },
  longPlaceholder: { fontSize: 14 },
  error: { marginTop: 4, paddingHorizontal: 16, color: '#D9363E', fontSize: 13, lineHeight: 18 },
})
