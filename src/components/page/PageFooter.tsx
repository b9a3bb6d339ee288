import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { BORDER2_COLOR, ONE_PIXEL } from '../basics/theme'

/** What stays at the bottom of a page, clear of the phone's own bar. */
export function PageFooter({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { bottom } = useSafeAreaInsets()
  return <View style={[styles.footer, { paddingBottom: 10 + bottom }, style]}>{children}</View>
}

const styles = StyleSheet.create({
  footer: {
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER2_COLOR,
    backgroundColor: '#fff',
  },
})
