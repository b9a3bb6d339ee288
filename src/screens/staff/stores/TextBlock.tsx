/*
 * Puts a label above a multiline input of fixed height; value, placeholder and maxLength pass
 * straight through to the input.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HINT_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'

/**
 * Both the line height of the text and the unit of the input's height, so whole lines fit: 4 lines
 * make 80.
 */
const LINE = 20

type Props = { label: string; placeholder: string; maxLength: number; lines: number; value: string; onChange: (text: string) => void }

/** A part of a form that is answered by some lines of text. */
export const TextBlock = ({ label, lines, onChange, ...input }: Props) => (
  <View style={styles.block}>
    <Text style={styles.label}>{label}</Text>
    <TextInput
      multiline
      aria-label={label}
      placeholderTextColor={HINT_COLOR}
      {...input}
      onChangeText={onChange}
      style={[styles.input, { height: lines * LINE }]}
    />
  </View>
)

/**
 * The negative margin takes back the height of the top border, so the line overlaps the edge
 * above.
 */
const styles = StyleSheet.create({
  block: { gap: 8, marginTop: -ONE_PIXEL, paddingVertical: 16, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  label: { color: TEXT_COLOR, fontSize: 15, lineHeight: LINE },
  input: { padding: 0, color: TEXT_COLOR, fontSize: 15, lineHeight: LINE, textAlignVertical: 'top' },
})
