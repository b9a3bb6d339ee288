/*
 * A pressable field for one image: it shows the picture when there is a URL, and otherwise a
 * dashed placeholder with a drawing, the title and an optional subtitle. The press goes to the
 * caller in both states, so an existing picture can be pressed too.
 */
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, MUTED_COLOR, PAGE_COLOR, SECONDARY_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { isChinese } from '@/i18n/translate'

/**
 * `title` is needed even with a picture, because it then remains as the accessibility label.
 * `subtitle` is seen only in the placeholder.
 */
type Props = { title: string; subtitle?: string; imageUrl?: string; height?: number; onPress: () => void }

/**
 * Keeps a ratio of 345 to 132 across the screen width less 30: a width of 375 gives 132, and 420
 * gives about 149.
 */
const COVER_HEIGHT = (132 * (WIDTH - 30)) / 345

/** A picture of a form, or the place where it will stand. */
export const AddImage = ({ title, subtitle, imageUrl, height = COVER_HEIGHT, onPress }: Props) => (
  <TrackedTouchable accessibilityLabel={title} activeOpacity={0.75} onPress={onPress} style={[styles.field, { height }]}>
    {imageUrl ? (
      <Picture source={{ uri: imageUrl }} style={{ width: '100%', height }} />
    ) : (
      <View style={styles.placeholder}>
        <Picture source={require('@/assets/pictures/upload_picture.png')} style={styles.drawing} />
        <Text style={styles.title}>{title}</Text>
        {subtitle ? <Text style={[styles.subtitle, { fontSize: isChinese() ? 13 : 10 }]}>{subtitle}</Text> : null}
      </View>
    )}
  </TrackedTouchable>
)

/**
 * `overflow: 'hidden'` on the field is what cuts the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  field: { borderRadius: 8, backgroundColor: PAGE_COLOR, overflow: 'hidden' },
  placeholder: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: CHEVRON_COLOR,
    borderRadius: 8,
  },
  drawing: { width: 48, height: 36, marginBottom: 4 },
  title: { color: SECONDARY_COLOR, fontSize: 15, fontWeight: '500', textAlign: 'center' },
  subtitle: { color: MUTED_COLOR, textAlign: 'center' },
})
