/*
 * Draws a header action as a gradient pill or as a bare coloured word. Both forms share one set of
 * props, in which a press runs through `useAction` and `disable` is turned into the touchable's
 * `disabled`.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ComponentProps } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { useIsZH } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { ACCENT_COLOR, BUTTON_LINEAR_GRADIENT_COLOR, HITSLOP } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'

type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'onPress' | 'style' | 'children'> & {
  text: Translated
  /** A small gradient pill, or the bare word. */
  type?: 'pill' | 'text'
  /** Isn't called again while its promise runs. */
  onPress?: () => unknown
  disable?: boolean
  style?: StyleProp<ViewStyle>
}

/** The button at the right of a header, such as "保存". */
export function HeaderRightButton({ text, type = 'pill', onPress, disable = false, style, ...touchable }: Props) {
  // Decides the size of the pill's label, 15 in Chinese and 10 otherwise; the bare word stays at
  // 15.
  const isZH = useIsZH()
  const { run } = useAction()
  // `disabled` and `onPress` follow the spread so that nothing in `touchable` can replace them.
  // The inner function returns what `onPress` returns, which lets `run` see its promise.
  const button = { ...touchable, disabled: disable, onPress: () => void run(() => onPress?.()) }
  // Here `style` and the fading go to the touchable itself, while in the pill form they go to the
  // gradient inside it.
  if (type === 'text') {
    return (
      <TrackedTouchable {...button} style={[styles.bare, disable && styles.disabled, style]}>
        <Text style={styles.word}>{text}</Text>
      </TrackedTouchable>
    )
  }
  return (
    <TrackedTouchable hitSlop={HITSLOP} {...button} style={styles.place}>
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

const styles = StyleSheet.create({
  place: { marginRight: 10, justifyContent: 'center' },
  pill: { height: 27, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12, borderRadius: 14 },
  bare: { height: 42, justifyContent: 'center', paddingHorizontal: 16 },
  word: { color: ACCENT_COLOR, fontSize: 15, textAlign: 'right' },
  disabled: { opacity: 0.5 },
  text: { color: '#fff' },
})
