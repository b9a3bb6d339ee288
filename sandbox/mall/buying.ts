/*
 * Sells official recipes and shows their details. A purchase checks everything first, then copies
 * the recipe into the buyer's kitchen, records the space as a buyer and books the price. The
 * detail view reads that same list of buyers to tell whether the caller's space has the recipe.
 */
import type { buyRecipe, getStoreRecipeDetail } from '@/services/recipes/mall'
import type { ServerId } from '@/services/recipes/ServerId'

import { needs } from '../authorisation/permissions'
import { markFeeding } from '../editing/steps'
import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import { kitchenOf, madeBy } from '../recipes/kitchens'
import { addCopy } from '../recipes/records'
import { detailOf } from '../recipes/views'
import { balanceOf } from '../users/balance'

/** Pays from the balance of the caller's space and gives it a copy of the recipe. */
export function buy(caller: Caller, goodsId: ServerId, orgId?: string) {
  // The refusals all come before the first change, so a refused purchase leaves no trace.
  const { world, account } = caller
  const goods = world.mall.goods.find((one) => one.goodsId === Number(goodsId))
  const kitchen = kitchenOf(caller)
  if (!account.mobile) throw new Refusal(40401, '请先绑定手机号')
  if (!goods?.isOnShelf) throw new Refusal(4040, '菜谱已下架')
  if (goods.buyers.includes(kitchen.spaceId)) throw new Refusal(4002, '已购买该菜谱')
  // A balance equal to the price is enough: 12.5 buys a recipe for 12.5.
  if (goods.price > balanceOf(caller)) throw new Refusal(4009, '余额不足')

  // The buyer gets a copy of their own, which can't be shared on; the mall's recipe stays with the
  // mall.
  markFeeding(kitchen, addCopy(kitchen, goods.recipe, { ...madeBy(caller, orgId), shareable: false }))
  goods.buyers.push(kitchen.spaceId)
  // Free recipes end here, without a booking of zero.
  if (!goods.price) return
  const items = [{ name: goods.recipe.recipeName, amount: -goods.price }]
  // Put at the front, so the newest booking comes first; the amount is negative because money
  // leaves the balance.
  world.balanceBookings.unshift({
    recordId: world.newId(),
    merchantId: kitchen.spaceId,
    createTime: world.now(),
    remark: '购买菜谱',
    items,
  })
}

const detail = answers<typeof getStoreRecipeDetail>((call) => {
  const { kitchen, goods: all } = call.world.mall
  const goods = all.find(({ recipe }) => recipe.recipeId === Number(call.query.recipeId))
  if (!goods) throw new Refusal(4040, '菜谱不存在')
  // The fields after the spread override what detailOf says, so a mall recipe is not editable here
  // whoever asks.
  return {
    ...detailOf(call, goods.recipe, kitchen),
    merchantRecipeId: null,
    editable: false,
    upShelf: goods.isOnShelf,
    goodsId: goods.goodsId,
    goodsPrice: goods.price.toFixed(2),
    purchased: goods.buyers.includes(call.membership?.spaceId ?? ''),
  }
})

export const buyingHandlers: Handlers = {
  'GET /recipe/v2_2/merchant/mall/recipe/getDetail': detail,
  'GET /recipe/public/v2_2/merchant/mall/recipe/getDetail': detail,
  'POST /recipe/merchant/recipe/goods/order/buy': answers<typeof buyRecipe, { goodsId: ServerId; orgId?: string }>((call) => {
    // Checked here and not in buy, so other callers of buy must see to the permission themselves.
    needs(call, 'rapp_official_recipe_buy')
    buy(call, call.body.goodsId, call.body.orgId)
  }),
}
