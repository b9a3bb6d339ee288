/*
 * Frames one example of a kit piece with its name above it and a line below, so that several can
 * be stacked on a page.
 */
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

/** One state of a piece, under its name. */
export const State = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={styles.state}>
    <Text style={styles.name}>{name}</Text>
    {children}
  </View>
)

const styles = StyleSheet.create({
  state: { padding: 12, gap: 8, borderBottomWidth: 1, borderBottomColor: '#F0F0F0' },
  name: { color: '#999', fontSize: 12 },
})
