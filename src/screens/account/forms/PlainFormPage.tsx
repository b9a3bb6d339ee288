import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { FormBody } from '@/components/page/FormBody'

/** A form under the stack's own header. */
export const PlainFormPage = ({ children }: { children: ReactNode }) => (
  <View style={styles.page}>
    <FormBody>{children}</FormBody>
  </View>
)

const styles = StyleSheet.create({ page: { flex: 1, paddingTop: 12, backgroundColor: '#fff' } })
