import type { NativeStackHeaderProps } from '@react-navigation/native-stack'
import { StyleSheet, type TextStyle, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { HeaderBack } from '@/components/buttons/HeaderBack'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { goBack } from '@/core/navigation'
import { fitText } from '@/platform/views/fitText'

/** The header above a screen: the title in the middle, the way back at the left, the screen's own element at the right. */
export function StackHeader({ options, back }: NativeStackHeaderProps) {
  const { title = '', headerTitleStyle, headerStyle, headerTransparent, headerTintColor, headerLeft, headerRight } = options
  const { maxWidth, ...titleStyle }: TextStyle = StyleSheet.flatten(headerTitleStyle) ?? {}
  const { top } = useSafeAreaInsets()
  const button = { canGoBack: Boolean(back), tintColor: headerTintColor }
  return (
    <View style={[styles.bar, { height: 48 + top, paddingTop: top }, !headerTransparent && styles.opaque, headerStyle]}>
      <View style={styles.side}>{headerLeft ? headerLeft(button) : back && <HeaderBack onBack={goBack} color={headerTintColor} />}</View>
      <View style={[styles.middle, { maxWidth }]}>
        <Text
          {...fitText}
          accessibilityRole="header"
          style={[styles.title, headerTintColor ? { color: headerTintColor } : undefined, titleStyle]}
        >
          {title}
        </Text>
      </View>
      <View style={[styles.side, styles.right]}>{headerRight?.(button)}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center' },
  opaque: { backgroundColor: '#fff' },
  side: { flex: 1, minWidth: 56, flexDirection: 'row', paddingLeft: 8 },
  right: { justifyContent: 'flex-end' },
  middle: { flexShrink: 1 },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: '600', textAlign: 'center' },
})
