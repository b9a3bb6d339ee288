import { StyleSheet, View } from 'react-native'

import { HighLightText } from '@/components/basics/HighLightText'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import type { OrgNode } from '@/store/TreeHandler'

type Props = {
  node: OrgNode
  /** Stands out in the name. */
  keyword?: string
  /** Follows the name. */
  note?: string
  /** A second line, such as where the node stands in the tree. */
  below?: string
  isDimmed?: boolean
}

/** The sign and the name of an organisation or a store, for a row that sets them side by side. */
export function OrgName({ node, keyword, note, below, isDimmed = false }: Props) {
  const label = (
    <View style={[styles.line, isDimmed && styles.dimmed]}>
      <Text numberOfLines={1} style={styles.label}>
        {keyword ? <HighLightText text={node.label} keyword={keyword} highLightStyle={styles.keyword} /> : node.label}
      </Text>
      {note && <Text style={styles.note}>{note}</Text>}
    </View>
  )
  return (
    <>
      <Icon size={20} {...(node.isLeaf ? signs.store : signs.organisation)} />
      {below ? (
        <View style={styles.texts}>
          {label}
          <Text numberOfLines={1} style={styles.below}>
            {below}
          </Text>
        </View>
      ) : (
        label
      )}
    </>
  )
}

const signs = {
  store: { name: 'store', color: SLATE_COLOR },
  organisation: { name: 'organisation', color: ACCENT_COLOR },
} as const

const styles = StyleSheet.create({
  texts: { flex: 1 },
  line: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'baseline' },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15 },
  dimmed: { opacity: 0.5 },
  keyword: { color: ACCENT_COLOR },
  note: { flexShrink: 0, color: HINT_COLOR, fontSize: 13 },
  below: { color: HINT_COLOR, fontSize: 12 },
})
