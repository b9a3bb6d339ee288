import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Svg, { Circle } from 'react-native-svg'

import { Icon } from '@/components/basics/Icon'
import { LoadingDots } from '@/components/basics/LoadingDots'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, FILL, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

import { StopButton } from '../writing/Working'

type Props = { uri: string; uploading: boolean; progress: number; onClose: () => void }

/** Lies over the editor while a photo is sent and read. */
export function ImageIdentifyUpload({ uri, uploading, progress, onClose }: Props) {
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={styles.veil}>
      <View style={styles.card}>
        <View style={styles.frame}>
          <Picture source={{ uri }} fit="contain" style={styles.picture} />
          <View style={[styles.overPicture, uploading && styles.dark]}>
            {uploading ? <ProgressRing progress={progress} /> : <LoadingDots />}
          </View>
        </View>
        <Text style={styles.caption}>{uploading ? translate('图片上传中') : translate('图片识别中')}</Text>
        <TrackedTouchable accessibilityLabel={translate('关闭')} onPress={onClose} style={styles.close}>
          <Icon name="times" size={18} color={HINT_COLOR} />
        </TrackedTouchable>
      </View>
      <View style={[styles.stop, { bottom: bottom + 6 }]}>
        <StopButton caption={translate('生成中')} onPress={onClose} />
      </View>
    </View>
  )
}

const ring = { cx: 26, cy: 26, r: 23.5, strokeWidth: 5, fill: 'none' }
const CIRCUMFERENCE = 2 * Math.PI * ring.r

const ProgressRing = ({ progress }: { progress: number }) => (
  <View role="progressbar" aria-valuenow={Math.round(progress * 100)} style={styles.fromTop}>
    <Svg width={52} height={52}>
      <Circle {...ring} stroke="#fff" />
      <Circle {...ring} stroke={ACCENT_COLOR} strokeDasharray={[progress * CIRCUMFERENCE, CIRCUMFERENCE]} />
    </Svg>
  </View>
)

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
  fromTop: { transform: [{ rotate: '-90deg' }] },
  caption: { color: TEXT_COLOR, fontSize: 15 },
  close: { position: 'absolute', top: 0, right: 0, padding: 14 },
  stop: { position: 'absolute' },
})
