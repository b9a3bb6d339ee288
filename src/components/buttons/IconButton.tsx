import type { ComponentProps, ReactNode } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { fitText } from '@/platform/views/fitText'

import { IconFont } from '../basics/Icon'
import { Text } from '../basics/Text'
import { ONE_PIXEL, TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'

type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'onPress' | 'style' | 'children'> & {
  title: Translated
  icon?: ComponentProps<typeof IconFont>['name']
  /** Stands in place of the glyph. */
  cusIcon?: ReactNode
  /** The list is being edited, and the button ends that: a tick takes the icon's place. */
  editable?: boolean
  iconColor?: string
  titleColor?: string
  onPress?: () => unknown
  style?: StyleProp<ViewStyle>
}

/** A small pill with an icon and a label, such as "新增一条" under a list. */
export function IconButton({
  title,
  icon,
  cusIcon,
  editable = false,
  iconColor = '#31353B',
  titleColor = TEXT_COLOR,
  disabled,
  onPress,
  style,
  ...touchable
}: Props) {
  const { run } = useAction()
  const glyph = editable ? 'check' : icon
  return (
    <TrackedTouchable
      {...touchable}
      disabled={disabled}
      onPress={() => run(() => onPress?.())}
      style={[styles.pill, disabled && styles.disabled, style]}
    >
      {cusIcon && !editable ? cusIcon : glyph && <IconFont name={glyph} size={18} color={iconColor} />}
      <Text {...fitText} style={[styles.title, { color: titleColor }]}>
        {title}
      </Text>
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  pill: {
    height: 36,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: ONE_PIXEL,
    borderColor: '#C3CAD2',
  },
  disabled: { opacity: 0.4 },
  title: { flexShrink: 1, fontSize: 14 },
})
