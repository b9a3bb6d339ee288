import { View } from 'react-native'

import { PlaceholderText } from '@/components/basics/PlaceholderText'
import { translate } from '@/i18n/translate'
import { MainTop } from '@/screens/org/shared/MainTop'

/** The tab of what the kitchens cooked. */
export const DataCenter = () => (
  <View style={{ flex: 1, backgroundColor: '#fff' }}>
    <MainTop />
    <PlaceholderText title={translate('数据中心')} />
  </View>
)
