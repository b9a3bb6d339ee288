import type { PressableProps } from 'react-native'

/** Phones widen a pressable by its `hitSlop` themselves. */
export const TouchSlop = (_: { slop: PressableProps['hitSlop'] }) => null
