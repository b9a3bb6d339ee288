/*
 * Shows goods as a square picture, alone or beside their name. The title passes everything but the
 * name on to the picture, which picks its source on each render.
 */
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { generateQiNiuFullUrl } from '@/services/fileStorage'

export type GoodsKind = 'count' | 'time' | 'pkg'

/**
 * Keyed by kind, so a new `GoodsKind` needs an entry here too.
 */
const builtIn = {
  count: require('@/assets/pictures/goods_runs.png'),
  time: require('@/assets/pictures/goods_duration.png'),
  pkg: require('@/assets/pictures/goods_pack.png'),
}

/** The stored picture of the goods, or else that of their kind. */
export function GoodsPicture({ kind, imageKey, size = 48 }: { kind: GoodsKind; imageKey?: string | null; size?: number }) {
  // A falsy result, not just a missing key, leads to the built-in picture.
  const uri = generateQiNiuFullUrl(imageKey)
  // The corner radius grows with the size: 48 gives 9.6.
  return <Picture source={uri ? { uri } : builtIn[kind]} style={{ width: size, height: size, borderRadius: size / 5 }} />
}

/** Heads a page about the goods. */
export const GoodsTitle = ({ name, ...picture }: { name?: string | null; kind: GoodsKind; imageKey?: string | null }) => (
  <View style={styles.row}>
    <GoodsPicture {...picture} />
    <Text numberOfLines={1} style={styles.name}>
      {name}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 16 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold' },
})
