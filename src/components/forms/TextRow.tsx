/*
 * Puts a text field in the place of a `FormRow`'s answer. The text belongs to the owner, which
 * gets each change through `onChange` and passes it back as `value`.
 */
import { StyleSheet, type TextInputProps } from 'react-native'

import { HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import type { Translated } from '@/core/translated'

import { FormRow } from './FormRow'
import { TextInput } from './TextInput'

type Props = Pick<TextInputProps, 'placeholder' | 'maxLength' | 'inputMode'> & {
  label: Translated
  isRequired?: boolean
  value: string
  onChange: (text: string) => void
}

/** A row of a form that is answered by typing. */
export const TextRow = ({ label, isRequired, onChange, ...input }: Props) => (
  <FormRow label={label} isRequired={isRequired}>
    <TextInput aria-label={label} placeholderTextColor={HINT_COLOR} {...input} onChangeText={onChange} style={styles.input} />
  </FormRow>
)

/**
 * `FormRow` aligns its answer to the right, so without stretching the field would not fill the
 * width left for it.
 */
const styles = StyleSheet.create({
  input: { alignSelf: 'stretch', minHeight: 32, padding: 0, color: TEXT_COLOR, fontSize: 15, textAlign: 'right' },
})
