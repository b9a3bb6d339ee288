import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { SearchBar } from '@/components/forms/SearchBar'
import { useLoad } from '@/components/hooks/useLoad'
import { Page } from '@/components/page/Page'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { MyRecipeList } from '@/screens/batch/shared/MyRecipeList'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { useTreeHandler } from '@/screens/org/shared/useTreeHandler'
import { NO_FILTER, queryOf } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { RecipeListTitle } from '@/screens/recipes/shared/RecipeListTitle'
import { getGroupList, getStoreGroupList } from '@/screens/recipes/shared/useFilterOptions'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { 获取菜谱使用组织树 } from '@/services/authorisation'
import { type RecipeListItem, 查询组织菜谱 } from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

/** The recipes for the same machine, of which one is to give a spec to the recipe that is being edited. */
export function SelectFromRecipe() {
  const merchantId = useMerchantId()
  const { 门店子账号, 商家主账号, storeId } = useStore(({ user }) => user)
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode) ?? ''
  const { isIsolated } = useIsolationMode()

  const { treeHandler, loading, getData } = useTreeHandler({
    ready: merchantId !== '',
    getDataService: () => 获取菜谱使用组织树(merchantId),
  })
  // A choice ends with the tree in which it was made.
  const [choice, setChoice] = useState({ treeHandler, orgId: '' })
  const orgId =
    choice.treeHandler === treeHandler ? choice.orgId : (treeHandler?.dataSource.find(({ accountAuth }) => accountAuth)?.key ?? '')

  const groups = useLoad(getGroupList, merchantId, { ready: merchantId !== '', tell: 'quiet' }).data ?? []
  const storeGroups = useLoad(getStoreGroupList, storeId ?? '', { ready: Boolean(门店子账号 && storeId), tell: 'quiet' }).data ?? []
  const [filter, setFilter] = useState(NO_FILTER)
  const [recipeName, setRecipeName] = useState('')
  const { enabled, recipeStatusIn, groupIds } = queryOf(filter)

  const [total, setTotal] = useState(0)
  const [chosen, setChosen] = useState<RecipeListItem>()
  const next = () => chosen && navigate('SpecCopyFromRecipe', { recipeId: chosen.recipeId, recipeName: chosen.recipeName })

  return (
    <Page background="#fff" footer={<Button title={translate('下一步')} disabled={!chosen} onPress={next} />}>
      <SearchBar
        placeholder={translate('输入菜谱名称…')}
        onSubmitEditing={setRecipeName}
        onCancel={() => setRecipeName('')}
        style={styles.search}
      />
      {(isIsolated ? !门店子账号 : 商家主账号) && (
        <OrgSelectorBar
          canSelectDisabled
          disableMiddle={!isIsolated}
          treeHandler={treeHandler}
          loading={loading}
          onReload={getData}
          value={orgId}
          onChange={(key) => setChoice({ treeHandler, orgId: key })}
        />
      )}
      <RecipeFilterBar
        drawerKinds={[门店子账号 ? 'storeGroups' : 'groups']}
        filter={filter}
        lists={{ groups, storeGroups, creators: [], devices: [] }}
        onChange={setFilter}
      />
      <RecipeListTitle total={total} />
      <MyRecipeList
        showCheckbox
        showCreator
        hideMore
        service={查询组织菜谱}
        query={{
          merchantId,
          recipeName,
          groupIds,
          productOptionalNos: [],
          recipeStatusIn,
          enabled,
          storeId,
          orgId,
          combinationCodes: [combinationCode],
        }}
        readyToRequest={orgId !== ''}
        selected={chosen ? [chosen] : []}
        onSelectItem={(row) => setChosen(row.recipeId === chosen?.recipeId ? undefined : row)}
        onTotalChange={setTotal}
      />
    </Page>
  )
}

const styles = StyleSheet.create({ search: { paddingVertical: 6, paddingHorizontal: 16 } })
