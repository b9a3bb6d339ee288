import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'

import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { StatusBarHeight, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = {
  title?: ReactNode
  /** In place of going back to the screen below. */
  onBack?: () => void
  /** At the right. */
  children?: ReactNode
}

/** The header of a screen that hides the stack's own. */
export const CustomHeader = ({ title, titleStyle, onBack = goBack, children }: Props) => (
  <View style={styles.bar}>
    <View style={styles.side}>
      <TrackedTouchable accessibilityLabel={translate('返回')} onPress={onBack} style={styles.back}>
        <Icon name="chevron-left" size={20} />
      </TrackedTouchable>
    </View>
    <Text {...fitText} accessibilityRole="header" style={[styles.title, titleStyle]}>
      {title}
    </Text>
    <View style={[styles.side, styles.right]}>{children}</View>
  </View>
)

const styles = StyleSheet.create({
  bar: { alignSelf: 'stretch', flexDirection: 'row', height: 42, marginTop: StatusBarHeight },
  side: { flex: 1, minWidth: 60, flexDirection: 'row' },
  right: { justifyContent: 'flex-end' },
  title: { flexShrink: 1, alignSelf: 'center', color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  back: { width: 60, justifyContent: 'center', paddingLeft: 12 },
})
