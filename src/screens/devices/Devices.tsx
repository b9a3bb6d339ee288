import { View } from 'react-native'

import { PlaceholderText } from '@/components/basics/PlaceholderText'
import { translate } from '@/i18n/translate'
import { MainTop } from '@/screens/org/shared/MainTop'

/** The tab of the merchant's devices. */
export const Devices = () => (
  <View style={{ flex: 1, backgroundColor: '#fff' }}>
    <MainTop />
    <PlaceholderText title={translate('我的设备')} />
  </View>
)
