/*
 * Lists a heading and the name, message and stack of the error that the route carries, as texts
 * that can be selected and copied.
 */
import { ScrollView, StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR, TITLE_COLOR } from '@/components/basics/theme'
import type { ScreenProps } from '@/core/navigation'

/** Shows an uncaught error, for whoever looks after the app; the system's own way back leads out. */
export function ErrorPage({ route }: ScreenProps<'Error'>) {
  // Without parameters or an error all three are undefined; the filter below drops them and the
  // heading stands alone. As the heading is never empty, index 0 is always its line.
  const { name, message, stack } = route.params?.error ?? {}
  return (
    <SafeAreaView style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        {['发生意外异常，请联系管理者处理', name, message, stack].filter(Boolean).map((line, index) => (
          <Text key={index} selectable style={index === 0 ? styles.heading : styles.line}>
            {line}
          </Text>
        ))}
      </ScrollView>
    </SafeAreaView>
  )
}

/**
 * `flex: 1` makes the page fill the screen, so that a long stack scrolls within it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  content: { padding: 20, gap: 12 },
  heading: { color: TITLE_COLOR, fontSize: 17, fontWeight: 'bold' },
  line: { color: SECONDARY_COLOR, fontSize: 13, lineHeight: 20 },
})
