import { StyleSheet, View } from 'react-native'

import { Text } from './Text'

/** Stands in for the content of a screen that is not built yet. */
export const PlaceholderText = ({ title }: { title: string }) => (
  <View style={styles.middle}>
    <Text style={styles.title}>{title}</Text>
  </View>
)

const styles = StyleSheet.create({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { color: '#999', fontSize: 16 },
})
