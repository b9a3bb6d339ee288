/*
 * Cases for screens that handle many recipes, organisations or devices at once.
 */
import type { RouteCases } from '../RouteCases'

/**
 * `SyncOrgs` is opened by two accounts, and each must see a store of its own.
 */
export const cases: RouteCases = {
  BatchOperation: [
    { params: { type: 'Copy' }, shows: '番茄炒蛋' },
    { params: { type: 'Recycle' }, shows: '去年的番茄炒蛋' },
  ],
  OrgRecipeManager: { params: { orgId: '1001-6', orgType: 11, orgName: '面馆第6店', isLeaf: true, isTop: false }, shows: '番茄炒蛋' },
  SelectDevicesOfCopy: { params: { getRecipes: () => [] }, shows: '搅拌炒锅' },
  SelectRecipeConvert: { shows: '红烧牛肉面' },
  SelectRecipeSpec: { params: { recipeName: '合集', maxNum: 2 }, shows: '商家菜谱分组' },
  SyncOrgs: [{ shows: '面馆第1店' }, { as: 'south', shows: '面馆第2店' }],
}
