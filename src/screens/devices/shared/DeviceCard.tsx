/*
 * Shows a device's picture beside its alias and CGID, display only. A missing or empty alias
 * appears as '--', while the CGID is shown as it comes.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { IotDevice } from '@/services/devices'

import { DevicePicture } from './DevicePicture'

/** Names the device that a form is about. */
export const DeviceCard = ({ imageKey, deviceAlias, deviceCgid }: Pick<IotDevice, 'imageKey' | 'deviceAlias' | 'deviceCgid'>) => (
  <View style={styles.card}>
    <DevicePicture imageKey={imageKey} size={64} />
    <View style={styles.texts}>
      <Text style={styles.alias}>{joinPieces(translate('设备别名：'), deviceAlias || '--')}</Text>
      <Text style={styles.cgid}>{joinPieces(translate('设备CGID：'), deviceCgid)}</Text>
    </View>
  </View>
)

/**
 * `texts` takes the width that the picture, gap and padding leave, so a long alias wraps inside
 * the card instead of pushing past its edge.
 */
const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  texts: { flex: 1, gap: 6 },
  alias: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  cgid: { color: HINT_COLOR, fontSize: 13 },
})
