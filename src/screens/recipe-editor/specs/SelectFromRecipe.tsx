/*
 * Lets the user pick one recipe as the source and passes its id and name on to
 * `SpecCopyFromRecipe`. The organisation, the submitted search text and the filter are put
 * together into one query, which `MyRecipeList` loads from. The list is mounted only once the
 * organisation and the groups have settled and there is an organisation to ask for; until then an
 * empty view stands in its place. The chosen row is kept here and opens the way to the next
 * screen.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { SearchBar } from '@/components/forms/SearchBar'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { MyRecipeList } from '@/screens/batch/shared/MyRecipeList'
import { useGroupOptions } from '@/screens/batch/shared/useGroupOptions'
import { useSourceOrg } from '@/screens/batch/shared/useSourceOrg'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { NO_FILTER, queryOf } from '@/screens/recipes/shared/recipeFilter'
import { RecipeFilterBar } from '@/screens/recipes/shared/RecipeFilterBar'
import { RecipeListTitle } from '@/screens/recipes/shared/RecipeListTitle'
import { useIsolationMode } from '@/screens/recipes/shared/useIsolationMode'
import { type RecipeListItem, type RecipeListQuery, 查询组织菜谱 } from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

/** The recipes for the same machine, of which one is to give a spec to the recipe that is being edited. */
export function SelectFromRecipe() {
  const merchantId = useMerchantId()
  const { 门店子账号, 商家主账号, storeId } = useStore(({ user }) => user)
  const combinationCode = useStore(({ recipe }) => recipe.recipeData.deviceProduct?.combinationCode) ?? ''
  const { isIsolated } = useIsolationMode()

  const source = useSourceOrg()
  // Only a store's sub-account asks for the groups of its store. For others, or when the store id
  // is empty, the argument is `undefined` and not `false` or ''.
  const groups = useGroupOptions((门店子账号 && storeId) || undefined)
  const [filter, setFilter] = useState(NO_FILTER)
  const [recipeName, setRecipeName] = useState('')
  const { enabled, recipeStatusIn, groupIds } = queryOf(filter)
  // The machine narrows the list through `combinationCodes` alone, as `productOptionalNos` stays
  // empty. The search text enters on submit and not at each key, since `recipeName` is set only by
  // `onSubmitEditing` and `onCancel`.
  const query: RecipeListQuery = {
    ...{ merchantId, storeId, recipeName, enabled, recipeStatusIn, groupIds },
    orgId: source.orgId,
    productOptionalNos: [],
    combinationCodes: [combinationCode],
  }

  // Settled is not the same as successful: without an organisation the screen shows the reload
  // view after a failure, the empty view once both have settled, and the loading view before that.
  const isSettled = source.isSettled && groups.isSettled
  const [total, setTotal] = useState<number>()
  // At most one row, kept apart from the query, so a new search or filter does not clear it.
  // Tapping the chosen row again does, and that disables the button.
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
      {(isIsolated ? !门店子账号 : 商家主账号) && <OrgSelectorBar {...source.bar} disableMiddle={!isIsolated} />}
      <RecipeFilterBar drawerKinds={[门店子账号 ? 'storeGroups' : 'groups']} filter={filter} lists={groups.lists} onChange={setFilter} />
      <RecipeListTitle total={total} />
      {isSettled && source.orgId ? (
        <MyRecipeList
          showCheckbox
          showCreator
          hideMore
          service={查询组织菜谱}
          query={query}
          selected={chosen ? [chosen] : []}
          onSelectItem={(row) => setChosen(row.recipeId === chosen?.recipeId ? undefined : row)}
          onTotalChange={setTotal}
        />
      ) : (
        <EmptyView
          type={source.hasFailed ? 'reload' : isSettled ? 'empty' : 'loading'}
          emptyText={translate('无相关菜谱')}
          onReloadPress={source.bar.onReload}
        />
      )}
    </Page>
  )
}

const styles = StyleSheet.create({ search: { paddingVertical: 6, paddingHorizontal: 16 } })
