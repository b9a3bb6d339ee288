import type { ReactElement, ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { goBack } from '@/core/navigation'
import type { Translated } from '@/core/translated'
import { isChinese, translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { HINT_COLOR, SLATE_COLOR, TEXT_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = {
  title?: Translated | ReactElement
  /** Where its size or room differ from those of most titles. */
  titleStyle?: StyleProp<TextStyle>
  /** A title that is too long is cut, and keeps its size. */
  cutsTitle?: boolean
  subtitle?: Translated
  besideTitle?: ReactNode
  /** In place of going back to the screen below. */
  onBack?: () => void
  /** In place of the way back; null leaves its place empty. */
  left?: ReactNode
  /** At the right. */
  children?: ReactNode
  /** What the title leaves for them at least. */
  rightWidth?: number
  /** Of the arrow; the title has its own. */
  color?: string
  /** Below the status bar. */
  height?: number
  style?: StyleProp<ViewStyle>
}

/** Words in other scripts are longer than in Chinese. `share` is the part of the window's width that they may take. */
export const titleLook = (isChinese: boolean, share = 0.6): TextStyle =>
  isChinese ? { fontSize: 17 } : { fontSize: 13, maxWidth: WIDTH * share }

/** The header of every screen; a screen that hides the stack's own draws it itself. */
export function CustomHeader({
  title,
  titleStyle,
  cutsTitle = false,
  subtitle,
  besideTitle,
  onBack = goBack,
  left,
  children,
  rightWidth = 84,
  color = SLATE_COLOR,
  height = 42,
  style,
}: Props) {
  const { top } = useSafeAreaInsets()
  const { maxWidth, ...look } = StyleSheet.flatten([titleLook(isChinese()), titleStyle])
  return (
    <View style={[styles.bar, { height: height + top, paddingTop: top }, style]}>
      <View style={styles.side}>
        {left === undefined ? (
          <TrackedTouchable accessibilityLabel={translate('返回')} onPress={onBack} style={styles.back}>
            <Icon name="angle-left" size={25} color={color} />
          </TrackedTouchable>
        ) : (
          left
        )}
      </View>
      <View style={[styles.titles, { maxWidth }]}>
        <Text {...(cutsTitle ? { numberOfLines: 1 } : fitText)} accessibilityRole="header" style={[styles.title, look]}>
          {title}
        </Text>
        {subtitle ? (
          <Text {...fitText} style={styles.subtitle}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      {besideTitle}
      <View style={[styles.side, styles.right, { minWidth: rightWidth }]}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { alignSelf: 'stretch', flexDirection: 'row' },
  side: { flex: 1, minWidth: 60, flexDirection: 'row' },
  right: { justifyContent: 'flex-end' },
  titles: { flexShrink: 1, justifyContent: 'center' },
  subtitle: { color: HINT_COLOR, fontSize: 12, textAlign: 'center' },
  title: { color: TEXT_COLOR, fontWeight: 'bold', textAlign: 'center' },
  back: { width: 60, justifyContent: 'center', paddingLeft: 8 },
})
