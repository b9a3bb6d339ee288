/*
 * Offers a mall recipe for adding, in one of two modes. Opened from a batch selection, the button
 * just reports to that selection and goes back. Otherwise it checks login, asks about the price
 * unless the recipe is free, lets the user choose an organisation where isolation requires it, and
 * then sends the purchase.
 */
import { useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { askUser } from '@/components/popups/askUser'
import { isLogin } from '@/core/auth'
import { delay } from '@/core/delay'
import { goBack, navigate, type ParamsOf } from '@/core/navigation'
import { tip, tipShort } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { surelyIsolated } from '@/screens/recipes/shared/useIsolationMode'
import { dataOf } from '@/services/http/dataOf'
import { buyRecipe, PHONE_NEEDED } from '@/services/recipes/mall'
import type { RecipeData } from '@/services/recipes/recipe'
import { useStore } from '@/store/useStore'

import { FREE, PriceBar } from './PriceBar'

type Props = {
  recipe: RecipeData
  selection: Pick<ParamsOf<'RecipeDetail'>, 'batchPurchase' | 'batchPurchaseSelected' | 'onAddToBatchPurchase'>
  isIsolated?: boolean
}

/** Buys a recipe of the mall; or only puts it into the selection from which it was opened, or takes it out. */
export function PurchaseBar({ recipe: { goodsId, goodsPrice, purchased }, selection, isIsolated }: Props) {
  const { batchPurchase, batchPurchaseSelected, onAddToBatchPurchase } = selection
  const hasStore = useStore(({ user }) => Boolean(user.storeInfo.store_id))
  const firstOrgId = useStore(({ user }) => user.菜谱修改权orgIds[0]) ?? ''
  // Remembers a purchase made here, since the recipe passed in still carries its old `purchased`
  // value.
  const [isBought, setBought] = useState(false)
  const { run, running: buying } = useAction({ cover: 'toast', fallback: translate('添加失败，请稍后再试') })

  const add = (orgId: string) =>
    run(async (wait) => {
      const answer = await buyRecipe(goodsId ?? '', orgId)
      // Handled before the answer reaches dataOf, so that the user is led to binding a phone. The
      // short delay leaves the tip visible before the screen changes; isBought stays false, so the
      // purchase can be tried again.
      if (answer.code === PHONE_NEEDED) {
        tipShort(answer.msg || translate('请先绑定手机号'))
        await wait(delay(300))
        return navigate('PhoneBind')
      }
      dataOf(answer)
      setBought(true)
      tipShort(translate('已添加至我的菜谱'))
      void dispatch({ type: 'home/recipeList', payload: { type: 'refresh' } })
    })
  const onAdd = async () => {
    // Without isolation the purchase goes out at once with an empty organisation id. With it,
    // nothing is bought until the selection screen calls back with a key.
    if (!(await surelyIsolated(isIsolated))) return add('')
    navigate('SelectRecipeAuth', { key: firstOrgId, popN: 1, onChange: ({ key }) => void add(key) })
  }

  const onAddBtnPress = async () => {
    // Comes before the login check, so selecting needs no login here. A falsy answer from the
    // callback keeps the page open.
    if (batchPurchase && onAddToBatchPurchase) return onAddToBatchPurchase() && goBack()
    if (!isLogin()) return navigate('Login')
    if (goodsPrice === FREE) return onAdd()
    const question = translate('您将要花费￥{{price}}购买该菜谱 是否确认购买？', { price: goodsPrice ?? '' })
    // The store is checked only after the user has agreed, and only for recipes with a price.
    // Declining ends the press without a message.
    if (await askUser(translate('购买确认'), question)) return hasStore ? onAdd() : tip(translate('账号未绑定店铺信息'))
  }

  if (batchPurchase && batchPurchaseSelected) return <PriceBar price={goodsPrice} title={translate('取消添加')} onPress={onAddBtnPress} />
  const isOwned = isBought || Boolean(purchased)
  // Also disabled while a purchase is running, so a second press can't send another.
  return <PriceBar price={goodsPrice} title={translate(isOwned ? '已添加' : '添加')} disabled={isOwned || buying} onPress={onAddBtnPress} />
}
