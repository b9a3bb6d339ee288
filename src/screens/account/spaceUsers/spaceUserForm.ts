import { OrgTypeEnum } from '@/services/employees'
import type { SpaceUserRights } from '@/services/spaceUsers'

export type AccountType = SpaceUserRights['employeeType']

export const accountTypes: { type: AccountType; title: string }[] = [
  { type: OrgTypeEnum.Merchant, title: '商家账号' },
  { type: OrgTypeEnum.Store, title: '门店账号' },
]

export type ChosenRole = { roleId: string; roleName: string }

/** What a staff member fills in for a new account of the space. */
export type SpaceUserForm = {
  type?: AccountType
  role?: ChosenRole
  /** What a merchant account manages, and where it may edit recipes. */
  scopeKeys: string[]
  recipeEditKeys: string[]
  /** Where a store account belongs. */
  store?: { orgId: string; orgName: string }
  getsReports: boolean
  remarks: string
}

/** The first thing that the form still lacks. */
export function findGap({ type, role, store, scopeKeys }: SpaceUserForm): string | undefined {
  if (!type) return '请先选择账号类型'
  if (!role) return '请选择角色'
  if (type === OrgTypeEnum.Store) return store ? undefined : '请选择账号管理门店'
  return scopeKeys.length ? undefined : '请选择至少一个组织或门店'
}

export function rightsOf({
  type = OrgTypeEnum.Merchant,
  role,
  scopeKeys,
  recipeEditKeys,
  store,
  getsReports,
  remarks,
}: SpaceUserForm): SpaceUserRights {
  const isStore = type === OrgTypeEnum.Store
  const stores = store ? [store.orgId] : []
  return {
    employeeType: type,
    orgIds: isStore ? stores : scopeKeys,
    orgIds4RecipeEdit: isStore ? stores : recipeEditKeys,
    roleId: role?.roleId ?? '',
    remarks: remarks.trim(),
    subDataReport: !isStore && getsReports,
  }
}
