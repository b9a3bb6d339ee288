/*
 * Keeps the merchant's tree of organisations and stores and answers the requests that read or
 * change it. Both kinds live in one list, told apart by orgType, 10 for an organisation and 11 for
 * a store, and linked by parentOrgId. Changes pass through shared checks on name and place before
 * anything is written. Removing or moving an organisation also touches the recipes in the kitchen
 * that refer to it.
 */
import type {
  ChangedOrg,
  createStore,
  deleteStore,
  EditedStore,
  editStore,
  getRecipeIsoMode,
  getStoreDetail,
  MerchantStore,
  NewOrg,
  queryStoreList,
  修改节点,
  删除组织,
  新增节点,
  获取门店信息表,
} from '@/services/merchants'

import { answers, type Call, type Handlers, Refusal, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { pageFrom0, pageFrom1 } from '../frame/paging'
import { kitchenOf } from '../recipes/kitchens'
import type { Merchant, Org, StoreFacts } from './records'
import { sampleMerchants } from './samples'
import { merchantOf, orgsInScope, ownOrg, storesInScope, wayUpFrom } from './scope'

declare module '../frame/world' {
  interface Records {
    merchants: Merchant[]
  }
}

/**
 * Names are unique within one kind, so a store may be called the same as an organisation. When
 * editing, self is left out of the comparison, or saving an unchanged name would be refused.
 * Twenty characters pass, 21 don't.
 */
const nameOf = ({ orgs }: Merchant, name: unknown, orgType: Org['orgType'], self?: Org): string => {
  const what = orgType === 11 ? '门店' : '组织'
  if (typeof name !== 'string' || !name) throw new Refusal(1001, `${what}名称不能为空`)
  if (name.length > 20) throw new Refusal(1002, `${what}名称最多20字`)
  if (orgs.some((org) => org !== self && org.orgType === orgType && org.orgName === name)) throw new Refusal(1003, `${what}名称已存在`)
  return name
}

/** The place that an organisation or store may take in the tree. */
function parentFor(call: Call, parentOrgId: string | null | undefined, self?: Org): string {
  // Stores are the leaves of the tree, so they can't be a parent.
  const parent = ownOrg(call, parentOrgId)
  if (parent.orgType === 11) throw new Refusal(1004, '门店下不能添加组织或门店')
  // If the moved organisation is on the way up from its new parent, the move would close a loop
  // and cut that branch off from the top.
  if (self && wayUpFrom(merchantOf(call).orgs)(parent).includes(self)) throw new Refusal(1005, '不能移动到自己的下级组织')
  return parent.orgId
}

/**
 * Lays the store's facts flat beside the ids. An organisation without store facts simply adds
 * none.
 */
const recordOf = ({ merchantId }: Merchant, { orgId, orgName, parentOrgId, store }: Org): MerchantStore => ({
  storeId: orgId,
  merchantId,
  parentOrgId,
  storeName: orgName,
  ...store,
})

/**
 * A Record over the keys of StoreFacts makes the compiler insist on each field, so a fact added to
 * the type can't be forgotten in factsOf.
 */
const facts: Record<keyof StoreFacts, true> = {
  storeLogo: true,
  storeCode: true,
  contactsName: true,
  contactsPhone: true,
  regionType: true,
  provinceId: true,
  cityId: true,
  storeAddress: true,
  storeMainBusiness: true,
}
/**
 * Takes just the known facts out of a larger request body; an empty text or a missing field
 * becomes null.
 */
const factsOf = (record: StoreFacts): StoreFacts =>
  Object.fromEntries(
    (Object.keys(facts) as (keyof StoreFacts)[]).map((field) => [field, record[field] === '' ? null : (record[field] ?? null)]),
  )

/** Takes an organisation or store out of the tree; what hangs below it moves up. */
function remove(call: Call, orgId: string) {
  const merchant = merchantOf(call)
  const { orgName, parentOrgId } = ownOrg(call, orgId)
  // The top has no parent to which its children could move up.
  if (!parentOrgId) throw new Refusal(1006, '不能删除顶级组织')
  if (call.world.devices.some(({ storeId }) => storeId === orgId)) throw new Refusal(1007, '门店下还有设备，不能删除')
  // With A above B above C, removing B leaves C below A. The list is replaced and the children
  // that move are new objects, so an Org fetched earlier may no longer be the one in the tree.
  merchant.orgs = merchant.orgs
    .filter((org) => org.orgId !== orgId)
    .map((org) => (org.parentOrgId === orgId ? { ...org, parentOrgId } : org))
  // Recipes of the removed organisation keep its id, which no longer leads to a name, so the name
  // is written down on them.
  for (const recipe of kitchenOf(call).recipes) if (recipe.orgId === orgId) recipe.formerOrgName = orgName
}

/** An organisation that moves loses the recipes that it and those below it were given. */
function takeBackAll(call: Call, moved: Org) {
  // Collects the moved organisation and what is below it; recipes stay usable by the others in
  // their lists.
  const ids = orgsInScope(call, [moved.orgId]).map(({ orgId }) => orgId)
  for (const recipe of kitchenOf(call).recipes) recipe.usableBy = recipe.usableBy.filter((id) => !ids.includes(id))
}

/**
 * With numeric, digits are compared as numbers, so a name ending in 2 comes before the same name
 * ending in 10.
 */
const byInitial = new Intl.Collator('zh-CN', { numeric: true })

/**
 * Covers the stores in the caller's scope that meet both filters. An empty nameLike matches each
 * name; leaving out storeIds means no limit, while an empty list matches nothing.
 */
function storeRecords(call: Call, nameLike = '', storeIds?: string[]): MerchantStore[] {
  const merchant = merchantOf(call)
  return storesInScope(call)
    .filter(({ orgId, orgName }) => orgName.includes(nameLike) && (!storeIds || storeIds.includes(orgId)))
    .map((org) => recordOf(merchant, org))
    .sort((one, other) => byInitial.compare(one.storeName, other.storeName))
}

const orgs: Handlers = {
  'GET /merchant/policy/merchant/getRecipeIsoMode': answers<typeof getRecipeIsoMode>((call) => ({
    recipeIsoMode: merchantOf(call).recipeIsoMode,
  })),

  'POST /merchant/merchantOrg/createHierarchy': answers<typeof 新增节点, NewOrg>((call) => {
    const { name, parentOrgId, syncParentRecipe } = call.body
    const merchant = merchantOf(call)
    // The new entry is built before push runs, so a refusal from nameOf or parentFor leaves the
    // tree as it was.
    merchant.orgs.push({
      orgId: call.world.newId(),
      orgName: nameOf(merchant, name, 10),
      parentOrgId: parentFor(call, parentOrgId),
      orgType: 10,
      syncParentRecipe,
    })
  }),
  'POST /merchant/merchantOrg/updateHierarchy': answers<typeof 修改节点, ChangedOrg>((call) => {
    const { orgId, name, parentOrgId } = call.body
    const org = ownOrg(call, orgId)
    // The name is checked before the move, so that a bad name can't leave the organisation moved
    // but not renamed.
    const orgName = nameOf(merchantOf(call), name, 10, org)
    // Recipes are taken back only on a real move; a plain rename leaves them alone.
    if (parentOrgId !== org.parentOrgId) {
      Object.assign(org, { parentOrgId: parentFor(call, parentOrgId, org) })
      takeBackAll(call, org)
    }
    Object.assign(org, { orgName })
  }),
  'POST /merchant/merchantOrg/delete': answers<typeof 删除组织>((call) => remove(call, call.body.orgId)),
}

const stores: Handlers = {
  'POST /merchant/merchantStore/getMap': answers<typeof 获取门店信息表>((call) => {
    const merchant = merchantOf(call)
    // Takes in each store of the merchant, not only those in the caller's scope as the lists below
    // do.
    return Object.fromEntries(merchant.orgs.filter(({ orgType }) => orgType === 11).map((org) => [org.orgId, recordOf(merchant, org)]))
  }),
  'POST /merchant/merchantStore/create': answers<typeof createStore>((call) => {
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
  }),
  'POST /merchant/merchantStore/edit': answers<typeof editStore, EditedStore>((call) => {
    const { id, storeName, parentOrgId } = call.body
    const org = ownOrg(call, id)
    const orgName = nameOf(merchantOf(call), storeName, 11, org)
    if (parentOrgId !== org.parentOrgId) Object.assign(org, { parentOrgId: parentFor(call, parentOrgId, org) })
    // The facts are replaced as a whole: one that the body leaves out becomes null and doesn't
    // keep its old value.
    Object.assign(org, { orgName, store: factsOf(call.body) })
  }),
  'POST /merchant/merchantStore/delete': answers<typeof deleteStore>((call) => remove(call, call.body.storeId)),
  'GET /merchant/merchantStore/get': answers<typeof getStoreDetail>((call) => recordOf(merchantOf(call), ownOrg(call, call.query.storeId))),
  'POST /merchant/merchantStore/query': answers<typeof queryStoreList>((call) => {
    const { page, size, storeIds, nameLike = '' } = call.body
    // Filtered and sorted in full before the page is cut, so the pages follow on from one another.
    return pageFrom0(storeRecords(call, nameLike, storeIds), { page, size })
  }),
  'GET /catering/store/merchant/query': serves<{ pageno: number; pagesize: number }>((call) =>
    pageFrom1(storeRecords(call), { page: call.query.pageno, size: call.query.pagesize }),
  ),
}

/**
 * The samples are cloned for each new set of records, since handlers change organisations in place
 * and would otherwise alter the samples themselves. In the English texts {} takes the place of the
 * number, as in the limit of 20 characters.
 */
export const merchants: Family = {
  records: { merchants: () => structuredClone(sampleMerchants) },
  business: [orgs, stores],
  english: {
    无权访问该商家: 'You have no access to this merchant',
    没有该组织的权限: 'You have no permission for this organization',
    组织名称不能为空: 'Please enter a name for the organization',
    门店名称不能为空: 'Please enter a name for the store',
    '组织名称最多{}字': 'The name of an organization has at most {} characters',
    '门店名称最多{}字': 'The name of a store has at most {} characters',
    组织名称已存在: 'An organization with this name already exists',
    门店名称已存在: 'A store with this name already exists',
    门店下不能添加组织或门店: 'Nothing can be added below a store',
    不能移动到自己的下级组织: 'An organization cannot move below itself',
    不能删除顶级组织: 'The top organization cannot be deleted',
    '门店下还有设备，不能删除': 'A store that has devices cannot be deleted',
  },
}
