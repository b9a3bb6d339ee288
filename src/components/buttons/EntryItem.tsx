/*
 * Draws a picture above a title of at most two lines, and on a press either navigates to a named
 * route or calls the given function. The props are a union, and its two halves are told apart at
 * press time by whether the key `routeName` is present.
 */
import { StyleSheet } from 'react-native'

import { navigate } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import type { Translated } from '@/core/translated'

import { Picture } from '../basics/Picture'
import { Text } from '../basics/Text'
import { TEXT_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

/**
 * `perLine` becomes a share of the parent's width: 4 gives 25% and 5 gives 20%, so it must be
 * above zero.
 */
type Props = { title: Translated; icon: number; perLine?: number } & (
  | { routeName: RouteName }
  /** For what lies outside the app. */
  | { onPress: () => void }
)

/** A tile that leads somewhere, four to a line unless told. Its route opens without parameters. */
export const EntryItem = ({ title, icon, perLine = 4, ...target }: Props) => (
  <TrackedTouchable
    onPress={() => ('routeName' in target ? navigate(target.routeName) : target.onPress())}
    style={[styles.tile, { width: `${100 / perLine}%` }]}
  >
    <Picture source={icon} style={styles.icon} />
    <Text numberOfLines={2} style={styles.title}>
      {title}
    </Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  tile: { alignItems: 'center', gap: 4, paddingVertical: 10, paddingHorizontal: 2 },
  icon: { width: 32, height: 32 },
  title: { maxWidth: '100%', color: TEXT_COLOR, fontSize: 12, lineHeight: 16, textAlign: 'center' },
})
