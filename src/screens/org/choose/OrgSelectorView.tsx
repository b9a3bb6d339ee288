/*
 * Shows a tree either as one level at a time or as a flat list of search hits, and reports one
 * chosen key with its stores. A non-empty keyword switches to the hits; clearing it returns to the
 * level held meanwhile by useLevel. Both lists draw on the same offered nodes and end in choose,
 * but only the level rows apply disableMiddle. The choice itself isn't kept here: ticks follow the
 * value given by the owner, and a change of value or tree also moves the level.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { OrgSearchBar } from '@/components/forms/OrgSearchBar'
import { OrgList } from '@/components/lists/OrgList'
import { translate } from '@/i18n/translate'
import type { OrgNode, TreeHandler } from '@/store/TreeHandler'

import { OrgName } from '../shared/OrgName'
import { firstLevel, pathTo, placeOf } from '../tree/pathTo'
import { OrgPath } from './OrgPath'

/** What the drill-down picker offers, wherever it opens. */
export type OrgSelectorOptions = {
  treeHandler: TreeHandler | undefined
  /** Empty for no choice, or for the whole scope. */
  value: string
  /** Gets the chosen key and all stores below it. */
  onChange: (key: string, stores: string[]) => void
  /** Also nodes over which the user has no authority. */
  canSelectDisabled?: boolean
  /**
   * Leaves stores out of the levels and the search; onChange still gets the stores below the
   * chosen organisation.
   */
  hideLeaf?: boolean
  /** On the levels only the top and stores can be chosen. */
  disableMiddle?: boolean
  /** Offers the whole scope, under the name `allTitle`. */
  allowSelectAll?: boolean
  /**
   * Also names the first step of the path when the whole scope is offered; otherwise that step has
   * a general name.
   */
  allTitle?: string
}

type Props = OrgSelectorOptions & {
  /** This node and all below it can't be chosen. */
  currentKey?: string
}

/** Walks the tree level by level, or searches it, to choose one organisation or store. */
export function OrgSelectorView({ treeHandler: tree, value, onChange, currentKey, ...options }: Props) {
  const { canSelectDisabled, hideLeaf, disableMiddle, allowSelectAll, allTitle = '' } = options
  // Hooks run before the return for a missing tree, so their order stays the same once the tree
  // arrives.
  const [level, setLevel] = useLevel(tree, value)
  const [keyword, setKeyword] = useState('')
  if (!tree) return null

  // The nodes found below don't include the starting node, so its key is added by hand. With
  // currentKey B and S2 below it, the set holds B and S2.
  const barred = new Set(currentKey ? [currentKey, ...tree.查找所有子节点(currentKey).map(({ key }) => key)] : [])
  // canSelectDisabled switches off both tests, that of authority and that of the barred branch.
  const isDisabled = ({ key, orgAuth }: OrgNode) => !canSelectDisabled && (!orgAuth || barred.has(key))
  const offered = tree.所有节点.filter(({ isLeaf }) => !(hideLeaf && isLeaf))
  const choose = (key: string) => onChange(key, tree.查找所有叶子节点(key))
  const all = { key: '', label: allowSelectAll ? allTitle : translate('全部') }

  const levelRow = (node: OrgNode) => {
    // A node without a parent never counts as middle, so an account with several organisations at
    // the top can still choose them. A middle row loses its tick box but keeps the button that
    // leads further down.
    const isMiddle = disableMiddle && !node.isLeaf && tree.上级(node.key) !== undefined
    return (
      <View style={styles.row}>
        <TrackedTouchable
          accessibilityRole="radio"
          aria-checked={value === node.key}
          disabled={isMiddle || isDisabled(node)}
          onPress={() => choose(node.key)}
          style={[styles.choice, styles.beside]}
        >
          {isMiddle ? <View style={styles.noTick} /> : <Checkbox checked={value === node.key} disabled={isDisabled(node)} />}
          <OrgName node={node} />
        </TrackedTouchable>
        {node.children?.length ? (
          <TrackedTouchable onPress={() => setLevel(node.key)} style={styles.down}>
            <Text style={styles.downText}>{translate('下级')}</Text>
          </TrackedTouchable>
        ) : null}
      </View>
    )
  }
  // Hands over an empty list of stores, not the list of all stores, so the receiver must read the
  // empty key as the whole scope.
  const wholeScopeRow = (
    <TrackedTouchable accessibilityRole="radio" aria-checked={!value} onPress={() => onChange('', [])} style={[styles.row, styles.choice]}>
      <Checkbox checked={!value} />
      <Text style={styles.allTitle}>{allTitle}</Text>
    </TrackedTouchable>
  )

  // The lists are keyed by keyword and level, so each search or step mounts a fresh one. An
  // undefined row stands for the whole scope and appears only at the empty level. Nodes without a
  // parent compare as the empty key, which puts them on that level too.
  return (
    <View style={styles.area}>
      <View style={styles.search}>
        <OrgSearchBar keyword={keyword} onSearch={setKeyword} />
      </View>
      {keyword ? (
        <OrgList
          key={keyword}
          rowHeight={68}
          rows={offered.filter(({ label }) => label.includes(keyword))}
          renderRow={(node) => (
            <TrackedTouchable
              accessibilityRole="radio"
              aria-checked={value === node.key}
              disabled={isDisabled(node)}
              onPress={() => choose(node.key)}
              style={[styles.row, styles.choice]}
            >
              <Checkbox checked={value === node.key} disabled={isDisabled(node)} />
              <OrgName node={node} keyword={keyword} below={placeOf(tree, node.key)} />
            </TrackedTouchable>
          )}
        />
      ) : (
        <>
          <OrgPath steps={[all, ...pathTo(tree, level)]} onPress={setLevel} />
          <OrgList
            key={level}
            rowHeight={68}
            rows={[...(allowSelectAll && !level ? [undefined] : []), ...offered.filter(({ key }) => (tree.上级(key)?.key ?? '') === level)]}
            renderRow={(node) => (node ? levelRow(node) : wholeScopeRow)}
          />
        </>
      )}
    </View>
  )
}

/** The organisation whose children are listed; empty at the top. It follows the value and the tree. */
function useLevel(tree: TreeHandler | undefined, value: string) {
  // Opens on the level that holds the value, so the chosen row is among its siblings: for S1 under
  // A the level is A.
  const [level, setLevel] = useState((tree && tree.上级(value)?.key) ?? '')
  const [seen, setSeen] = useState({ tree, value })
  // State is set during rendering so that no list of the old level is shown. Recording what was
  // seen stops the next pass from doing it again. While the tree is missing nothing is recorded,
  // so its arrival counts as a change.
  if (tree && (tree !== seen.tree || value !== seen.value)) {
    setSeen({ tree, value })
    const node = tree.关系数据map[value]
    // A value at the top moves to the level firstLevel names; a value that the tree lacks has no
    // node and takes the other path.
    setLevel(node && node.parent === undefined ? firstLevel(tree) : (tree.上级(value)?.key ?? ''))
  }
  return [level, setLevel] as const
}

/**
 * The row height of 68 matches the rowHeight given to both lists; change them together.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  row: { flexDirection: 'row', height: 68, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingLeft: 16, paddingRight: 8 },
  beside: { flex: 1 },
  noTick: { width: 20 },
  down: { justifyContent: 'center', paddingHorizontal: 16 },
  downText: { color: ACCENT_COLOR, fontSize: 14 },
  allTitle: { color: TEXT_COLOR, fontSize: 15 },
})
