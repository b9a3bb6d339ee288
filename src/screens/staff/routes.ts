import type { Screens } from '@/core/navigation'

export const staffRoutes = {
  OrgAccountZoneSelectPage: () => import('./scopes/OrgAccountZoneSelectPage'),
  OrgRecipeAuth: () => import('./scopes/OrgRecipeAuth'),
  OrgSelectWayPage: () => import('./scopes/OrgSelectWayPage'),
  OrgSettingPage: () => import('./scopes/OrgSettingPage'),
  RoleManager: () => import('./lists/RoleManager'),
  SelectRole: () => import('./scopes/SelectRole'),
  SelectShopOfSub: () => import('./scopes/SelectShopOfSub'),
  StoreDetail: () => import('./stores/StoreDetail'),
  StoreEdit: () => import('./stores/StoreEdit'),
  StoreList: () => import('./stores/StoreList'),
  SubAccountManager: () => import('./lists/SubAccountManager'),
} satisfies Screens
