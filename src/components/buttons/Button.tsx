import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient'
import type { ComponentProps, ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import { fitText } from '@/platform/views/fitText'

import { LoadingIcon } from '../basics/LoadingIcon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, BUTTON_LINEAR_GRADIENT_COLOR, ONE_PIXEL } from '../basics/theme'
import { TrackedPressable } from '../basics/Tracked'
import { useDebounce } from '../hooks/useDebounce'
import { useOneAtATime } from '../hooks/useOneAtATime'

type Props = Omit<ComponentProps<typeof TrackedPressable>, 'onPress' | 'style' | 'children'> & {
  title: string
  type?: keyof typeof kinds
  /** Acts once for a burst of presses, and not again while its promise runs. */
  onPress?: () => unknown
  loading?: boolean
  /** Milliseconds without a press that end a burst. */
  debounceDelay?: number
  renderRight?: ReactNode
  /** Of the box inside the pressable; `wrapperStyle` is the pressable's own. */
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  wrapperStyle?: StyleProp<ViewStyle>
  /** Of the content row of the gradient kind, as are the gradient's own settings. */
  paddingStyle?: StyleProp<ViewStyle>
  linearGradientProps?: Partial<LinearGradientProps>
}

const kinds = {
  primary: { color: '#fff', box: { backgroundColor: ACCENT_COLOR } },
  ghost: { color: ACCENT_COLOR, box: { borderWidth: ONE_PIXEL, borderColor: ACCENT_COLOR, backgroundColor: 'rgba(255, 101, 39, 0.1)' } },
  linearGradient: { color: '#fff', box: null },
}

/** The app's button for saving, confirming and going on. */
export function Button({
  title,
  type = 'primary',
  onPress,
  disabled,
  loading = false,
  debounceDelay = 300,
  renderRight,
  style,
  textStyle,
  wrapperStyle,
  paddingStyle,
  linearGradientProps,
  ...pressable
}: Props) {
  const { run, running } = useOneAtATime()
  const burst = useDebounce(() => run(() => onPress?.()), debounceDelay)
  const { color, box } = kinds[type]
  const label = (
    <Text {...fitText} style={[styles.label, { color }, textStyle]}>
      {title}
    </Text>
  )
  const spinner = loading && (
    <View style={[styles.spinner, type === 'linearGradient' && styles.afterLabel]}>
      <LoadingIcon size={20} color={color} />
    </View>
  )

  return (
    <TrackedPressable
      hitSlop={10}
      aria-busy={loading}
      {...pressable}
      disabled={disabled}
      onPress={() => !loading && !running && burst.call()}
      style={({ pressed }) => [styles.button, box, pressed && styles.pressed, disabled && styles.disabled, wrapperStyle]}
    >
      {type === 'linearGradient' ? (
        <LinearGradient
          colors={BUTTON_LINEAR_GRADIENT_COLOR}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          {...linearGradientProps}
          style={[styles.box, style]}
        >
          <View style={[styles.row, paddingStyle]}>
            {label}
            {renderRight}
            {spinner}
          </View>
        </LinearGradient>
      ) : (
        <View style={[styles.box, styles.row, style]}>
          {spinner}
          {label}
          {renderRight}
        </View>
      )}
    </TrackedPressable>
  )
}

const styles = StyleSheet.create({
  button: { height: 48, justifyContent: 'center', borderRadius: 6, overflow: 'hidden' },
  pressed: { opacity: 0.5 },
  disabled: { opacity: 0.4 },
  box: { height: '100%', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12 },
  label: { flexShrink: 1, fontSize: 16, fontWeight: '500' },
  spinner: { marginRight: 12 },
  afterLabel: { marginLeft: 12 },
})
