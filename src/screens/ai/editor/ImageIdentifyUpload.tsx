/*
 * Covers the editor with a veil, on which a card shows the photo and how far the work on it has
 * come. `uploading` picks the stage: a ring with the sent share first, then dots while the picture
 * is read, with the caption changing alongside. The cross on the card and the stop button at the
 * bottom both call `onClose`, so either one ends the whole task.
 */
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { LoadingDots } from '@/components/basics/LoadingDots'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { FILL, TEXT_COLOR } from '@/components/basics/theme'
import { CloseButton } from '@/components/buttons/CloseButton'
import { ProgressRing } from '@/components/charts/ProgressRing'
import { translate } from '@/i18n/translate'

import { StopButton } from '../writing/Working'

/**
 * `progress` is a fraction: 0.4 makes the ring stand at 40 percent. It is ignored once `uploading`
 * is false.
 */
type Props = { uri: string; uploading: boolean; progress: number; onClose: () => void }

/** Lies over the editor while a photo is sent and read. */
export function ImageIdentifyUpload({ uri, uploading, progress, onClose }: Props) {
  // Keeps the stop button above the system's bottom area: an inset of 34 puts it 40 points up.
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={styles.veil}>
      <View style={styles.card}>
        <View style={styles.frame}>
          <Picture source={{ uri }} fit="contain" style={styles.picture} />
          <View style={[styles.overPicture, uploading && styles.dark]}>
            {uploading ? <ProgressRing percent={progress * 100} size={52} strokeWidth={5} trackColor="#fff" /> : <LoadingDots />}
          </View>
        </View>
        <Text style={styles.caption}>{uploading ? translate('图片上传中') : translate('图片识别中')}</Text>
        <CloseButton inCorner onPress={onClose} />
      </View>
      <View style={[styles.stop, { bottom: bottom + 6 }]}>
        <StopButton caption={translate('生成中')} onPress={onClose} />
      </View>
    </View>
  )
}

/**
 * `dark` must follow `overPicture` in the style array, as it replaces the light background behind
 * the white ring track.
 */
const styles = StyleSheet.create({
  veil: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.15)' },
  card: {
    width: 276,
    height: 276,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    paddingTop: 16,
    borderRadius: 16,
    backgroundColor: '#fff',
  },
  frame: { borderRadius: 12, overflow: 'hidden' },
  picture: { width: 160, height: 160 },
  overPicture: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255, 255, 255, 0.6)' },
  dark: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  caption: { color: TEXT_COLOR, fontSize: 15 },
  stop: { position: 'absolute' },
})
