/*
 * Shows the title of whichever route it is mounted for, with a header of its own where the stack
 * draws none.
 */
import { useRoute } from '@react-navigation/native'
import { View } from 'react-native'

import { CustomHeader } from '@/components/page/CustomHeader'
import { PlaceholderText } from '@/components/basics/PlaceholderText'
import { type RouteName, routeTable } from '@/core/routes'
import { translate } from '@/i18n/translate'

/** Stands in for a screen that is not built yet. */
export function Placeholder() {
  const { name } = useRoute()
  // A route without a title in the table, or missing from it, goes by its bare name.
  const options = routeTable[name as RouteName]
  const title = options?.title ? translate(options.title) : name
  return (
    <View style={{ flex: 1, backgroundColor: '#fff' }}>
      {options?.header === false && <CustomHeader title={title} />}
      <PlaceholderText title={title} />
    </View>
  )
}
