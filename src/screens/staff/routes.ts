import type { ComponentType } from 'react'

import { lateScreen } from '@/components/lateScreen'
import type { RouteName } from '@/core/routes'

export const staffRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  OrgAccountZoneSelectPage: lateScreen(async () => (await import('./OrgAccountZoneSelectPage')).OrgAccountZoneSelectPage),
  OrgRecipeAuth: lateScreen(async () => (await import('./OrgRecipeAuth')).OrgRecipeAuth),
  OrgSelectWayPage: lateScreen(async () => (await import('./OrgSelectWayPage')).OrgSelectWayPage),
  OrgSettingPage: lateScreen(async () => (await import('./OrgSettingPage')).OrgSettingPage),
  SelectRole: lateScreen(async () => (await import('./SelectRole')).SelectRole),
  SelectShopOfSub: lateScreen(async () => (await import('./SelectShopOfSub')).SelectShopOfSub),
  StoreDetail: lateScreen(async () => (await import('./StoreDetail')).StoreDetail),
  StoreEdit: lateScreen(async () => (await import('./StoreEdit')).StoreEdit),
  StoreList: lateScreen(async () => (await import('./StoreList')).StoreList),
}
