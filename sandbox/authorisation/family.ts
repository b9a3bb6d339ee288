/*
 * Answers what the caller may do and which organisations they may see, use or edit. The trees come
 * from scopedTree, which takes the merchant's organisations, keeps those in the caller's scope and
 * marks them apart from the ones shown only as the way up. A personal space has no merchant, so
 * for recipe use it gets a single root of its own, while the other trees come out empty.
 */
import type {
  check4DeleteOrg,
  getLimitedStoreNoAddress,
  queryAuthList,
  ScopedOrgRow,
  获取修改权组织树,
  获取菜谱使用组织树,
  获取门店组织树,
} from '@/services/authorisation'

import { answers, type Caller } from '../frame/answers'
import type { Family } from '../frame/family'
import { findMerchant, membershipOf, merchantOf, orgsInScope, ownOrg, storesInScope, wayUpFrom } from '../merchants/scope'

/** What lies under the given organisations, with all above it, which carries no authority. */
function scopedTree(caller: Caller, scope?: string[]): ScopedOrgRow[] {
  const orgs = findMerchant(caller)?.orgs ?? []
  // Sets of the organisation objects themselves: membership is by identity, so the scope helpers
  // have to return the merchant's own objects and no copies.
  const own = new Set(orgsInScope(caller, scope))
  const shown = caller.membership?.seesNothingAbove ? own : new Set([...own].flatMap(wayUpFrom(orgs)))
  // Filtering the merchant's list keeps its order, and an organisation reached from several
  // children appears once.
  return orgs
    .filter((org) => shown.has(org))
    .map((org) => {
      // The parent id is passed on even if the parent is left out, so a row may name one that
      // isn't in the answer.
      const { orgId, orgName, parentOrgId = null, orgType, syncParentRecipe } = org
      return { orgId, orgName: orgName || null, parentOrgId, orgType, syncParentRecipe, dataAuth: own.has(org) }
    })
}

/** Whose recipes a personal space uses: its own. */
function personalRoot(caller: Caller): ScopedOrgRow {
  const orgId = membershipOf(caller).spaceId
  return { orgId, orgName: caller.account.name, parentOrgId: null, orgType: 10, syncParentRecipe: false, dataAuth: true }
}

/**
 * The recipe scope falls back to the general scope and then to an empty list, which is also what
 * an unrestricted account gets.
 */
export const authorisation: Family = {
  business: {
    'POST /catering-auth/auth/getCurUserResPermission': answers<typeof queryAuthList>(({ membership }) => ({
      accountType: membership?.accountType ?? 0,
      func: membership?.permissions ?? [],
      data: { recipe: { part: null, orgIds: membership?.recipeScope ?? membership?.scope ?? [] } },
    })),
    'POST /catering-auth/employee/merchant/app/listStoreOrgUnderAuthScope': answers<typeof getLimitedStoreNoAddress>((call) =>
      storesInScope(call).map(({ orgId, orgName }) => ({ storeId: orgId, storeName: orgName })),
    ),
    'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope': answers<typeof 获取门店组织树, unknown, ScopedOrgRow[]>((call) =>
      scopedTree(call),
    ),
    'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeUse': answers<
      typeof 获取菜谱使用组织树,
      unknown,
      ScopedOrgRow[]
    >((call) => (findMerchant(call) ? scopedTree(call) : [personalRoot(call)])),
    'POST /catering-auth/employee/merchant/app/listOrgUnderAuthScope4RecipeEdit': answers<typeof 获取修改权组织树, unknown, ScopedOrgRow[]>(
      (call) => scopedTree(call, call.membership?.recipeScope),
    ),
    'POST /catering-auth/employee/merchant/app/check4DeleteOrg': answers<typeof check4DeleteOrg>((call) => {
      const { orgId } = ownOrg(call, call.body.orgId)
      const { merchantId } = merchantOf(call)
      // Finds accounts whose scope in this very merchant names the organisation itself; those
      // scoped to one above it, or without a scope, aren't listed. With the sample accounts,
      // 1001-S gives u41, u42 and u43.
      return call.world.accounts
        .filter(({ memberships }) => memberships.some(({ spaceId, scope }) => spaceId === merchantId && scope?.includes(orgId)))
        .map(({ userUid, username }) => ({ userUid, username }))
    }),
  },
  english: {
    没有操作权限: 'You have no permission to do this',
  },
}
