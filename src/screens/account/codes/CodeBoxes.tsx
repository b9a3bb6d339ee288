import type { Ref } from 'react'
import { StyleSheet, type TextInput as PlatformTextInput, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { translate } from '@/i18n/translate'

const SIZE = 6

type Props = { code: string; onChange: (text: string) => void; ref?: Ref<PlatformTextInput> }

/** A code of six digits, each in a box; the field that takes them lies unseen above. */
export const CodeBoxes = ({ code, onChange, ref }: Props) => (
  <View style={styles.boxes}>
    {Array.from({ length: SIZE }, (_, place) => (
      <View key={place} style={[styles.box, (place === code.length || code.length === SIZE) && styles.lit]}>
        <Text style={styles.digit}>{code[place]}</Text>
      </View>
    ))}
    <TextInput
      ref={ref}
      autoFocus
      caretHidden
      autoComplete="one-time-code"
      inputMode="numeric"
      aria-label={translate('短信验证码')}
      value={code}
      onChangeText={onChange}
      style={styles.field}
    />
  </View>
)

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', gap: 8 },
  box: {
    flex: 1,
    maxWidth: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 10,
    borderColor: '#E3E7EB',
    backgroundColor: '#F4F5F7',
  },
  lit: { borderColor: ACCENT_COLOR, backgroundColor: '#fff' },
  digit: { color: TEXT_COLOR, fontSize: 22, fontWeight: '600' },
  // The field is transparent, as browsers would else draw its text. That text lies left of the boxes, so a touch on any of them puts the
  // cursor at its end.
  field: { ...FILL, left: -200, opacity: 0 },
})
