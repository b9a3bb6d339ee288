/*
 * Renders the title of a form, a short gradient line under it and, when there is a hint, a smaller
 * text that explains more. Chinese titles are set at 24 and others at 20, while the line height of
 * 30 holds for both, so the heading's line keeps its height in either language.
 */
import { StyleSheet, View } from 'react-native'

import { AccentGradient } from '@/components/basics/AccentGradient'
import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { isChinese } from '@/i18n/translate'

/** Says above a form what it is for. */
export const FormHeading = ({ title, hint }: { title: string; hint?: string }) => (
  <View>
    <Text accessibilityRole="header" style={[styles.title, { fontSize: isChinese() ? 24 : 20 }]}>
      {title}
    </Text>
    <AccentGradient style={styles.line} />
    {hint && <Text style={styles.hint}>{hint}</Text>}
  </View>
)

const styles = StyleSheet.create({
  title: { color: TEXT_COLOR, lineHeight: 30, fontWeight: 'bold' },
  line: { width: 36, height: 4, marginTop: 6, borderRadius: 2 },
  hint: { marginTop: 12, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20 },
})
