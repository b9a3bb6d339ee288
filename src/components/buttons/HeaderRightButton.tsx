import { LinearGradient } from 'expo-linear-gradient'
import type { ComponentProps } from 'react'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { useIsZH } from '@/i18n/translate'

import { Text } from '../basics/Text'
import { BUTTON_LINEAR_GRADIENT_COLOR, HITSLOP } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useOneAtATime } from '../hooks/useOneAtATime'

type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'onPress' | 'style' | 'children'> & {
  text: string
  /** Isn't called again while its promise runs. */
  onPress?: () => unknown
  disable?: boolean
  style?: StyleProp<ViewStyle>
}

/** The small gradient pill at the right of a header, such as "保存". */
export function HeaderRightButton({ text, onPress, disable = false, style, ...touchable }: Props) {
  const isZH = useIsZH()
  const { run } = useOneAtATime()
  return (
    <TrackedTouchable hitSlop={HITSLOP} {...touchable} disabled={disable} onPress={() => run(() => onPress?.())} style={styles.place}>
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
  disabled: { opacity: 0.5 },
  text: { color: '#fff' },
})
