import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { CHEVRON_COLOR, GREEN_COLOR } from '@/components/basics/theme'

const pictures = {
  official: require('@/assets/pictures/origin_official.png'),
  custom: require('@/assets/pictures/origin_custom.png'),
  temporary: require('@/assets/pictures/origin_temporary.png'),
}
export type Origin = keyof typeof pictures

/** Which library an ingredient is from, if any, can be read from its code. */
export function originOf(code?: string | null): Origin {
  if (code?.startsWith('FF')) return 'temporary'
  return /^.{5}(FFFFF|G)/.test(code ?? '') ? 'custom' : 'official'
}

export const OriginMark = ({ origin }: { origin: Origin }) => <Picture source={pictures[origin]} style={styles.origin} />

/** Green for what the device feeds by itself. */
export const FeedingMark = ({ isAuto }: { isAuto: boolean }) => (
  <View style={[styles.feeding, { backgroundColor: isAuto ? GREEN_COLOR : CHEVRON_COLOR }]} />
)

const styles = StyleSheet.create({
  origin: { width: 16, height: 16 },
  feeding: { width: 10, height: 10, borderRadius: 5 },
})
