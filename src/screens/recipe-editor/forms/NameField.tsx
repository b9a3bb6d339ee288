import { StyleSheet, type TextInputProps } from 'react-native'

import { MUTED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'

import { sectionStyles } from './SectionItem'

/** The one field of a page that asks for a name. */
export const NameField = (props: TextInputProps) => (
  <TextInput enterKeyHint="done" placeholderTextColor={MUTED_COLOR} {...props} style={[sectionStyles.box, styles.field]} />
)

const styles = StyleSheet.create({ field: { height: 48, paddingVertical: 0, color: TEXT_COLOR, fontSize: 16 } })
