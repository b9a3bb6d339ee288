/*
 * Keeps a merchant's tree of organisations and stores, which share one list and differ by orgType:
 * 10 is an organisation, 11 a store. Names and parents pass through two checking helpers before
 * anything is written, so a refused call leaves the tree as it was. Stores go out as flat records
 * built from the tree entry and its stored facts, and the two list calls share one search over the
 * caller's scope.
 */
import type { MerchantStore } from '@/services/merchants'

import { type Call, type Family, pageOf, Refusal } from '../answers'
import { merchantOf, ownOrg, scopedTree, wayUpFrom } from '../orgTree'
import type { Merchant, Org, StoreFacts } from '../world'

/**
 * Returns the name if it may be used. It must be unique only among entries of the same type, so a
 * store and an organisation can share one. An entry being edited is passed as self and does not
 * clash with its own name.
 */
const nameOf = ({ orgs }: Merchant, name: unknown, orgType: Org['orgType'], self?: Org): string => {
  const what = orgType === 11 ? '门店' : '组织'
  if (typeof name !== 'string' || !name) throw new Refusal(1001, `${what}名称不能为空`)
  if (name.length > 20) throw new Refusal(1002, `${what}名称最多20字`)
  if (orgs.some((org) => org !== self && org.orgType === orgType && org.orgName === name)) throw new Refusal(1003, `${what}名称已存在`)
  return name
}

/** The place that an organisation or store may take in the tree. */
function parentFor(call: Call, parentOrgId: string, self?: Org): string {
  const parent = ownOrg(call, parentOrgId)
  if (parent.orgType === 11) throw new Refusal(1004, '门店下不能添加组织或门店')
  // Without this check an organisation could end up below itself, and the way up from it would
  // never reach the top.
  if (self && wayUpFrom(merchantOf(call).orgs)(parent).includes(self)) throw new Refusal(1005, '不能移动到自己的下级组织')
  return parentOrgId
}

/**
 * An organisation has no store facts; spreading undefined then adds nothing.
 */
const recordOf = ({ merchantId }: Merchant, { orgId, orgName, parentOrgId, store }: Org): MerchantStore => ({
  storeId: orgId,
  merchantId,
  parentOrgId,
  storeName: orgName,
  ...store,
})

/**
 * The fields copied from a request into a store. The satisfies clause makes a misspelt name a type
 * error, and a field not listed here is not kept.
 */
const facts = [
  'storeLogo',
  'storeCode',
  'contactsName',
  'contactsPhone',
  'regionType',
  'provinceId',
  'cityId',
  'storeAddress',
  'storeMainBusiness',
] as const satisfies (keyof StoreFacts)[]
const factsOf = (record: MerchantStore): StoreFacts => Object.fromEntries(facts.map((field) => [field, record[field]]))

/** Takes an organisation or store out of the tree; what hangs below it moves up. */
function remove(call: Call, orgId: string) {
  const merchant = merchantOf(call)
  const { parentOrgId } = ownOrg(call, orgId)
  // The top organisation is the one without a parent; there would be nowhere to move its children.
  if (!parentOrgId) throw new Refusal(1006, '不能删除顶级组织')
  // With B below A and C below B, removing B leaves C below A. The list is replaced and the moved
  // children are copies, so references taken earlier show the old state.
  merchant.orgs = merchant.orgs
    .filter((org) => org.orgId !== orgId)
    .map((org) => (org.parentOrgId === orgId ? { ...org, parentOrgId } : org))
}

/**
 * Sorts Chinese names by the rules of the locale and digits by value, so 店2 comes before 店10.
 */
const byInitial = new Intl.Collator('zh-CN', { numeric: true })

