import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, BUTTON_LINEAR_GRADIENT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { fitText } from '@/platform/views/fitText'

type Props = { tabs: { title: string; onPress: () => void }[]; index: number }

export const UnderlinedTabs = ({ tabs, index }: Props) => (
  <View role="tablist" style={styles.strip}>
    {tabs.map(({ title, onPress }, at) => (
      <TrackedPressable key={title} role="tab" aria-selected={at === index} onPress={onPress} style={styles.tab}>
        <Text {...(title.includes(' ') ? { numberOfLines: 2 } : fitText)} style={[styles.title, at === index && styles.current]}>
          {title}
        </Text>
        {at === index && (
          <LinearGradient colors={BUTTON_LINEAR_GRADIENT_COLOR} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.line} />
        )}
      </TrackedPressable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR, backgroundColor: '#fff' },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', paddingVertical: 8, paddingHorizontal: 4 },
  title: { maxWidth: '100%', color: SECONDARY_COLOR, fontSize: 15, lineHeight: 18, textAlign: 'center' },
  current: { color: TEXT_COLOR, fontWeight: 'bold' },
  line: { position: 'absolute', bottom: 2, width: 24, height: 3, borderRadius: 2 },
})
