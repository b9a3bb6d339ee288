import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient'
import type { ComponentProps, ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { keyboard } from '@/platform/device/keyboard'
import { fitText } from '@/platform/views/fitText'

import { LoadingIcon } from '../basics/LoadingIcon'
import { Text } from '../basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, BUTTON_LINEAR_GRADIENT_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '../basics/theme'
import { TrackedPressable } from '../basics/Tracked'
import { usePress } from '../hooks/usePress'

type Props = Omit<ComponentProps<typeof TrackedPressable>, 'onPress' | 'style' | 'children'> & {
  title: Translated
  type?: keyof typeof kinds
  /** Acts at once, but only on the first of quick presses, and not again while its promise runs. */
  onPress?: () => unknown
  loading?: boolean
  renderRight?: ReactNode
  /** Of the box inside the pressable; `wrapperStyle` is the pressable's own. */
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  wrapperStyle?: StyleProp<ViewStyle>
  /** Of the content row of the gradient kind, as are the gradient's own settings. */
  paddingStyle?: StyleProp<ViewStyle>
  linearGradientProps?: Partial<LinearGradientProps>
}

type Kind = { label: TextStyle & { color: string }; box?: ViewStyle; hasGradient?: true; wraps?: true; slop?: number }

const kinds = {
  primary: { label: { color: '#fff' }, box: { backgroundColor: ACCENT_COLOR } },
  ghost: {
    label: { color: ACCENT_COLOR },
    box: { borderWidth: ONE_PIXEL, borderColor: ACCENT_COLOR, backgroundColor: 'rgba(255, 101, 39, 0.1)' },
  },
  linearGradient: { label: { color: '#fff' }, hasGradient: true },
  /** Ends a sheet, or one step of several. */
  confirm: { label: { color: '#fff' }, hasGradient: true, slop: 0 },
  /** Ends a form of the way into the app. */
  pill: { label: { color: '#fff', fontSize: 17 }, box: { borderRadius: 24 }, hasGradient: true, slop: 0 },
  /** Two that share a row: the main one, and the one that stands back. */
  plain: { label: { color: '#fff', fontSize: 14 }, box: { backgroundColor: ACCENT_COLOR }, wraps: true, slop: 0 },
  soft: {
    label: { color: ACCENT_COLOR, fontSize: 14 },
    box: { backgroundColor: ACCENT_TINT_COLOR },
    wraps: true,
    slop: 0,
  },
  /** Bare text, for the other way that a page offers, such as "跳过绑定手机号". */
  quiet: {
    label: { color: SECONDARY_COLOR, fontSize: 14, fontWeight: 'normal' },
    box: { alignSelf: 'center', height: 44 },
    wraps: true,
    slop: 0,
  },
} satisfies Record<string, Kind>

/** The app's button for saving, confirming and going on. */
export function Button({
  title,
  type = 'primary',
  onPress,
  disabled,
  loading = false,
  renderRight,
  style,
  textStyle,
  wrapperStyle,
  paddingStyle,
  linearGradientProps,
  ...pressable
}: Props) {
  const { press } = usePress()
  const { label: look, box, hasGradient, wraps, slop = 10 }: Kind = kinds[type]
  const label = (
    <Text {...(wraps ? { numberOfLines: 2 } : fitText)} style={[styles.label, look, textStyle]}>
      {title}
    </Text>
  )
  const spinner = loading && (
    <View style={[styles.spinner, hasGradient && styles.afterLabel]}>
      <LoadingIcon size={20} color={look.color} />
    </View>
  )

  return (
    <TrackedPressable
      hitSlop={slop}
      {...((type === 'pill' || type === 'confirm') && keyboard.keepOpen)}
      aria-busy={loading}
      {...pressable}
      disabled={disabled}
      onPress={() => !loading && press(() => onPress?.())}
      style={({ pressed }) => [styles.button, box, pressed && styles.pressed, disabled && styles.disabled, wrapperStyle]}
    >
      {hasGradient ? (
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
  label: { flexShrink: 1, fontSize: 16, fontWeight: '500', textAlign: 'center' },
  spinner: { marginRight: 12 },
  afterLabel: { marginLeft: 12 },
})
