import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BUTTON_LINEAR_GRADIENT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { isChinese } from '@/i18n/translate'

/** Says above a form what it is for. */
export const FormHeading = ({ title, hint }: { title: string; hint?: string }) => (
  <View>
    <Text accessibilityRole="header" style={[styles.title, { fontSize: isChinese() ? 24 : 20 }]}>
      {title}
    </Text>
    <LinearGradient colors={BUTTON_LINEAR_GRADIENT_COLOR} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.line} />
    {hint && <Text style={styles.hint}>{hint}</Text>}
  </View>
)

const styles = StyleSheet.create({
  title: { color: TEXT_COLOR, lineHeight: 30, fontWeight: 'bold' },
  line: { width: 36, height: 4, marginTop: 6, borderRadius: 2 },
  hint: { marginTop: 12, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20 },
})
