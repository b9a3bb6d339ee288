/*
 * Shows that work is going on and offers a way to stop it: a line of text with a spinner, and a
 * gradient disc with a white square. Neither part knows the work itself; the caller supplies the
 * text and acts on the press. A caption enlarges the disc and also becomes its accessibility
 * label.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BUTTON_LINEAR_GRADIENT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

/** Tells what the AI is doing. */
export const StatusLine = ({ text }: { text: string }) => (
  <View role="status" style={styles.status}>
    <Text style={styles.statusText}>{text}</Text>
    <LoadingIcon size={14} color={ACCENT_COLOR} />
  </View>
)

/** Stops it. With a caption it is the large one, which stands alone. */
export const StopButton = ({ caption, onPress }: { caption?: string; onPress: () => void }) => (
  <TrackedTouchable accessibilityLabel={caption ?? translate('停止')} onPress={onPress}>
    <LinearGradient colors={BUTTON_LINEAR_GRADIENT_COLOR} style={[styles.disc, Boolean(caption) && styles.large]}>
      <View style={styles.square} />
      {caption ? (
        <Text numberOfLines={2} style={styles.caption}>
          {caption}
        </Text>
      ) : null}
    </LinearGradient>
  </TrackedTouchable>
)

/**
 * The radius of 36 is half the large disc's 72 and more than half of 44, so both sizes come out
 * round. In the large one the square, the gap and two caption lines take 14 + 6 + 24 = 44 of the
 * height.
 */
const styles = StyleSheet.create({
  status: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingTop: 10, paddingHorizontal: 16 },
  statusText: { color: ACCENT_COLOR, fontSize: 13 },
  disc: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', gap: 6, borderRadius: 36 },
  large: { width: 72, height: 72 },
  square: { width: 14, height: 14, borderRadius: 3, backgroundColor: '#fff' },
  caption: { maxWidth: 60, color: '#fff', fontSize: 11, lineHeight: 12, textAlign: 'center' },
})
