import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { BORDER2_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { OrgSearchBar } from '@/components/forms/OrgSearchBar'
import { OrgList } from '@/components/lists/OrgList'
import { translate } from '@/i18n/translate'
import type { OrgNode, TreeHandler } from '@/store/TreeHandler'

import { FoldAll } from './FoldAll'
import { FoldingOrgRow } from './FoldingOrgRow'
import type { OrgChoice } from './orgChoice'
import { OrgName } from './OrgName'
import { useFolding } from './useFolding'

type Props = {
  treeHandler: TreeHandler | undefined
  chosen: OrgChoice
  /** A press on a node's tick, or on a node that was found. */
  onPress: (key: string) => void
  isDisabled: (node: OrgNode) => boolean
  /** Stands behind a node's name in the tree. */
  noteOf?: (node: OrgNode) => string
  /** Stands below a node's name: what the user should know before they tick it. */
  adviceOf?: (node: OrgNode) => string | undefined
  /** For a tree of which the user may choose little: the search finds all of it, and all of it folds at once. */
  isWide?: boolean
  /** A node that can't be chosen has a tick only when it came with others; else it has a dimmed box. */
  hidesIdleBoxes?: boolean
}

/** A tree whose nodes are chosen by their ticks, and a search for them by name. */
export function OrgTickTree({ treeHandler: tree, chosen, onPress, isDisabled, noteOf, adviceOf, ...look }: Props) {
  const { isWide = false, hidesIdleBoxes = false } = look
  const [keyword, setKeyword] = useState('')
  const folding = useFolding(tree)
  const { rows, toggle } = folding
  /** The tree opens where the user chose last. */
  const [last, setLast] = useState(() => [...chosen][0])
  const tickOf = (node: OrgNode) => {
    const isChosen = chosen.has(node.key)
    if (hidesIdleBoxes && isDisabled(node) && !isChosen) return null
    return <Checkbox checked={isChosen} wrapperStyle={isDisabled(node) && styles.dimmed} />
  }

  return (
    <View style={styles.area}>
      <View style={styles.search}>
        <OrgSearchBar placeholder={isWide ? translate('搜索组织/门店…') : undefined} keyword={keyword} onSearch={setKeyword} />
        {isWide && !keyword && <FoldAll folding={folding} />}
      </View>
      {keyword ? (
        <OrgList
          key={keyword}
          rows={(tree?.dataSource ?? []).filter(({ label, accountAuth }) => (isWide || accountAuth) && label.includes(keyword))}
          renderRow={(node) => (
            <TrackedTouchable
              accessibilityRole="checkbox"
              aria-checked={chosen.has(node.key)}
              disabled={isDisabled(node)}
              onPress={() => {
                setKeyword('')
                setLast(node.key)
                onPress(node.key)
              }}
              style={styles.result}
            >
              <OrgName node={node} keyword={keyword} below={adviceOf?.(node)} isDimmed={isDisabled(node)} />
              {tickOf(node)}
            </TrackedTouchable>
          )}
        />
      ) : (
        <OrgList
          rows={rows}
          start={rows.findIndex(({ node }) => node.key === last)}
          renderRow={(row) => (
            <FoldingOrgRow row={row} onFold={toggle} note={noteOf?.(row.node)} below={adviceOf?.(row.node)} isDimmed={isDisabled(row.node)}>
              <TrackedTouchable
                accessibilityRole="checkbox"
                accessibilityLabel={row.node.label}
                aria-checked={chosen.has(row.node.key)}
                disabled={isDisabled(row.node)}
                onPress={() => onPress(row.node.key)}
                style={styles.tick}
              >
                {tickOf(row.node)}
              </TrackedTouchable>
            </FoldingOrgRow>
          )}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  result: {
    flexDirection: 'row',
    height: 48,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  tick: { width: 52, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
})
