/*
 * Shows the merchant's tree level by level, or the organisations that match a keyword, with a bar
 * of actions for the open level. The tree comes from the shared store and is reloaded by
 * dispatching an action, while logos and addresses come from a separate store map. Pressing a row
 * moves the level, and pressing a search hit also clears the keyword. Gaining focus, pulling down
 * and deleting all load the tree again, and useLevel keeps the level valid for whichever tree
 * arrives.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TEXT_COLOR, CHEVRON_COLOR, HEADER_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { OrgSearchBar } from '@/components/forms/OrgSearchBar'
import { useAction } from '@/components/hooks/useAction'
import { usePull } from '@/components/hooks/usePull'
import { List } from '@/components/lists/List'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { OrgNode, TreeHandler } from '@/store/TreeHandler'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { OrgPath } from '../choose/OrgPath'
import { StoreListRow } from '../shared/StoreListRow'
import { useStoreMap } from '../shared/useStoreMap'
import { ListRow } from '../tree/ListRow'
import { firstLevel, pathTo } from '../tree/pathTo'
import { askToDeleteOrg } from './askToDeleteOrg'
import { OrgActionBar } from './OrgActionBar'
import { OrgManageSearchList } from './OrgManageSearchList'

/** The merchant's organisations and stores, one level at a time, and what the user may change there. */
export function OrgManage() {
  const { appTreeHandler: tree, orgTreeStatus } = useStore(({ org }) => org)
  const merchantId = useMerchantId()
  const { run } = useAction({ cover: 'page' })
  const isFocused = useIsFocused()
  const { storeMap, getData: loadStores } = useStoreMap({ ready: isFocused, merchantId })
  useEffect(() => {
    // Runs on the first showing and on each return, so changes made on the screens opened from
    // here appear. Losing focus runs the effect too, but loads nothing.
    if (isFocused) loadTree()
  }, [isFocused])
  // Returns only the result of the store load. The tree load isn't waited for; its outcome shows
  // in orgTreeStatus and the tree itself.
  const refresh = () => {
    loadTree()
    return loadStores()
  }

  const [level, setLevel] = useLevel(tree)
  const [keyword, setKeyword] = useState('')
  const pull = usePull(refresh)
  // The keyword must go as well, because the level is listed only while there is none.
  const open = (key: string) => {
    setKeyword('')
    setLevel(key)
  }

  // A failure with no tree fills the page with a reload view. With an older tree at hand that tree
  // stays usable, under a strip that loads again when pressed.
  const hasFailed = orgTreeStatus === 'error'
  // The path starts with a step above all only when there are several top organisations; with a
  // single one there is nothing to choose there. The list is keyed by level, so each level gets a
  // fresh one. A store missing from the store map still shows its name. The action bar is hidden
  // during a search, as the hits don't belong to the open level.
  return (
    <Page background="#fff" header={<CustomHeader title={translate('组织管理')} />}>
      <View style={styles.search}>
        <OrgSearchBar keyword={keyword} onSearch={setKeyword} />
      </View>
      <View style={styles.content}>
        {!tree && <EmptyView type={hasFailed ? 'reload' : 'loading'} onReloadPress={loadTree} />}
        {tree && hasFailed && (
          <TrackedTouchable onPress={loadTree} style={styles.failed}>
            <Text style={styles.failedText}>{translate('加载失败,点击重新加载')}</Text>
          </TrackedTouchable>
        )}
        {tree && keyword !== '' && <OrgManageSearchList tree={tree} keyword={keyword} onPress={open} />}
        {tree && !keyword && (
          <>
            {level !== '' && <OrgPath steps={[...(tree.tops.length > 1 ? [above()] : []), ...pathTo(tree, level)]} onPress={setLevel} />}
            <List
              key={level}
              data={childrenOf(tree, level)}
              keyExtractor={({ key }) => key}
              renderItem={({ item }) =>
                item.isLeaf ? (
                  <StoreListRow name={item.label} logo={storeMap[item.key]?.storeLogo} address={storeMap[item.key]?.storeAddress} />
                ) : (
                  <OrgRow node={item} onPress={() => setLevel(item.key)} />
                )
              }
              ListEmptyComponent={<EmptyView />}
              {...pull}
            />
          </>
        )}
      </View>
      {tree && !keyword && (
        <OrgActionBar
          tree={tree}
          level={level}
          onDelete={() => void run((wait) => askToDeleteOrg({ orgId: level, merchantId }, wait, () => void refresh()))}
        />
      )}
    </Page>
  )
}

/**
 * Lives outside the component because it needs nothing from it; the result is dropped and the
 * screen follows the store instead.
 */
const loadTree = () => void dispatch({ type: 'org/getOrgMaps' })

/** The step above organisations that have nothing above them. */
const above = () => ({ key: '', label: translate('全部') })

/** The organisation whose children are listed, "" above all. A tree that lacks it starts the walk anew. */
function useLevel(tree: TreeHandler | undefined) {
  const [level, setLevel] = useState('')
  // Without a tree the level is kept as it is. When the open organisation has been deleted, the
  // reloaded tree no longer has its key and the walk goes back to firstLevel. The empty level has
  // no node either, so it lasts only where firstLevel gives it.
  const shown = !tree || tree.关系数据map[level] ? level : firstLevel(tree)
  // Setting state while rendering makes React render again at once, and the test stops it from
  // looping. Returning the corrected level means that even this pass never uses a key the tree
  // lacks.
  if (shown !== level) setLevel(shown)
  return [shown, setLevel] as const
}

/** Organisations first. */
function childrenOf(tree: TreeHandler, level: string): OrgNode[] {
  // The empty level lists the nodes without a parent, and a node without children gives an empty
  // list.
  const children = level ? (tree.关系数据map[level]?.children ?? []) : tree.tops
  // Two filters instead of a sort keep the tree's own order within organisations and within
  // stores.
  return [...children.filter(({ isLeaf }) => !isLeaf), ...children.filter(({ isLeaf }) => isLeaf)]
}

/**
 * Stores have no such row: they can't be opened, so only this one has a chevron and a press
 * handler.
 */
const OrgRow = ({ node, onPress }: { node: OrgNode; onPress: () => void }) => (
  <ListRow onPress={onPress}>
    <View style={styles.sign}>
      <Icon name="organisation" size={22} color={ACCENT_COLOR} />
    </View>
    <Text numberOfLines={1} style={styles.name}>
      {node.label}
    </Text>
    <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
  </ListRow>
)

/**
 * The failure strip uses a minimum height, so a longer translated text can wrap and make it grow.
 */
const styles = StyleSheet.create({
  search: { paddingVertical: 8, paddingHorizontal: 16, backgroundColor: HEADER_COLOR },
  content: { flex: 1 },
  failed: { minHeight: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16, backgroundColor: '#FFF1EA' },
  failedText: { color: ACCENT_TEXT_COLOR, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  sign: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: '#FFF1EA' },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
})
