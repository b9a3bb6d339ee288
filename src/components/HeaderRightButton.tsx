/*
 * Draws a tappable gradient pill whose text is 15 in Chinese and 10 in other languages, because
 * the pill's height is fixed. Tracking and press props pass through to the touchable.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { useIsZH } from '@/i18n/translate'

import { Text } from './Text'
import { BUTTON_LINEAR_GRADIENT_COLOR } from './theme'
import { TrackedTouchable } from './Tracked'

/**
 * `style` reaches the pill, not the touchable around it. `disable` is the switch to use: it is
 * applied after the passed props and so overrides a `disabled` among them.
 */
type Props = Omit<React.ComponentProps<typeof TrackedTouchable>, 'style' | 'children'> & {
  text: string
  disable?: boolean
  style?: StyleProp<ViewStyle>
}

/** The small gradient pill at the right of a header, such as "保存". */
export function HeaderRightButton({ text, disable = false, style, ...touchable }: Props) {
  const isZH = useIsZH()
  return (
    <TrackedTouchable {...touchable} disabled={disable} style={styles.place}>
      <LinearGradient
        colors={BUTTON_LINEAR_GRADIENT_COLOR}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[styles.pill, disable && styles.disabled, style]}
      >
        <Text style={[styles.text, { fontSize: isZH ? 15 : 10 }]}>{text}</Text>
      </LinearGradient>
    </TrackedTouchable>
  )
}

/**
 * The caller's style comes after `disabled`, so an opacity given there replaces the 0.5.
 */
const styles = StyleSheet.create({
  place: { marginRight: 10, justifyContent: 'center' },
  pill: { height: 27, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12, borderRadius: 14 },
  disabled: { opacity: 0.5 },
  text: { color: '#fff' },
})
