/*
 * Lists a device's store recipes in an enabled and a disabled tab, with a footer that either lets
 * the device follow its store or offers the manual buttons. The sync state gates the footer: until
 * it is known the check label is missing and the buttons are locked, and while syncing is on they
 * stay locked. Both lists share one search text and are refreshed together, because an action here
 * can change either of them. `refreshRecipeList` is also passed on to the buttons.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { ACCENT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { useRight } from '@/components/hooks/useRight'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { Auth } from '@/core/auth'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { deviceRecipeList, switchSyncRecipe, syncRecipeStaus } from '@/services/deviceRecipes'
import { dataOf } from '@/services/http/dataOf'

import { EnabledTabs } from '../EnabledTabs'
import { RecipeSearchBar } from '../RecipeSearchBar'
import { useCurrentDevice } from '../shared/currentDevice'
import { RecipeButtons, type RecipeRights, useAnyRight } from './RecipeButtons'
import { StoreDeviceRecipeList } from './StoreDeviceRecipeList'

/**
 * The same three rights decide whether the footer has buttons at all and, inside `RecipeButtons`,
 * which of them appear.
 */
const rights: RecipeRights = { remove: Auth.我的设备移除设备菜谱, update: Auth.我的设备更新设备菜谱, assign: Auth.我的设备分配设备菜谱 }

/**
 * An empty search text becomes undefined, so that no name is asked for instead of an empty one.
 */
const useRecipes = (cgid: string, enabled: boolean, search: string) =>
  usePagedList(deviceRecipeList, { cgid, enabled, recipeName: search || undefined }, { size: 10, uniqKey: 'recipeId' })

/** The store recipes of the open device, as a tab of its detail. `onSynced`: the device has other ones now. */
export function LocalRecipe({ onSynced }: { onSynced: () => unknown }) {
  const cgid = useCurrentDevice().deviceCgid
  const [search, setSearch] = useState('')
  const [index, setIndex] = useState(0)
  // Both lists are loaded whichever tab is open, since each tab shows its own total.
  const enabled = useRecipes(cgid, true, search)
  const disabled = useRecipes(cgid, false, search)
  const refreshRecipeList = () => void Promise.all([enabled.handleRefresh(), disabled.handleRefresh()])
  const find = (text: string) => {
    setSearch(text)
    refreshRecipeList()
  }

  const sync = useLoad(syncRecipeStaus, { cgid })
  // Undefined means that no state has been read yet, which differs from a device that doesn't
  // sync. Treating it as "off" would unlock the buttons too early.
  const isUnknown = sync.data === undefined
  const isSyncing = Boolean(sync.data?.autoAssign)
  const { run } = useAction({ cover: 'toast' })
  const toggleSync = () =>
    run(async (wait) => {
      // The target is fixed before the request, so the value sent and the value accepted
      // afterwards are the same even if the component renders in between.
      const autoAssign = !isSyncing
      await wait(
        switchSyncRecipe({ cgid, autoAssign })
          .then(dataOf)
          .then(() => sync.accept({ autoAssign })),
      )
      tip(translate('操作成功！'))
      refreshRecipeList()
      // Neither the lists nor the parent are waited for; only the reload of the sync state below
      // keeps the action going.
      void onSynced()
      await sync.reload()
    })

  const maySync = useRight(Auth.我的设备同步店铺菜谱)
  const hasButtons = useAnyRight(rights)
  // A failed read of the sync state replaces the whole footer with a retry, as neither the label
  // nor the buttons can be offered without it. A user with none of the rights gets no footer, and
  // so no retry either.
  const footer = sync.failed ? (
    <EmptyView type="reload" onReloadPress={sync.reload} style={styles.retry} />
  ) : (
    <View style={styles.bar}>
      {maySync && !isUnknown && (
        <CheckLabel
          label={translate('同步店铺菜谱')}
          checked={isSyncing}
          size={18}
          track={{ eventName: translate('同步店铺菜谱') }}
          hitSlop={6}
          onPress={toggleSync}
          style={styles.sync}
          labelStyle={[styles.syncText, isSyncing && styles.on]}
        />
      )}
      {hasButtons && <RecipeButtons cgid={cgid} rights={rights} isLocked={isUnknown || isSyncing} refreshRecipeList={refreshRecipeList} />}
    </View>
  )
  return (
    <Page header={<RecipeSearchBar onSearch={find} />} footer={(maySync || hasButtons) && footer}>
      <EnabledTabs
        index={index}
        onIndexChange={setIndex}
        enabled={{ total: enabled.total, list: <StoreDeviceRecipeList rows={enabled} /> }}
        disabled={{ total: disabled.total, list: <StoreDeviceRecipeList rows={disabled} /> }}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  retry: { flex: 0, flexBasis: 'auto', padding: 0 },
  bar: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10, rowGap: 8 },
  sync: { maxWidth: '100%', minHeight: 24 },
  syncText: { color: SECONDARY_COLOR, fontSize: 12 },
  on: { color: ACCENT_COLOR },
})
