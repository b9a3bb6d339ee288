/*
 * Covers the recipe list and group screens; StoreGroupManageV2 expects a different group when
 * opened as 'shop'.
 */
import type { RouteCases } from '../RouteCases'

export const cases: RouteCases = {
  Main: { params: { screen: 'MyRecipe' }, shows: '番茄炒蛋' },
  MerchantGroupManage: { params: { canSelect: false }, shows: '夜宵' },
  StoreGroupManageV2: [{ shows: '午市' }, { as: 'shop', shows: '晚市' }],
  GroupsAndTags: [{ params: { showStoreGroup: true, storeId: '1001-2' }, shows: '外卖' }, { shows: '川菜' }],
}
