import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useLoad } from '@/components/hooks/useLoad'
import { usePagedList } from '@/components/lists/usePagedList'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import { Auth } from '@/core/auth'
import type { ScreenProps } from '@/core/navigation'
import { asIs } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { deviceRecipeList, syncRecipeStaus } from '@/services/deviceRecipes'
import { 获取商家菜谱列表分组, 获取门店菜谱分组列表 } from '@/services/recipes/groups'
import { useMerchantId } from '@/store/useMerchantId'

import { CountedTitle } from '../CountedTitle'
import { RecipeSearchBar } from '../RecipeSearchBar'
import { useCurrentDevice } from '../shared/currentDevice'
import { FIRST_CHOICES, queryOf } from './deviceRecipeFilter'
import { DeviceRecipeFilterBar } from './DeviceRecipeFilterBar'
import { RecipeButtons, type RecipeRights, useAnyRight } from './RecipeButtons'
import { StoreDeviceRecipeList } from './StoreDeviceRecipeList'

const rights: RecipeRights = { remove: Auth.移除设备菜谱, update: Auth.更新设备菜谱, assign: Auth.分配设备菜谱 }

/** The store recipes of a device, with all filters. */
export function DeviceRecipe({ route }: ScreenProps<'DeviceRecipe'>) {
  const { cgid, storeId } = route.params
  const { deviceAlias } = useCurrentDevice()
  useTitle(deviceAlias ? asIs(deviceAlias) : undefined)

  const merchantGroups = useLoad(获取商家菜谱列表分组, { page: 1, size: 50, merchantId: useMerchantId() }, { tell: 'quiet' })
  const storeGroups = useLoad(获取门店菜谱分组列表, { page: 1, size: 50, storeId: storeId ?? '' }, { tell: 'quiet' })
  const sync = useLoad(syncRecipeStaus, { cgid })

  const [choices, setChoices] = useState(FIRST_CHOICES)
  const [search, setSearch] = useState('')
  const question = { cgid, ...queryOf(choices), recipeName: search || undefined }
  const rows = usePagedList(deviceRecipeList, question, { size: 10, uniqKey: 'recipeId' })

  const header = (
    <>
      <RecipeSearchBar onSearch={rows.asking(setSearch)} />
      <DeviceRecipeFilterBar
        choices={choices}
        merchantGroups={merchantGroups.data?.content ?? []}
        storeGroups={storeGroups.data?.content ?? []}
        onChange={rows.asking(setChoices)}
      />
    </>
  )
  const hasButtons = useAnyRight(rights)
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
  return (
    <Page header={header} footer={hasButtons && footer} footerStyle={styles.footer}>
      <CountedTitle title={translate('菜谱列表')} total={rows.total} />
      <StoreDeviceRecipeList rows={rows} />
    </Page>
  )
}

const styles = StyleSheet.create({
  retry: { flex: 1, padding: 0 },
  footer: { flexDirection: 'row' },
})
