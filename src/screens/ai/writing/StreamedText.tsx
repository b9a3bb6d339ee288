import { memo, useRef } from 'react'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'

/** A text that is still being written, with its end in view. Line by line, so that only the last one is laid out again. */
export function StreamedText({ text, boxStyle }: { text: string; boxStyle?: StyleProp<ViewStyle> }) {
  const scrollViewRef = useRef<ScrollView>(null)
  return (
    <ScrollView ref={scrollViewRef} onContentSizeChange={() => scrollViewRef.current?.scrollToEnd({ animated: false })}>
      {text ? (
        <View style={[styles.box, boxStyle]}>
          {text.split('\n').map((line, at) => (
            <Line key={at} text={line} />
          ))}
        </View>
      ) : null}
    </ScrollView>
  )
}

const Line = memo(function Line({ text }: { text: string }) {
  return <Text style={styles.line}>{text}</Text>
})

const styles = StyleSheet.create({
  box: { padding: 16 },
  line: { minHeight: 25, color: TEXT_COLOR, fontSize: 15, lineHeight: 25 },
})
