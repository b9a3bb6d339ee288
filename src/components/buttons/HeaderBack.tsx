/*
 * Draws an arrow or a cross with an optional word, and hands a press to a handler instead of
 * navigating. The `onBack` prop comes first, then the `onBack` in the route's parameters, which a
 * screen can set while it is open. It has to be rendered within a screen, because `useRoute`
 * throws elsewhere.
 */
import { useRoute } from '@react-navigation/native'
import { StyleSheet } from 'react-native'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'

import { Icon } from '../basics/Icon'
import { Text } from '../basics/Text'
import { HITSLOP, SLATE_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = { isModal?: boolean; onBack?: () => void; text?: Translated; color?: string }

/** The left header element of a screen that has something to say about being left; it never goes back by itself. */
export function HeaderBack({ isModal = false, onBack, text, color = SLATE_COLOR }: Props) {
  // A route opened without parameters has undefined here; with no handler in either place a press
  // does nothing.
  const params = useRoute().params as { onBack?: () => void } | undefined
  return (
    <TrackedTouchable
      accessibilityLabel={text || translate('返回')}
      hitSlop={HITSLOP}
      onPress={() => (onBack ?? params?.onBack)?.()}
      style={styles.back}
    >
      <Icon name={isModal ? 'times' : 'angle-left'} size={25} color={color} />
      {text ? <Text style={[styles.text, { color }]}>{text}</Text> : null}
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  back: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 15 },
})
