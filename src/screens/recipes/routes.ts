import type { Screens } from '@/core/navigation'

declare module '@/core/navigation' {
  interface RouteParams {
    /** With `canSelect`, which nobody sets yet, the user ticks the groups of the recipe that is being edited. */
    MerchantGroupManage: { canSelect?: boolean } | undefined
    StoreGroupManageV2: { canSelect?: boolean } | undefined
    /** `storeId` is the store whose groups show. */
    GroupsAndTags: { showStoreGroup?: boolean; showMerchantGroup?: boolean; storeId?: string } | undefined
  }
}

export const recipesRoutes = {
  MerchantGroupManage: () => import('./groups/MerchantGroupManage'),
  StoreGroupManageV2: () => import('./groups/StoreGroupManageV2'),
  GroupsAndTags: () => import('./groups/GroupsAndTags'),
} satisfies Screens
