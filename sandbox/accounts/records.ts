import type { Permission } from '@/core/auth'

/** A person who can sign in. */
export type Account = {
  userUid: string
  username: string
  password: string
  /** Empty while no phone is bound. */
  mobile: string
  name: string
  nickname: string | null
  logo: string
  userKey: string
  memberships: Membership[]
  /** The merchant space that the user starts with. */
  defaultSpaceId?: string
  /** Until then the platform sets up the account. */
  readyAt?: number
}

/** What a person is in one space. */
export type Membership = {
  spaceId: string
  /** 0 a merchant's space, 1 the person's own. */
  spaceType: 0 | 1
  /** 0 merchant main account, 10 merchant sub-account, 11 store sub-account. */
  accountType: 0 | 10 | 11
  roleName: string
  permissions: Permission[]
  /** The organisations whose subtree the account may see and change; all when absent. */
  scope?: string[]
  /** The organisations whose recipes the account may edit; those of its scope when absent. */
  recipeScope?: string[]
  /** The server leaves out what stands above the account's scope. */
  seesNothingAbove?: boolean
}

export const isIn = ({ memberships }: Account, id: string) => memberships.some(({ spaceId }) => spaceId === id)
