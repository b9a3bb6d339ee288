import { type PressableProps, View } from 'react-native'

/** Browsers know no `hitSlop`: a clear area around a pressable's content takes the touches beyond its bounds. */
export function TouchSlop({ slop }: { slop: PressableProps['hitSlop'] }) {
  if (!slop) return null
  const {
    top = 0,
    left = 0,
    right = 0,
    bottom = 0,
  } = typeof slop === 'number' ? { top: slop, left: slop, right: slop, bottom: slop } : slop
  return <View style={{ position: 'absolute', top: -top, left: -left, right: -right, bottom: -bottom }} />
}
