/*
 * Lists the merchant's organisations with their recipe sync signs and opens the recipes of a
 * pressed one. Two loads feed the page, the merchant's recipe mode and the rows of the tree, and
 * both wait until the page is visible. The mode decides which nodes can be opened, which show a
 * sign and which the search finds. Without a keyword the rows come from the folding state; with
 * one, a flat list of matches takes their place.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { OrgSearchBar } from '@/components/forms/OrgSearchBar'
import { useLoad } from '@/components/hooks/useLoad'
import { OrgList } from '@/components/lists/OrgList'
import { EmptyView } from '@/components/page/EmptyView'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { 获取菜谱管理模式 } from '@/screens/recipes/shared/useIsolationMode'
import { 获取菜谱使用组织树 } from '@/services/authorisation'
import { type OrgNode, treeOf } from '@/store/TreeHandler'
import { useStore } from '@/store/useStore'

import { RecipeOrgRow } from '../tree/RecipeOrgRow'
import { FoldAll } from './FoldAll'
import { SyncLegend } from './SyncSign'
import { useFolding } from './useFolding'

type Props = {
  /** The page is the current one of its tab. */
  isFocus: boolean
  /** The tab has the focus. */
  isFocused: boolean
}

/** The merchant's organisations, which of them take over the recipes from above, and the way to the recipes of each. */
export function Orgs({ isFocus, isFocused }: Props) {
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId)
  // Without a merchant id nothing is drawn or loaded, so the component below can count on having
  // one.
  return merchantId ? <MerchantOrgs merchantId={merchantId} isVisible={isFocus && isFocused} /> : null
}

function MerchantOrgs({ merchantId, isVisible }: { merchantId: string; isVisible: boolean }) {
  const options = { ready: isVisible, tell: 'quiet' } as const
  // Counts as not isolated until the answer is there, so the tree may be drawn under the narrower
  // rules first.
  const { data: isIsolated = false } = useLoad(获取菜谱管理模式, merchantId, options)
  const { data: rows, failed, reload } = useLoad(获取菜谱使用组织树, merchantId, options)
  const tree = rows && treeOf(rows)
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const folding = useFolding(tree)
  const [keyword, setKeyword] = useState('')
  // Must stay below the hooks: they have to run in the same order on every render, with or without
  // a tree. Only a failure to load the rows offers the reload.
  if (!tree) return <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />

  // Nothing opens or shows a sign without authority. In isolated mode each node with authority
  // opens, and those with a parent show the sign, as a top node has nothing above to take over
  // from. Otherwise stores open and show it, and the top node opens without it unless the account
  // belongs to a store; an organisation in between, with a parent and stores below, does neither.
  const looksOf = (node: OrgNode) => ({
    node,
    onOpen: node.accountAuth && (isIsolated || node.isLeaf || (!node.parent && !isOfStore)) ? () => openRecipes(node) : undefined,
    showsSync: node.accountAuth && (isIsolated ? Boolean(node.parent) : node.isLeaf),
  })
  // Matches need no authority, so a store that can't be opened may still be found. Outside
  // isolated mode only stores are searched: a keyword that fits one organisation and two of its
  // stores gives two rows.
  const found = keyword ? tree.dataSource.filter(({ label, isLeaf }) => label.includes(keyword) && (isIsolated || isLeaf)) : []
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <OrgSearchBar placeholder={translate('搜索组织/门店…')} keyword={keyword} onSearch={setKeyword} />
        <SyncLegend />
        <View style={styles.line}>
          <FoldAll folding={folding} />
          <Authorization auth={Auth.同步上级菜谱}>
            <TrackedTouchable onPress={() => navigate('SyncOrgs')} style={styles.switches}>
              <Text style={styles.switchesText}>{translate('同步开关')}</Text>
              <Icon name="chevron-right" size={12} color={ACCENT_COLOR} />
            </TrackedTouchable>
          </Authorization>
        </View>
      </View>
      {!keyword ? (
        <OrgList rows={folding.rows} renderRow={(row) => <RecipeOrgRow {...looksOf(row.node)} place={row} onFold={folding.toggle} />} />
      ) : found.length ? (
        <OrgList key={keyword} rows={found} renderRow={(node) => <RecipeOrgRow {...looksOf(node)} keyword={keyword} />} />
      ) : (
        <EmptyView emptyText={translate('无相关组织/门店')} />
      )}
    </View>
  )
}

/**
 * Hands the node's state over as parameters, so the recipe page starts with the sync setting as
 * this tree last loaded it; a node counts as top when it has no parent.
 */
const openRecipes = ({ key, label, orgType, syncParentRecipe, isLeaf, parent }: OrgNode) =>
  navigate({
    name: 'OrgRecipeManager',
    merge: true,
    params: { orgType, orgId: key, orgName: label, autoAssign: syncParentRecipe, isLeaf, isTop: !parent },
  })

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  header: { paddingTop: 8, paddingHorizontal: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER_COLOR },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  switches: { flexDirection: 'row', height: 44, alignItems: 'center', gap: 4 },
  switchesText: { color: ACCENT_COLOR, fontSize: 14 },
})
