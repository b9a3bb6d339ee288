/*
 * Renders one page-wise loaded list of store recipes, for either tab.
 */
import type { PagedRows } from '@/components/lists/usePagedList'
import type { StoreDeviceRecipe } from '@/services/deviceRecipes'

import { DeviceList } from '../DeviceList'
import { RecipeItem, recipeKey } from '../RecipeItem'

/**
 * Status -1 is the draft status, as in `statusCodesOf`. Defined outside the component, the
 * function stays the same between renders.
 */
const renderItem = ({ item }: { item: StoreDeviceRecipe }) => <RecipeItem data={item} showDraftTag={item.recipeStatus === -1} />

export const StoreDeviceRecipeList = ({ rows }: { rows: PagedRows<StoreDeviceRecipe> }) => (
  <DeviceList rows={rows} keyExtractor={recipeKey} renderItem={renderItem} />
)
