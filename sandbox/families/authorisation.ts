/*
 * Answers what the caller may see and do, from the membership of the current space and the
 * organisation tree cut to a scope. The scope for editing recipes is separate and falls back to
 * the general one where it is not set.
 */
import type { Family } from '../answers'
import { merchantOf, ownOrg, scopedTree } from '../orgTree'

/**
 * A caller without a membership still gets a full answer, with account type 0 and empty lists.
 */
export const authorisation: Family = {
  'POST /catering-auth/auth/getCurUserResPermission': ({ membership }) => ({
    accountType: membership?.accountType ?? 0,
    func: membership?.permissions ?? [],
    data: { recipe: { part: [], orgIds: membership?.recipeScope ?? membership?.scope ?? [] } },
  }),
  'POST /catering-auth/employee/merchant/app/listStoreOrgUnderAuthScope': (call) =>
    scopedTree(call)
      .filter(({ orgType, dataAuth }) => orgType === 11 && dataAuth)
      .map(({ orgId, orgName }) => ({ storeId: orgId, storeName: orgName })),
  'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope': (call) => scopedTree(call),
  'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeUse': (call) => scopedTree(call),
  'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeEdit': (call) =>
    scopedTree(call, call.membership?.recipeScope ?? call.membership?.scope),
  'POST /catering-auth/employee/merchant/app/check4DeleteOrg': (call) => {
    const { orgId } = ownOrg(call, call.body.orgId)
    const { merchantId } = merchantOf(call)
    // Lists the users whose scope names this very organisation. A membership without a scope does
    // not count, nor does one that names only an organisation above it.
    return call.world.accounts
      .filter(({ memberships }) => memberships.some(({ spaceId, scope }) => spaceId === merchantId && scope?.includes(orgId)))
      .map(({ userUid, username }) => ({ userUid, username }))
  },
}
