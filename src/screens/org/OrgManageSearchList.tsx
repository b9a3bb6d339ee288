/*
 * Shows the search results of the organisation screen as a flat list, each row with its place in
 * the tree. Leaf nodes are left out, and the match is a plain, case-sensitive `includes`, so an
 * empty keyword matches every organisation. Using the keyword as the list's key remounts it on
 * each change, so no list state carries over between searches.
 */
import { StyleSheet } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/theme'
import { TrackedTouchable } from '@/components/Tracked'
import type { TreeHandler } from '@/store/TreeHandler'

import { OrgList } from './OrgList'
import { OrgName } from './OrgName'
import { placeOf } from './pathTo'

type Props = { tree: TreeHandler; keyword: string; onPress: (key: string) => void }

/** The organisations whose names hold the keyword, whatever the user's authority over them. */
export const OrgManageSearchList = ({ tree, keyword, onPress }: Props) => (
  <OrgList
    key={keyword}
    rowHeight={68}
    rows={tree.所有节点.filter(({ isLeaf, label }) => !isLeaf && label.includes(keyword))}
    renderRow={(node) => (
      <TrackedTouchable onPress={() => onPress(node.key)} style={styles.row}>
        <OrgName node={node} keyword={keyword} path={placeOf(tree, node.key)} />
      </TrackedTouchable>
    )}
  />
)

/**
 * The row's height must equal the `rowHeight` given to `OrgList`.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    height: 68,
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
})
