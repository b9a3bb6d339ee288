import type { ComponentType } from 'react'

import { lateScreen } from '@/components/page/lateScreen'
import type { RouteName } from '@/core/routes'

export const staffRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  OrgAccountZoneSelectPage: lateScreen(async () => (await import('./scopes/OrgAccountZoneSelectPage')).OrgAccountZoneSelectPage),
  OrgRecipeAuth: lateScreen(async () => (await import('./scopes/OrgRecipeAuth')).OrgRecipeAuth),
  OrgSelectWayPage: lateScreen(async () => (await import('./scopes/OrgSelectWayPage')).OrgSelectWayPage),
  OrgSettingPage: lateScreen(async () => (await import('./scopes/OrgSettingPage')).OrgSettingPage),
  SelectRole: lateScreen(async () => (await import('./scopes/SelectRole')).SelectRole),
  SelectShopOfSub: lateScreen(async () => (await import('./scopes/SelectShopOfSub')).SelectShopOfSub),
  StoreDetail: lateScreen(async () => (await import('./stores/StoreDetail')).StoreDetail),
  StoreEdit: lateScreen(async () => (await import('./stores/StoreEdit')).StoreEdit),
  StoreList: lateScreen(async () => (await import('./stores/StoreList')).StoreList),
}
