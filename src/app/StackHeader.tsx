import type { NativeStackHeaderProps } from '@react-navigation/native-stack'
import { StyleSheet, type TextStyle, View } from 'react-native'

import { CustomHeader } from '@/components/page/CustomHeader'
import { asIs } from '@/i18n/translate'

/** The header above a screen: the title in the middle, the way back at the left, the screen's own element at the right. */
export function StackHeader({ options, back }: NativeStackHeaderProps) {
  const { title, headerTitleStyle, headerStyle, headerTransparent, headerTintColor: color, headerLeft, headerRight } = options
  const button = { canGoBack: Boolean(back), tintColor: color }
  return (
    <CustomHeader
      title={asIs(title ?? '')}
      titleStyle={[color ? { color } : undefined, headerTitleStyle as TextStyle]}
      left={headerLeft ? <View style={styles.left}>{headerLeft(button)}</View> : back ? undefined : null}
      rightWidth={56}
      color={color}
      style={[!headerTransparent && styles.opaque, headerStyle]}
    >
      <View style={styles.right}>{headerRight?.(button)}</View>
    </CustomHeader>
  )
}

const styles = StyleSheet.create({
  opaque: { backgroundColor: '#fff' },
  left: { alignSelf: 'center', paddingLeft: 8 },
  right: { alignSelf: 'center', flexDirection: 'row' },
})
