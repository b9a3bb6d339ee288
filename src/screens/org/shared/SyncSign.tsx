/*
 * Draws one of two pictures for the sync state, and a legend that reuses the same sign, so that
 * pictures and explanation can't drift apart.
 */
import { Image, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SLATE_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

/**
 * Metro bundles a picture by the literal path in require, so both are named in full here and isOn
 * picks between them later.
 */
const CloudSyncOn = require('@/assets/pictures/sync_on.png')
const CloudSyncOff = require('@/assets/pictures/sync_off.png')

/** Tells whether an organisation takes over the recipes from above. */
export const SyncSign = ({ isOn, size = 18 }: { isOn: boolean; size?: number }) => (
  <Image source={isOn ? CloudSyncOn : CloudSyncOff} style={{ width: size, height: size }} />
)

/** What the two signs mean. */
export const SyncLegend = () => (
  <View style={styles.legend}>
    <View style={styles.meaning}>
      <SyncSign isOn />
      <Text style={styles.text}>{translate('已开启同步上级菜谱')}</Text>
    </View>
    <View style={styles.meaning}>
      <SyncSign isOn={false} />
      <Text style={styles.text}>{translate('已关闭同步上级菜谱')}</Text>
    </View>
  </View>
)

/**
 * On a narrow screen the second meaning wraps to a line of its own, 6 below the first; side by
 * side they stand 16 apart.
 */
const styles = StyleSheet.create({
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 6, marginTop: 12 },
  meaning: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { color: SLATE_COLOR, fontSize: 12 },
})
