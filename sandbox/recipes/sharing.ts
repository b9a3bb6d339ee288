/*
 * Finds the spaces that a recipe can be given to, and gives it to them. The four queries and the
 * sharing itself draw on the same list of other spaces, so the caller's own space is neither
 * offered nor accepted. The queries narrow that list by kind and keyword and differ in the field
 * names and paging that their callers expect. Sharing writes into the target's kitchen, first the
 * ingredients and then the recipe, and leaves the source as it was.
 */
import type {
  getShareMerchantList,
  getShareMerchantSpaceListInPersonalSpace,
  getSharePersonalSpaceListInMerchantSpace,
  getSharePersonalSpaceListInPersonalSpace,
  shareRecipe,
} from '@/services/recipes/sharing'

import type { Account } from '../accounts/records'
import { needs } from '../authorisation/permissions'
import { markFeeding } from '../editing/steps'
import { answers, type Caller, type Handlers, Refusal, toOtherSpace } from '../frame/answers'
import { pageFrom0, pageFrom1 } from '../frame/paging'
import { membershipOf } from '../merchants/scope'
import { kitchenOf, kitchenToChange, recipeOf } from './kitchens'
import { addCopy, type Recipe } from './records'

type Space = { spaceId: string; isPersonal: boolean; name: string; owner: Account; rootId: string }

/** Every space but the caller's, with its main account. */
const otherSpaces = (caller: Caller): Space[] =>
  caller.world.accounts.flatMap((owner) =>
    owner.memberships
      .filter(({ spaceId, accountType }) => accountType === 0 && spaceId !== membershipOf(caller).spaceId)
      .map(({ spaceId, spaceType }) => {
        // A space without a merchant record has no organisations to look in, so its own id serves
        // as the root.
        const merchant = caller.world.merchants.find(({ merchantId }) => merchantId === spaceId)
        return { spaceId, owner, isPersonal: spaceType === 1, name: merchant?.name ?? '', rootId: merchant?.orgs[0]?.orgId ?? spaceId }
      }),
  )

/**
 * The keyword may stand anywhere in the name of the space or in the owner's name, username or
 * mobile number. Upper and lower case count as different.
 */
const found = (caller: Caller, kind: 'merchant' | 'personal', keyword = '') =>
  otherSpaces(caller).filter(
    ({ isPersonal, name, owner }) =>
      isPersonal === (kind === 'personal') && [name, owner.name, owner.username, owner.mobile].some((text) => text.includes(keyword)),
  )

/** Gives another space a whole copy, and with it a reference to each ingredient of this space's own that it uses. */
export function shareTo(caller: Caller, recipe: Recipe, spaceId: string) {
  // Both refusals come before the target's kitchen is opened for change, so a refused share leaves
  // nothing behind. The caller's own space is not in the list and is refused as not found.
  const target = otherSpaces(caller).find((space) => space.spaceId === spaceId)
  if (!target) throw new Refusal(4040, '分享对象不存在')
  if (!recipe.shareable) throw new Refusal(4005, '该菜谱不可分享')

  const kitchen = kitchenToChange(caller.world, spaceId)
  // Specs of different sizes repeat the same codes, and the set keeps each once.
  const used = new Set(recipe.specs.flatMap(({ lines }) => lines.map(({ ingredientCode }) => ingredientCode)))
  for (const item of kitchenOf(caller).library.filter(({ ingredientCode, customized }) => customized !== 0 && used.has(ingredientCode))) {
    // A code that the target already has is left alone, so sharing a second recipe with the same
    // sauce adds no duplicate and doesn't change how the existing item is marked. The item is
    // copied by the spread, so the mark 3 doesn't reach the source's library.
    if (!kitchen.library.some(({ ingredientCode }) => ingredientCode === item.ingredientCode))
      kitchen.library.unshift({ ...item, customized: 3 })
  }
  // The copy belongs to the target's root organisation but names the sharer as its creator. Fields
  // that addCopy doesn't carry over, such as enabled and usableBy, start from the defaults of a
  // new recipe.
  const copy = addCopy(kitchen, recipe, { orgId: target.rootId, creatorUid: caller.account.userUid, createdAt: caller.world.now() })
  markFeeding(kitchen, copy)
}

export const sharingHandlers: Handlers = {
  'POST /recipe/merchant/recipe/share': toOtherSpace(
    answers<typeof shareRecipe>((call) => {
      // The permission is checked before the recipe is looked up, so a caller without it learns
      // nothing about whether the recipe exists.
      needs(call, 'rapp_my_recipe_share')
      shareTo(call, recipeOf(call, call.body.recipeId), call.body.merchantId)
    }),
  ),

  'GET /catering/merchant/share/query': answers<typeof getShareMerchantList>((call) => {
    const rows = found(call, 'merchant', call.query.shareUsername).map(({ spaceId, name, owner }) => ({
      shareMerchantId: spaceId,
      shareMerchantName: name,
      shareUsername: owner.username,
    }))
    // The two queries under /catering name their paging fields pageno and pagesize, which are
    // renamed here; the other two hand over their query whole.
    return pageFrom1(rows, { page: call.query.pageno, size: call.query.pagesize })
  }),
  // A merchant shares with the personal spaces of its own people.
  'GET /catering/merchant/share/queryPersonalSpace': answers<typeof getSharePersonalSpaceListInMerchantSpace>((call) => {
    // An owner qualifies by having any membership in the caller's space, whatever the account
    // type. The query made from a personal space has no such condition.
    const rows = found(call, 'personal', call.query.shareUsername)
      .filter(({ owner }) => owner.memberships.some(({ spaceId }) => spaceId === membershipOf(call).spaceId))
      .map(({ spaceId, owner }) => ({
        shareMerchantId: spaceId,
        shareUsername: owner.username,
        shareNickname: owner.nickname,
        pic: owner.logo || null,
      }))
    return pageFrom1(rows, { page: call.query.pageno, size: call.query.pagesize })
  }),
  'GET /catering-auth/space/merchant/share/list': answers<typeof getShareMerchantSpaceListInPersonalSpace>((call) => {
    const rows = found(call, 'merchant', call.query.keyword).map(({ spaceId, name, owner }) => ({
      spaceId,
      merchantName: name,
      mainUserName: owner.username,
      logo: null,
    }))
    return pageFrom0(rows, call.query)
  }),
  'GET /catering-auth/space/personal/share/list': answers<typeof getSharePersonalSpaceListInPersonalSpace>((call) => {
    const rows = found(call, 'personal', call.query.keyword).map(({ spaceId, owner }) => ({
      spaceId,
      userName: owner.username,
      nickName: owner.nickname,
      pic: owner.logo || null,
    }))
    return pageFrom0(rows, call.query)
  }),
}