export const merchants: Family = {
  'GET /merchant/policy/merchant/getRecipeIsoMode': (call) => ({ recipeIsoMode: merchantOf(call).recipeIsoMode }),

  'POST /merchant/merchantOrg/createHierarchy': (call) => {
    const { name, parentOrgId, syncParentRecipe } = call.body
    const merchant = merchantOf(call)
    // The name and parent are checked while the object is being built, thus before push runs.
    merchant.orgs.push({
      orgId: call.world.newId(),
      orgName: nameOf(merchant, name, 10),
      parentOrgId: parentFor(call, parentOrgId),
      orgType: 10,
      syncParentRecipe,
    })
  },
  'POST /merchant/merchantOrg/updateHierarchy': (call) => {
    const { orgId, name, parentOrgId } = call.body
    const org = ownOrg(call, orgId)
    // Checked here but written only after the parent has been checked too, so a refused move does
    // not leave a new name behind.
    const orgName = nameOf(merchantOf(call), name, 10, org)
    // The parent is checked only when it changes, which lets the top organisation be renamed
    // although it has no parent to look up.
    if (parentOrgId !== org.parentOrgId) Object.assign(org, { parentOrgId: parentFor(call, parentOrgId, org) })
    Object.assign(org, { orgName })
  },
  'POST /merchant/merchantOrg/delete': (call) => remove(call, call.body.orgId),

  'POST /merchant/merchantStore/getMap': (call) => {
    const merchant = merchantOf(call)
    return Object.fromEntries(merchant.orgs.filter(({ orgType }) => orgType === 11).map((org) => [org.orgId, recordOf(merchant, org)]))
  },
  'POST /merchant/merchantStore/create': (call) => {
    const merchant = merchantOf(call)
    const { storeName, parentOrgId, syncParentRecipe } = call.body
    merchant.orgs.push({
      orgId: call.world.newId(),
      orgName: nameOf(merchant, storeName, 11),
      parentOrgId: parentFor(call, parentOrgId),
      orgType: 11,
      syncParentRecipe,
      store: factsOf(call.body),
    })
  },
  'POST /merchant/merchantStore/edit': (call) => {
    const { id, storeName, parentOrgId } = call.body
    const org = ownOrg(call, id)
    const orgName = nameOf(merchantOf(call), storeName, 11, org)
    if (parentOrgId !== org.parentOrgId) Object.assign(org, { parentOrgId: parentFor(call, parentOrgId, org) })
    // The facts are replaced as a whole: a field left out of the request loses its old value.
    Object.assign(org, { orgName, store: factsOf(call.body) })
  },
  'POST /merchant/merchantStore/delete': (call) => remove(call, call.body.storeId),
  'GET /merchant/merchantStore/get': (call) => recordOf(merchantOf(call), ownOrg(call, call.query.storeId!)),
  'POST /merchant/merchantStore/query': (call) => {
    const { page, size, storeIds, nameLike = '' } = call.body
    // Pages in this request count from 0 and pageOf is given one more: page 0 becomes 1. The GET
    // query below passes its page number on unchanged.
    return pageOf(storesInScope(call, nameLike, storeIds), { page: page + 1, size })
  },
  'GET /catering/store/merchant/query': (call) =>
    pageOf(storesInScope(call), { page: Number(call.query.pageno), size: Number(call.query.pagesize) }),
}

function storesInScope(call: Call, nameLike = '', storeIds?: string[]): MerchantStore[] {
  const merchant = merchantOf(call)
  // The tree can contain places the caller has no rights to; only those with dataAuth count as
  // own.
  const own = new Set(scopedTree(call).flatMap(({ orgId, dataAuth }) => (dataAuth ? [orgId] : [])))
  // Without storeIds the second filter lets everything pass, whereas an empty list lets nothing
  // pass.
  return merchant.orgs
    .filter(({ orgId, orgType, orgName }) => orgType === 11 && own.has(orgId) && orgName.includes(nameLike))
    .filter(({ orgId }) => !storeIds || storeIds.includes(orgId))
    .map((org) => recordOf(merchant, org))
    .sort((one, other) => byInitial.compare(one.storeName, other.storeName))
}
