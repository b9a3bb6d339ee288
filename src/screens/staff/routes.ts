import type { Screens } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import type { Role } from '@/services/employees'

import type { AccountScope } from './scopes/scopeWizard'

/** The organisations and stores that an account manages, and those of them in which it may edit recipes. */
type TakeScope = (keys: string[], recipeEditKeys: string[]) => void

declare module '@/core/navigation' {
  interface RouteParams {
    OrgAccountZoneSelectPage: { onChange: TakeScope }
    /** `before` is what the account had until now. `onTick` hears of each change, so that who goes back a step finds it again. */
    OrgRecipeAuth: { keys: string[]; before?: AccountScope; onTick?: (now: AccountScope) => void; onChange: TakeScope }
    /** The way in to the choice of a scope; `keys` are those that the account manages now. */
    OrgSelectWayPage: AccountScope & { onChange: TakeScope }
    OrgSettingPage: AccountScope & { onChange: TakeScope }
    SelectRole: {
      initValue: { roleId: string; orgType: Role['orgType'] }
      /** Gets the chosen role as its parameter `role`. */
      backRouteName: RouteName
    }
    SelectShopOfSub: {
      /** The store chosen so far; empty texts when there is none. */
      orgItem: { orgId: string; orgName: string }
      onChange: (storeId: string, storeName: string) => void
    }
    StoreDetail: { storeId: string }
    /** With a `storeId` that store is edited, else a new one is made, under `parentOrgId` unless the user chooses otherwise. */
    StoreEdit: { storeId?: string; parentOrgId?: string } | undefined
  }
}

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
