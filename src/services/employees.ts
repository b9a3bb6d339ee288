import { askData } from './http/calls'

export const OrgTypeEnum = { Merchant: 10, Store: 11 } as const
export type OrgType = (typeof OrgTypeEnum)[keyof typeof OrgTypeEnum]

/** A role that accounts of merchants or of stores can have. */
export type Role = {
  roleId: string
  roleName: string
  orgType: OrgType
  /** Made by the platform, for all merchants. */
  official?: boolean | null
}

export const listRoles = (params: { merchantId: string; orgType: OrgType }) =>
  askData<Role[] | null>('/catering-auth/role/merchant/app/listAll', { params })

/** An account of the merchant with the organisations that it manages. */
type Employee = {
  userUid: string
  name?: string | null
  username?: string | null
  /** 0 merchant main account, 10 merchant sub-account, 11 store sub-account. */
  employeeType: 0 | OrgType
  orgIds?: string[] | null
  orgIds4RecipeEdit?: string[] | null
}

export const findEmployees = (merchantId: string) =>
  askData<Employee[] | null>('/catering-auth/employee/merchant/app/find', { params: { merchantId } })
