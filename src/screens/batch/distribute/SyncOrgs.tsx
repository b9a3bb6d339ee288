/*
 * Draws the merchant's organisations as a folding tree with a switch on the rows whose syncing the
 * user may decide. `useMerchantTree` loads the tree, `useFolding` turns it into the visible rows,
 * and `syncLook` settles for each row whether it is dimmed and whether it has a switch. After a
 * switch the tree is read again, so the rows show what the server has stored.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { BORDER_COLOR, BORDER2_COLOR, MUTED_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { OrgList } from '@/components/lists/OrgList'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { translate } from '@/i18n/translate'
import { FoldAll } from '@/screens/org/shared/FoldAll'
import { OrgName } from '@/screens/org/shared/OrgName'
import { SyncLegend } from '@/screens/org/shared/SyncSign'
import { type TreeRow, useFolding } from '@/screens/org/shared/useFolding'
import { useMerchantTree } from '@/screens/org/shared/useMerchantTree'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { 获取菜谱使用组织树 } from '@/services/authorisation'
import { useStore } from '@/store/useStore'

import { syncLook } from './syncLook'
import { SyncSwitch } from './SyncSwitch'

/** Decides for each organisation whether it follows the recipes of the one above. */
export function SyncOrgs() {
  const { data: tree, failed, emptyType, reload } = useMerchantTree(获取菜谱使用组织树)
  // Until the mode is known the screen goes by the rules without isolation; the rows are worked
  // out again once it is.
  const { isIsolated = false } = useIsolationMode()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const folding = useFolding(tree)

  const renderRow = (row: TreeRow) => {
    const { key, syncParentRecipe } = row.node
    // The parent is needed because in isolation a switch also takes the user's right over the node
    // above. A top node has none, so it gets no switch there.
    const { isActive, hasSwitch } = syncLook(row.node, tree?.上级(key), { isIsolated, isOfStore })
    return (
      <SyncRow row={row} isActive={isActive} onFold={folding.toggle}>
        {hasSwitch && <SyncSwitch orgId={key} isOn={Boolean(syncParentRecipe)} onSwitched={reload} />}
      </SyncRow>
    )
  }

  // A failure hides the rows even if a tree is at hand: the switches would otherwise show a state
  // that couldn't be confirmed.
  return (
    <Page background="#fff" header={<CustomHeader title={translate('设置同步开关')} />}>
      <View style={styles.head}>
        <SyncLegend />
        <FoldAll folding={folding} />
      </View>
      {tree && !failed ? <OrgList rows={folding.rows} renderRow={renderRow} /> : <EmptyView type={emptyType} onReloadPress={reload} />}
    </Page>
  )
}

type RowProps = { row: TreeRow; isActive: boolean; onFold: (key: string) => void; children: ReactNode }

/**
 * The name is the part that folds and the switch lies beside it as a child of the row, so a press
 * on one doesn't set off the other.
 */
function SyncRow({ row: { node, level, isFolded }, isActive, onFold, children }: RowProps) {
  // A missing list of children and an empty one both count as nothing to fold: the press is
  // disabled and `aria-expanded` is left out, so that a leaf isn't announced as collapsed.
  const canFold = Boolean(node.children?.length)
  // Each level moves the row in by 6, so level 3 starts at 18.
  return (
    <View role="listitem" style={[styles.row, { paddingLeft: 6 * level }]}>
      <TrackedTouchable
        disabled={!canFold}
        aria-expanded={canFold ? !isFolded : undefined}
        onPress={() => onFold(node.key)}
        style={styles.name}
      >
        <View style={styles.arrow}>
          {canFold && <Icon name={isFolded ? 'chevron-right' : 'chevron-down'} size={14} color={MUTED_COLOR} />}
        </View>
        <OrgName node={node} isDimmed={!isActive} />
      </TrackedTouchable>
      {children}
    </View>
  )
}

/**
 * `arrow` has a fixed width and is drawn without an icon too, which keeps the names of leaves in
 * line with those of their foldable siblings.
 */
const styles = StyleSheet.create({
  head: { alignItems: 'flex-start', paddingHorizontal: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER_COLOR },
  row: { flexDirection: 'row', height: 48, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  arrow: { width: 30, alignItems: 'center' },
})
