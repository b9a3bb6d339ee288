import { useRoute } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'

import { CustomHeader } from '@/components/CustomHeader'
import { Text } from '@/components/Text'
import { type RouteName, routeTable } from '@/core/routes'
import { translate } from '@/i18n/translate'

/** Stands in for a screen that is not built yet. */
export function Placeholder() {
  const { name } = useRoute()
  const options = routeTable[name as RouteName]
  const title = options?.title ? translate(options.title) : name
  return (
    <View style={styles.page}>
      {options?.header === false && <CustomHeader title={title} />}
      <View style={styles.middle}>
        <Text style={styles.title}>{title}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { color: '#999', fontSize: 16 },
})
