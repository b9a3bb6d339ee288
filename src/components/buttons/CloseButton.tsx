import type { ComponentProps } from 'react'
import { StyleSheet } from 'react-native'

import { translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { HINT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'children'> & {
  color?: string
  /** Lies over the top right corner of its parent. */
  inCorner?: boolean
}

/** The cross that closes a sheet, a panel or a card. */
export const CloseButton = ({ color = HINT_COLOR, inCorner, style, ...touchable }: Props) => (
  <TrackedTouchable accessibilityLabel={translate('关闭')} {...touchable} style={[styles.area, inCorner && styles.corner, style]}>
    <Icon name="times" size={18} color={color} />
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  area: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  corner: { position: 'absolute', top: 0, right: 0 },
})
