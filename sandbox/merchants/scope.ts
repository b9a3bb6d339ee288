import type { Membership } from '../accounts/records'
import { type Caller, Refusal } from '../frame/answers'
import { shiftsOf } from '../history/shifts'
import type { Merchant, Org } from './records'

/** What the caller is in the space of the token, be it a merchant's or a personal one. */
export function membershipOf({ membership }: Caller): Membership {
  if (!membership) throw new Refusal(4004, '您不在该空间中')
  return membership
}

/** The merchant of the caller's space; nothing in a personal space. */
export const findMerchant = ({ world, membership }: Caller) => world.merchants.find(({ merchantId }) => merchantId === membership?.spaceId)

/** The merchant of the caller's space; a call from a personal space is refused. */
export function merchantOf(caller: Caller): Merchant {
  const merchant = findMerchant(caller)
  if (!merchant) throw new Refusal(403, '无权访问该商家')
  return merchant
}

/** An organisation with all that stand above it, the root last. */
export function wayUpFrom(orgs: Org[]): (org: Org | undefined) => Org[] {
  const byId = new Map(orgs.map((org) => [org.orgId, org]))
  const wayUp = (org: Org | undefined): Org[] => (org ? [org, ...wayUp(byId.get(org.parentOrgId ?? ''))] : [])
  return wayUp
}

/** The given organisations and all below them, by default those that the caller manages. A personal space has none. */
export function orgsInScope(caller: Caller, scope = caller.membership?.scope): Org[] {
  const orgs = findMerchant(caller)?.orgs ?? []
  if (!scope) return [...orgs]
  const [wayUp, tops] = [wayUpFrom(orgs), new Set(scope)]
  return orgs.filter((org) => wayUp(org).some(({ orgId }) => tops.has(orgId)))
}

export const storesInScope = (caller: Caller, scope?: string[]) => orgsInScope(caller, scope).filter(({ orgType }) => orgType === 11)

export const storeIdsInScope = (caller: Caller, scope?: string[]) => new Set(storesInScope(caller, scope).map(({ orgId }) => orgId))

/** The organisations and stores whose recipes the caller may edit. */
export const orgsInRecipeScope = (caller: Caller) => orgsInScope(caller, caller.membership?.recipeScope)

/** An organisation or store that the caller may change: what was cooked there until now stays. */
export function ownOrg(caller: Caller, orgId: string | null | undefined): Org {
  const org = orgsInScope(caller).find((candidate) => candidate.orgId === orgId)
  if (!org) throw new Refusal(403, '没有该组织的权限')
  shiftsOf(caller.world, membershipOf(caller).spaceId)
  return org
}
