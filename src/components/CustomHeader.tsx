/*
 * Draws a one-line title bar below the status bar, with a back button laid over its left end that
 * calls `goBack`.
 */
import { StyleSheet, View } from 'react-native'

import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { Icon } from './Icon'
import { Text } from './Text'
import { StatusBarHeight } from './theme'
import { TrackedTouchable } from './Tracked'

/** The header of a screen that hides the stack's own. */
export const CustomHeader = ({ title }: { title?: string }) => (
  <View style={styles.bar}>
    <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
      {title}
    </Text>
    <TrackedTouchable accessibilityLabel={translate('返回')} onPress={goBack} style={styles.back}>
      <Icon name="chevron-left" size={20} />
    </TrackedTouchable>
  </View>
)

/**
 * The title's margin of 60 on both sides matches the width of the back button: the title stays
 * centred on the screen, and a long one is cut off before it reaches the button.
 */
const styles = StyleSheet.create({
  bar: { alignSelf: 'stretch', height: 42, marginTop: StatusBarHeight, justifyContent: 'center' },
  title: { marginHorizontal: 60, color: '#2C2F34', fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  back: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 60, justifyContent: 'center', paddingLeft: 12 },
})
