import type { Permission } from '@/core/auth'

import { allPermissions } from '../authorisation/permissions'
import type { World } from '../frame/world'
import type { Account, Membership } from './records'
import { newAccount } from './samples'

export type AccountWishes = Partial<Pick<Membership, 'accountType' | 'roleName' | 'permissions' | 'scope' | 'recipeScope'>> & {
  username?: string
  /** A merchant's id, or "personal" for a space of the account's own. */
  spaceId?: string
  /** Permissions that the account lacks. */
  without?: Permission[]
}

/** Makes an account with one space: unless wished otherwise, a sub-account of the noodle house that may do everything. */
export function addAccount(world: World, { username, spaceId = '1001', without = [], ...wishes }: AccountWishes = {}): Account {
  const number = 1000 + world.accounts.length
  const account = newAccount(world.newId(), username ?? `guest${number}`, `1360000${number}`, `员工${number}`)
  const usual: Membership =
    spaceId === 'personal'
      ? account.memberships[0]!
      : { spaceId, spaceType: 0, accountType: 10, roleName: '员工', permissions: allPermissions }
  if (wishes.accountType === 11) {
    const store = world.merchants.find(({ merchantId }) => merchantId === spaceId)?.orgs.find(({ orgType }) => orgType === 11)
    usual.scope = store && [store.orgId]
  }
  const membership = { ...usual, ...Object.fromEntries(Object.entries(wishes).filter(([, value]) => value !== undefined)) }
  account.memberships = [{ ...membership, permissions: membership.permissions.filter((code) => !without.includes(code)) }]
  world.accounts.push(account)
  return account
}
