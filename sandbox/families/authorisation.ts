import type { Call, Family } from '../answers'
import type { Org } from '../world'

const merchantOf = ({ world, membership }: Call) => world.merchants.find(({ merchantId }) => merchantId === membership.spaceId)

/** Whether an organisation lies in the caller's scope: under one of the organisations that it names. */
function isInScope({ membership: { scope } }: Call, orgs: Org[], org: Org): boolean {
  if (!scope) return true
  for (let node: Org | undefined = org; node; node = orgs.find(({ orgId }) => orgId === node?.parentOrgId)) {
    if (scope.includes(node.orgId)) return true
  }
  return false
}

/** The organisations in scope and all above them, which carry no authority. */
function scopedTree(call: Call) {
  const orgs = merchantOf(call)?.orgs ?? []
  const inScope = new Set(orgs.filter((org) => isInScope(call, orgs, org)).map(({ orgId }) => orgId))
  const shown = new Set(inScope)
  for (const id of inScope) {
    for (let node = orgs.find(({ orgId }) => orgId === id); node; node = orgs.find(({ orgId }) => orgId === node?.parentOrgId)) {
      shown.add(node.orgId)
    }
  }
  return orgs.filter(({ orgId }) => shown.has(orgId)).map((org) => ({ ...org, dataAuth: inScope.has(org.orgId) }))
}

export const authorisation: Family = {
  'POST /catering-auth/auth/getCurUserResPermission': ({ membership }) => ({
    accountType: membership?.accountType ?? 0,
    func: membership?.permissions ?? [],
    data: { recipe: { part: [], orgIds: membership?.scope ?? [] } },
  }),
  'POST /catering-auth/employee/merchant/app/listStoreOrgUnderAuthScope': (call) =>
    scopedTree(call)
      .filter(({ orgType, dataAuth }) => orgType === 11 && dataAuth)
      .map(({ orgId, orgName }) => ({ storeId: orgId, storeName: orgName })),
  'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope': scopedTree,
  'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeEdit': scopedTree,
}
