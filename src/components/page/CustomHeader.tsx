import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { HINT_COLOR, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = {
  title?: ReactNode
  subtitle?: string
  besideTitle?: ReactNode
  /** In place of going back to the screen below. */
  onBack?: () => void
  /** At the right. */
  children?: ReactNode
}

/** The header of a screen that hides the stack's own. */
export const CustomHeader = ({ title, subtitle, besideTitle, onBack = goBack, children }: Props) => (
  <View style={[styles.bar, { marginTop: useSafeAreaInsets().top }]}>
    <View style={styles.side}>
      <TrackedTouchable accessibilityLabel={translate('返回')} onPress={onBack} style={styles.back}>
        <Icon name="chevron-left" size={20} />
      </TrackedTouchable>
    </View>
    <View style={styles.titles}>
      <Text {...fitText} accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {subtitle ? (
        <Text {...fitText} style={styles.subtitle}>
          {subtitle}
        </Text>
      ) : null}
    </View>
    {besideTitle}
    <View style={[styles.side, styles.right]}>{children}</View>
  </View>
)

const styles = StyleSheet.create({
  bar: { alignSelf: 'stretch', flexDirection: 'row', height: 42 },
  side: { flex: 1, minWidth: 60, flexDirection: 'row' },
  right: { minWidth: 84, justifyContent: 'flex-end' },
  titles: { flexShrink: 1, justifyContent: 'center' },
  subtitle: { color: HINT_COLOR, fontSize: 12, textAlign: 'center' },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  back: { width: 60, justifyContent: 'center', paddingLeft: 12 },
})
