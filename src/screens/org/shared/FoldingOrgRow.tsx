/*
 * Draws one line of a foldable tree: sign and name at the left, indented by level, and the
 * caller's children at the right end. It keeps no state of its own; it reads isFolded from the row
 * and hands the node's key to onFold, so the owner of the rows decides what disappears.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { MUTED_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'

import { OrgName } from './OrgName'
import type { TreeRow } from './useFolding'

type Props = {
  row: TreeRow
  onFold: (key: string) => void
  note?: string
  below?: string
  isDimmed: boolean
  /** Stands at the end of the row. */
  children?: ReactNode
}

/** A node of a tree; a press on its name folds away what is below it. */
export function FoldingOrgRow({ row: { node, level, isFolded }, onFold, note, below, isDimmed, children }: Props) {
  // Shared by both branches below. A node without children gets an empty box as wide as the
  // chevron, so that names of one level stay aligned.
  const name = <OrgName node={node} note={note} below={below} isDimmed={isDimmed} />
  return (
    <View style={[styles.row, { paddingLeft: 6 + 6 * level }]}>
      {node.children?.length ? (
        <TrackedTouchable aria-expanded={!isFolded} onPress={() => onFold(node.key)} style={styles.name}>
          <Icon name={isFolded ? 'chevron-right' : 'chevron-down'} size={14} color={MUTED_COLOR} style={styles.arrow} />
          {name}
        </TrackedTouchable>
      ) : (
        <View style={styles.name}>
          <View style={styles.arrow} />
          {name}
        </View>
      )}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: 48 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  arrow: { width: 18 },
})
