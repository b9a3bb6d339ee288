import { vsRequest } from './businessRequest'

/** A role that accounts of merchants (10) or of stores (11) can have. */
export type Role = {
  roleId: string
  roleName: string
  orgType: 10 | 11
  /** Made by the platform, for all merchants. */
  official: boolean
}

export const listRoles = (params: { merchantId: string; orgType: 10 | 11 }) =>
  vsRequest<Role[] | null>('/catering-auth/role/merchant/app/listAll', { params })

/** An account of the merchant with the organisations that it manages. */
export type Employee = {
  userUid: string
  name: string
  username: string
  /** 0 merchant main account, 10 merchant sub-account, 11 store sub-account. */
  employeeType: 0 | 10 | 11
  orgIds: string[]
  orgIds4RecipeEdit: string[]
}

export const findEmployees = (merchantId: string) =>
  vsRequest<Employee[] | null>('/catering-auth/employee/merchant/app/find', { params: { merchantId } })
