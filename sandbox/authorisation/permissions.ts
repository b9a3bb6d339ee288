import { Auth, type Permission } from '@/core/auth'

import { type Caller, Refusal } from '../frame/answers'

/** Every permission that the servers know. */
export const allPermissions = [...new Set(Object.values(Auth))]

/** What needs a merchant: its organisations and stores, their recipes and figures, its accounts and roles. */
const needsMerchant = /^rapp_(org|store|sub_account|role_auth|my_space|my_recipe_(assign|remove)$|recipe_shop|data_center_stats_store)/

/** What a person may do in a space of their own. */
export const personalPermissions = allPermissions.filter((code) => !needsMerchant.test(code))

export const may = ({ membership }: Caller, permission: Permission) => membership?.permissions.includes(permission) ?? false

/** Refuses a caller who has none of these permissions. */
export function needs(caller: Caller, ...permissions: [Permission, ...Permission[]]) {
  if (!permissions.some((permission) => may(caller, permission))) throw new Refusal(403, '没有操作权限')
}
