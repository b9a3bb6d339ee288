import { Image, StyleSheet, View } from 'react-native'

import { HighLightText } from '@/components/HighLightText'
import { Text } from '@/components/Text'
import { ACCENT_COLOR } from '@/components/theme'
import type { OrgNode } from '@/store/TreeHandler'

type Props = {
  node: OrgNode
  /** Stands out in the name. */
  keyword?: string
  /** Follows the name. */
  note?: string
  /** A second line: where the node stands in the tree. */
  path?: string
  isDimmed?: boolean
}

/** An organisation or a store, by its sign and its name. */
export const OrgName = ({ node, keyword, note, path, isDimmed = false }: Props) => (
  <View style={styles.row}>
    <Image source={node.isLeaf ? require('@/assets/pictures/store.png') : require('@/assets/pictures/org.png')} style={styles.sign} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={[styles.label, isDimmed && styles.dimmed]}>
        {keyword ? <HighLightText text={node.label} keyword={keyword} highLightStyle={styles.keyword} /> : node.label}
        {note && <Text style={styles.note}>{note}</Text>}
      </Text>
      {path && (
        <Text numberOfLines={1} style={styles.path}>
          {path}
        </Text>
      )}
    </View>
  </View>
)

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  sign: { width: 20, height: 20 },
  texts: { flex: 1, gap: 4 },
  label: { color: '#2C2F34', fontSize: 15 },
  dimmed: { opacity: 0.5 },
  keyword: { color: ACCENT_COLOR },
  note: { color: '#7B8794', fontSize: 13 },
  path: { color: '#7B8794', fontSize: 12 },
})
