import { useState } from 'react'
import { StyleSheet, type TextInputProps, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { FILL } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'

import { ColouredPieces } from '../writing/ColouredPieces'

type Props = Omit<TextInputProps, 'onFocus' | 'onBlur'> & {
  /** Its characters run through `colors`, from the first to the last. */
  placeholderText: string
  /** In grey, below it. */
  placeholderSText: string
  colors: string[]
  onFocus: () => void
}

/** A field that fills its room and, while it is empty and not in use, shows a greeting in its place. */
export function GradientPlaceholderInput({ placeholderText, placeholderSText, colors, onFocus, ...input }: Props) {
  const [isFocused, setFocused] = useState(false)
  const pieces = [...placeholderText].map((text, at, all) => ({ text, color: colors[Math.floor((at * colors.length) / all.length)] }))
  return (
    <View style={styles.fill}>
      <TextInput
        {...input}
        onFocus={() => {
          setFocused(true)
          onFocus()
        }}
        onBlur={() => setFocused(false)}
      />
      {!input.value && (!isFocused || input.readOnly) && (
        <View pointerEvents="none" style={styles.placeholder}>
          <Text style={styles.first}>
            <ColouredPieces pieces={pieces} />
          </Text>
          <Text style={styles.second}>{placeholderSText}</Text>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  placeholder: { ...FILL, gap: 8, padding: 16 },
  first: { fontSize: 24, fontWeight: 'bold' },
  second: { color: '#BBC0C4', fontSize: 16, lineHeight: 22, fontWeight: '500' },
})
