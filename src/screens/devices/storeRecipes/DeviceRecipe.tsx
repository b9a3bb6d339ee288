/*
 * Shows the paged store recipes of one device, with search and filters in the header and batch
 * buttons in the footer. The id and store come from the route, the alias for the title from the
 * `runAccredit` model, so the opener must set the device before navigating. Search and filter feed
 * one question, and a change of either asks for the list anew. A separate request for the sync
 * state decides whether the buttons are usable.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import { Auth } from '@/core/auth'
import type { ScreenProps } from '@/core/navigation'
import { asIs, translate } from '@/i18n/translate'
import { NO_FILTER, queryOf, type RecipeFilter } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { getGroupList, getStoreGroupList } from '@/screens/recipes/shared/useFilterOptions'
import { deviceRecipeList, syncRecipeStaus } from '@/services/deviceRecipes'
import { useMerchantId } from '@/store/useMerchantId'

import { CountedTitle } from '../CountedTitle'
import { RecipeSearchBar } from '../RecipeSearchBar'
import { useCurrentDevice } from '../shared/currentDevice'
import { RecipeButtons, type RecipeRights, useAnyRight } from './RecipeButtons'
import { StoreDeviceRecipeList } from './StoreDeviceRecipeList'

/**
 * Read twice: to decide whether there is a footer at all, and by the buttons themselves.
 */
const rights: RecipeRights = { remove: Auth.移除设备菜谱, update: Auth.更新设备菜谱, assign: Auth.分配设备菜谱 }
const FIRST_FILTER: RecipeFilter = { ...NO_FILTER, marks: ['启用'] }

/** The store recipes of a device, with all filters. */
export function DeviceRecipe({ route }: ScreenProps<'DeviceRecipe'>) {
  const { cgid, storeId } = route.params
  const { deviceAlias } = useCurrentDevice()
  useTitle(deviceAlias ? asIs(deviceAlias) : undefined)

  // Both group lists only feed the filter; until they arrive, or if they fail, it has no groups to
  // offer and the recipes load regardless.
  const { data: groups = [] } = useLoad(getGroupList, useMerchantId(), { tell: 'quiet' })
  const { data: storeGroups = [] } = useLoad(getStoreGroupList, storeId ?? '', { tell: 'quiet' })
  const sync = useLoad(syncRecipeStaus, { cgid })

  const [filter, setFilter] = useState(FIRST_FILTER)
  const [search, setSearch] = useState('')
  const { enabled, recipeStatusIn, groupIds } = queryOf(filter)
  // An empty search is left out of the question instead of being sent as ''.
  const question = { cgid, enabled, recipeStatusIn, groupIds, recipeName: search || undefined }
  const rows = usePagedList(deviceRecipeList, question, { size: 10, uniqKey: 'recipeId' })

  // The element is built on each render, and `useIsInFront` is called inside it as a hook, so it
  // must not become conditional.
  const header = (
    <>
      <RecipeSearchBar onSearch={rows.asking(setSearch)} />
      <RecipeFilterBar
        filter={filter}
        initial={FIRST_FILTER}
        lists={{ groups, storeGroups, creators: [], devices: [] }}
        onChange={rows.asking(setFilter)}
        chips={['启用', '正式', 'groups', 'storeGroups']}
        drawerKinds={['groups', 'storeGroups']}
        drawerMarks={{ 启用状态: ['启用', '停用'], 菜谱状态: ['正式', '草稿'] }}
        isVisible={useIsInFront()}
      />
    </>
  )
  const hasButtons = useAnyRight(rights)
  // The buttons stay locked until the sync state is known, and afterwards while `autoAssign` is
  // on. An answer of null counts as known and unlocks them. If the request fails, a retry takes
  // their place, as the lock can't be decided.
  const footer = sync.failed ? (
    <EmptyView type="reload" onReloadPress={sync.reload} style={styles.retry} />
  ) : (
    <RecipeButtons
      cgid={cgid}
      rights={rights}
      isLocked={sync.data === undefined || Boolean(sync.data?.autoAssign)}
      refreshRecipeList={() => void rows.handleRefresh()}
    />
  )
  // Without any of the three rights there is no footer, and so no retry either.
  return (
    <Page header={header} footer={hasButtons && footer} footerStyle={styles.footer}>
      <CountedTitle title={translate('菜谱列表')} total={rows.total} />
      <StoreDeviceRecipeList rows={rows} />
    </Page>
  )
}

/**
 * The retry fills the footer's row in place of the buttons, without its own padding.
 */
const styles = StyleSheet.create({
  retry: { flex: 1, padding: 0 },
  footer: { flexDirection: 'row' },
})
