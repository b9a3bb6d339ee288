/*
 * Shows fixed instructions with a picture and leads on to the scan; it loads nothing and keeps no
 * state.
 */
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { CARD, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

/** What has to be done at the stove before the phone can find it. */
export function DeviceConnectTips({ route: { params } }: ScreenProps<'DeviceConnectTips'>) {
  // The parameters are passed on untouched, because ScanLu needs the productKey that was picked in
  // PickProduct. Without it, ScanLu doesn't load the devices that the merchant already has, and no
  // stove found there would be marked as added.
  const next = <Button type="confirm" title={translate('下一步')} onPress={() => navigate({ name: 'ScanLu', params, merge: true })} />
  return (
    <Page scrolls footer={next}>
      <View style={styles.card}>
        <View style={styles.stage}>
          <Picture source={require('@/assets/pictures/stove_ready.png')} style={styles.picture} />
        </View>
        <Text style={styles.step}>{translate('1.商用电磁灶接通电源')}</Text>
        <Text style={styles.step}>{translate('2.进入系统设置界面，开启设备配网模式')}</Text>
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  card: { ...CARD, gap: 12, margin: 12, padding: 20 },
  stage: { alignItems: 'center', paddingVertical: 16 },
  picture: { width: 260, height: 220 },
  step: { color: TEXT_COLOR, fontSize: 15, lineHeight: 22 },
})
