/*
 * Filters the whole tree by name, not just the open level, and passes the key of the pressed
 * organisation to its owner.
 */
import { OrgList } from '@/components/lists/OrgList'
import type { TreeHandler } from '@/store/TreeHandler'

import { OrgName } from '../shared/OrgName'
import { ListRow } from '../tree/ListRow'
import { placeOf } from '../tree/pathTo'

/**
 * The keyword must be non-empty to narrow anything, since every name includes an empty string.
 */
type Props = { tree: TreeHandler; keyword: string; onPress: (key: string) => void }

/** The organisations whose names hold the keyword, whatever the user's authority over them. */
export const OrgManageSearchList = ({ tree, keyword, onPress }: Props) => (
  <OrgList
    key={keyword}
    rowHeight={68}
    rows={tree.所有节点.filter(({ isLeaf, label }) => !isLeaf && label.includes(keyword))}
    renderRow={(node) => (
      <ListRow onPress={() => onPress(node.key)}>
        <OrgName node={node} keyword={keyword} below={placeOf(tree, node.key)} />
      </ListRow>
    )}
  />
)
