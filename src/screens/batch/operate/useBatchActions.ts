/*
 * Turns a batch type into the buttons of its screen and carries out what they do to the picked
 * recipes. Requests made here go through `change`, which sends the call, tells the recipe list and
 * then, if the screen is still in front, calls `onChanged` and reports the outcome. Deleting and
 * the two recycle bin actions ask the user first and reach `change` from the callback of that
 * question. Choosing organisations is left to `useOrgActions`, copying to another screen and
 * sharing to the caller.
 */
import { useAction } from '@/components/hooks/useAction'
import { useDebounce } from '@/components/hooks/useDebounce'
import { useRight } from '@/components/hooks/useRight'
import { askBefore, askToDelete } from '@/components/popups/askUser'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { tip } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { ApiEnvelope } from '@/services/http/businessRequest'
import { dataOf } from '@/services/http/dataOf'
import {
  type BatchCounts,
  batchDeleteRecipe,
  batchSetDraft,
  deleteRecipeCompletely,
  disableRecipe,
  enableRecipe,
  type RecipeListItem,
  type RefusedRecipe,
  restoreRecipe,
} from '@/services/recipes/library'

import type { BatchTypeEnum } from '../routes'
import { showCounts, showRefused } from '../tasks/results'
import { useOrgActions } from './useOrgActions'

type Act = (picked: RecipeListItem[]) => unknown
type BatchButton = { title: Translated; eventName: string; isOutlined?: true; onPress: Act }

type Batch = {
  /** Each organisation keeps its own recipes; absent while that is unknown. */
  isIsolated?: boolean
  refreshMyRecipeList?: () => void
  /** The picked recipes have changed, and the user stays on the screen. */
  onChanged: () => void
  onShare: Act
}

/**
 * Enabling, disabling, restoring and complete deletion send `recipeId`, while drafting and plain
 * deletion send `merchantRecipeId` through `entriesOf`. A new action has to use the helper that
 * fits its request.
 */
const idsOf = (picked: RecipeListItem[]) => picked.map(({ recipeId }) => recipeId)
const entriesOf = (picked: RecipeListItem[]) => picked.map(({ merchantRecipeId }) => merchantRecipeId)

const tellCounts = (success: string, fail: string, counts: BatchCounts) =>
  showCounts({ title: translate('菜谱数据'), success, fail }, counts)

/** The buttons that act on the picked recipes. */
export function useBatchActions(type: BatchTypeEnum, batch: Batch): BatchButton[] {
  const { refreshMyRecipeList, onChanged, onShare } = batch
  const mayRestore = useRight(Auth.恢复菜谱)
  const mayDestroy = useRight(Auth.彻底删除菜谱)
  const { assign, recall, giveEditRight } = useOrgActions(batch)

  const { run, isInFront } = useAction({ cover: 'page', sends: true })
  // If the call rejects or `dataOf` throws, the later steps are skipped, so no list is told and no
  // success is shown. `tell` gets the unwrapped result, not the envelope.
  const change = <T>(call: () => Promise<ApiEnvelope<T>>, tell: (result: T) => void, fallback?: Translated) =>
    run(
      async () => {
        const result = dataOf(await call())
        // The list is told even if the user has left this screen, as they may be back on it.
        refreshMyRecipeList?.()
        if (!isInFront()) return
        onChanged()
        tell(result)
      },
      { fallback },
    )

  const tellDrafted = (counts: BatchCounts) => tellCounts(translate('设置成功：'), translate('设置失败：'), counts)
  const draft: Act = (picked) => change(() => batchSetDraft(entriesOf(picked)), tellDrafted)

  // Builds the whole button, as the two switches differ just in call and verb. In Chinese, the
  // verb 启用 gives the title 启用, the event name 批量-启用 and the tip 启用成功.
  const switchTo = (call: typeof enableRecipe, verb: Translated) => {
    const tell = () => tip(translate('{{slot0}}成功', { slot0: verb }))
    return button(verb, (picked) => change(() => call(idsOf(picked)), tell))
  }

  // `change` calls this last, so the list and `onChanged` have been told before the debounce
  // begins.
  const tellDeleted = useDebounce((counts: BatchCounts) => tellCounts(translate('删除成功：'), translate('删除失败：'), counts), 300)
  const remove: Act = (picked) =>
    askToDelete(
      translate('是否确认删除{{slot0}}个菜谱', { slot0: picked.length }),
      () => change(() => batchDeleteRecipe(entriesOf(picked)), tellDeleted.call, translate('删除失败')),
      { title: translate('确认删除'), yes: translate('确定') },
    )

  // A refusal arrives as a result, not as an error, so the list is read again in either case.
  // `null` and an empty array both count as full success and show `allDone`; one refused recipe
  // out of ten shows that one and no success tip.
  const takeFromBin = (picked: RecipeListItem[], call: typeof restoreRecipe, allDone: Translated) => {
    const tell = (refused: RefusedRecipe[] | null) => (refused?.length ? showRefused(refused) : tip(allDone))
    return change(() => call(idsOf(picked)), tell)
  }
  const restore: Act = (picked) =>
    askBefore({
      title: translate('恢复菜谱'),
      message: translate('恢复{{amount}}个菜谱文件', { amount: picked.length }),
      yes: { title: translate('确认'), onPress: () => takeFromBin(picked, restoreRecipe, translate('恢复成功')) },
    })
  const destroy: Act = (picked) =>
    askToDelete(
      translate('彻底删除{{amount}}个菜谱文件', { amount: picked.length }),
      () => takeFromBin(picked, deleteRecipeCompletely, translate('删除成功')),
      { title: translate('删除菜谱') },
    )

  // This only opens the next screen, so `change` and `onChanged` play no part. That screen gets
  // the list's refresh as `cb`, to be called when the copies are made.
  const copy: Act = (picked) => navigate('SelectDevicesOfCopy', { popN: 2, getRecipes: () => picked, cb: refreshMyRecipeList })

  // Typed as a `Record`, so a new batch type doesn't compile until it has an entry here. A missing
  // right leaves `false` in `Recycle`, which the filter below drops: with `mayRestore` alone one
  // button remains, with neither right the result is an empty array.
  const buttons: Record<BatchTypeEnum, (BatchButton | false)[]> = {
    Share: [button(translate('分享'), onShare)],
    Draft: [button(translate('设为草稿'), draft)],
    Disable: [switchTo(disableRecipe, translate('停用'))],
    Enable: [switchTo(enableRecipe, translate('启用'))],
    Delete: [button(translate('删除'), remove)],
    Recycle: [
      mayRestore && { title: translate('恢复'), eventName: '批量-回收站-恢复', isOutlined: true, onPress: restore },
      mayDestroy && { title: translate('删除'), eventName: '批量-回收站-删除', onPress: destroy },
    ],
    Assign: [button(translate('下一步'), assign)],
    Remove: [button(translate('下一步'), recall)],
    RecipeAuth: [button(translate('下一步'), giveEditRight)],
    Copy: [button(translate('下一步'), copy)],
  }
  return buttons[type].filter((one) => one !== false)
}

const button = (title: Translated, onPress: Act): BatchButton => ({
  title,
  eventName: translate('批量-{{slot0}}', { slot0: title }),
  onPress,
})
