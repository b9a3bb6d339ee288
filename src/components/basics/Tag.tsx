import { StyleSheet } from 'react-native'

import { Text } from './Text'

/** A word on the rank of an account or of a role. */
export const Tag = ({ text }: { text: string }) => (
  <Text numberOfLines={1} style={styles.tag}>
    {text}
  </Text>
)

const styles = StyleSheet.create({
  tag: {
    maxWidth: '100%',
    paddingHorizontal: 8,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: '#FFE6DB',
    color: '#C2400C',
    fontSize: 12,
    lineHeight: 20,
  },
})
