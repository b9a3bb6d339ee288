import { type Call, Refusal } from './answers'
import type { Merchant, Org } from './world'

/** The merchant of the caller's space; a call for another one is refused. */
export function merchantOf({ world, membership, body, query }: Call): Merchant {
  const asked = body?.merchantId || query.merchantId || membership?.spaceId
  const merchant = world.merchants.find(({ merchantId }) => merchantId === membership?.spaceId)
  if (!merchant || asked !== merchant.merchantId) throw new Refusal(403, '无权访问该商家')
  return merchant
}

/** An organisation with all that stand above it, the root last. */
export function wayUpFrom(orgs: Org[]): (org: Org | undefined) => Org[] {
  const byId = new Map(orgs.map((org) => [org.orgId, org]))
  const wayUp = (org: Org | undefined): Org[] => (org ? [org, ...wayUp(byId.get(org.parentOrgId ?? ''))] : [])
  return wayUp
}

/** What lies under the given organisations, with all above it, which carries no authority. */
export function scopedTree(call: Call, scope = call.membership?.scope) {
  if (call.membership?.spaceType !== 0) return []
  const { orgs } = merchantOf(call)
  const wayUp = wayUpFrom(orgs)
  const own = new Set(orgs.filter((org) => !scope || wayUp(org).some(({ orgId }) => scope.includes(orgId))))
  const shown = call.membership.seesNothingAbove ? own : new Set([...own].flatMap(wayUp))
  return orgs.filter((org) => shown.has(org)).map((org) => ({ ...org, store: undefined, dataAuth: own.has(org) }))
}

/** An organisation or store that the caller may change. */
export function ownOrg(call: Call, orgId: string): Org {
  const isOwn = scopedTree(call).some((org) => org.orgId === orgId && org.dataAuth)
  const org = merchantOf(call).orgs.find((candidate) => candidate.orgId === orgId)
  if (!org || !isOwn) throw new Refusal(403, '没有该组织的权限')
  return org
}
