import { useDeferredValue, useState } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { useNews } from '@/components/hooks/useNews'
import { coverLongWork } from '@/components/popups/coverLongWork'
import { EVENT_BACK_ONLINE, EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE } from '@/core/eventBus'
import { navigate, replace } from '@/core/navigation'
import { tip } from '@/core/popup'
import { getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { type RecipeListItem, 检查K5R28转换权限 } from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'

import { surelyIsolated } from '../shared/useIsolationMode'
import { useRecipeConvertTask } from '../shared/useRecipeConvertTask'

/** A refusal is a no; only a request that fails leaves the last answer in place. */
const mayConvert = (merchantId: string) => 检查K5R28转换权限(merchantId).then(({ code, data }) => code === 0 && Boolean(data?.hasAuth))

/** The ways from the user's recipes into a conversion for another model line, and the notice of one that runs unseen. */
export function useConversion(isVisible: boolean, isIsolated?: boolean) {
  const merchantId = useMerchantId()
  const choosesOrg = async () => !getState().user?.门店子账号 && surelyIsolated(isIsolated)
  // The permission is asked for only after the rows of the list.
  const isUsable = useDeferredValue(isVisible, false) && merchantId !== ''
  const { data: isAllowed = false, reload } = useLoad(mayConvert, merchantId, { ready: isUsable, tell: 'quiet' })
  useNews(EVENT_BACK_ONLINE, () => void (isUsable && reload()))

  const task = useRecipeConvertTask()
  const { startConvert } = task
  const [hasNotice, setNotice] = useState(false)
  if (hasNotice && task.sheet.task) setNotice(false)
  useNews(EVENT_RECIPE_CONVERT_COLLAPSED_NOTICE, () => setNotice(true))

  const { run } = useAction()
  const handleCrossDeviceConvert = () =>
    run(async () => {
      if (!(await choosesOrg())) return navigate('SelectRecipeConvert')
      navigate('SelectRecipeAuth', {
        key: getState().user?.菜谱修改权orgIds[0],
        popN: 0,
        onChange: (selectedAuthOrg) => replace('SelectRecipeConvert', { selectedAuthOrg }),
      })
    })

  const onCrossDeviceConvert = async (recipe: RecipeListItem) => {
    // Another conversion is still on its way to the server.
    if (task.submitting) return tip(translate('正在处理'))
    const { 门店子账号, storeId, 菜谱修改权orgIds } = getState().user!
    const start = (chosen?: string) => {
      setNotice(false)
      const orgId = (门店子账号 && storeId) || chosen || recipe.orgId || merchantId
      // The cover comes first, so that a question to the user lies over it.
      const uncover = coverLongWork(translate('正在处理'))
      void startConvert({ merchantId, orgId, recipes: [recipe] }).finally(uncover)
    }
    if (!(await choosesOrg())) return start()
    navigate('SelectRecipeAuth', { key: recipe.orgId || 菜谱修改权orgIds[0] || '', popN: 1, onChange: ({ key }) => start(key) })
  }

  return { isAllowed, task, hasNotice, setNotice, handleCrossDeviceConvert, onCrossDeviceConvert }
}
