import { allPermissions } from './permissions'

/** What only accounts of the merchant may do, not those of a store. */
const merchantOnly = /^rapp_(org|store|sub_account|role_auth|my_space)/

const role = (roleId: string, roleName: string, orgType: 10 | 11, official = false) => ({
  roleId,
  roleName,
  orgType,
  official,
  permissions: allPermissions.filter((code) => orgType === 10 || !merchantOnly.test(code)),
})

/** The roles that every merchant can give. */
export const roles = [
  role('r1', '区域经理', 10, true),
  role('r2', '菜谱研发', 10, true),
  role('r3', '财务', 10),
  role('r4', '店长', 11, true),
  role('r5', '厨师', 11, true),
  role('r6', '夜班厨师', 11),
]
