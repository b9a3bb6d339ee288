/*
 * Carries out what a user can do to a recipe from a list, and makes the menu entries for it. The
 * functions first check or ask where that is needed, then dispatch to the store or call a service,
 * and finally run the caller's callback. Work that takes time is covered by a toast or a cover,
 * which is lifted in a `finally` so that it can't outlast a failure.
 */
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { askBefore } from '@/components/popups/askUser'
import { coverLongWork } from '@/components/popups/coverLongWork'
import { failureText, showFailure } from '@/components/popups/showFailure'
import { Auth, type Permission } from '@/core/auth'
import { EndedError } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { confirm, type MenuButtons, tip, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { consistentConfirm } from '@/screens/recipe-editor/shared/consistentConfirm'
import { payOwedWeights } from '@/screens/recipe-editor/shared/owedWeights'
import { dataOf } from '@/services/http/dataOf'
import type { RecipeListItem } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import { shareRecipe } from '@/services/recipes/sharing'
import { renewStoreInfo } from '@/store/user'

import { menuPictures } from './menuPictures'
import { surelyIsolated } from './useIsolationMode'

// What every list does to one of its recipes. The user's own list follows by itself; others are told through `onDone`.

const entries = {
  copy: { right: Auth.复制菜谱, title: '创建副本', icon: 'copy' },
  share: { right: Auth.分享菜谱, title: '分享菜谱', icon: 'share' },
  enable: { right: Auth.停用启用菜谱, title: '启用', icon: 'start' },
  disable: { right: Auth.停用启用菜谱, title: '停用', icon: 'stop' },
  draft: { right: Auth.设置草稿, title: '设置草稿', customIcon: menuPictures.draft },
  test: { right: Auth.提交测试, title: '提交测试', icon: 'test' },
} as const

/** An action in a menu, for one recipe or for many; none without the right to it. */
export function menuEntry(action: keyof typeof entries, may: (right: Permission) => boolean, onPress: () => void): MenuButtons[number] {
  // `picture` is what remains of the entry: either `icon` or `customIcon`, whichever it has.
  const { right, title, ...picture } = entries[action]
  return may(right) && { title: translate(title), ...picture, onPress }
}

const NAME_LIMIT = 32

export async function enableOrDisable({ recipeId, enabled, recipeStatus }: RecipeListItem, onDone?: () => void) {
  const enable = !enabled
  track({ eventName: enable ? '启用' : '停用' })
  // The store info is renewed before the state is read below, so the check doesn't use the old
  // values. If `renewStoreInfo` returns nothing, the toast isn't even opened; otherwise `finally`
  // closes it, also when the renewal fails, and that failure then ends the function.
  await renewStoreInfo()?.finally(toast())
  const { storeInfo, 门店子账号, storeId } = getState().user!
  // Without `store_id` only enabling gets through, and only for an account with `门店子账号` and a
  // `storeId`.
  if (!storeInfo.store_id && !(enable && 门店子账号 && storeId)) {
    confirm({ title: translate('提示'), message: translate('本账号暂未绑定店铺,无法启用'), buttons: [{ title: translate('确认') }] })
    return
  }
  // The result is returned as well as used, so that the dialog's `onPress` receives it. `onDone`
  // runs only after a change that succeeded.
  const change = async () => {
    const isDone = await dispatch({ type: 'home/enabledDisableRecipe', payload: { recipeId, enable } })
    if (isDone) onDone?.()
    return isDone
  }
  // A draft, state -1, is changed without a question; the other states ask first.
  if (recipeStatus === -1) return void (await change())
  const [title, message] = enable
    ? ['启用确认', '启用后中控屏幕设备上将会展示出该菜谱，是否确认启用该菜谱？']
    : ['停用确认', '停用后中控屏幕设备上将不再展示出该菜谱，是否确认停用该菜谱？']
  askBefore({ title: translate(title), message: translate(message), yes: { title: translate('确认'), onPress: change } })
}

/** Goes on to its end, which is told, wherever the user is by then. */
export async function submitForTest(recipe: RecipeListItem, onDone?: () => void) {
  track({ eventName: '提交测试' })
  // A name of 32 UTF-16 units passes and one of 33 stops here, before the cover is shown and the
  // server is asked. A missing name counts as empty.
  if ((recipe.recipeName ?? '').length > NAME_LIMIT) return tip(translate('菜谱名称超出32个字,请修改后再提交测试'))
  const test = async (isCovered = false) => {
    if (await dispatch({ type: 'recipe/testRecipe', payload: { data: { ...recipe }, type: 'normal', isCovered } })) onDone?.()
  }
  const uncover = coverLongWork(translate('测试提交中...'))
  try {
    const mismatches = dataOf(await dispatch({ type: 'recipe/preTest', payload: { recipeId: recipe.recipeId } }))
    // Without mismatches the test is submitted at once with `isCovered` true. Otherwise
    // `consistentConfirm` is handed `test`, which sends false unless it is called with true.
    // Awaiting either one inside the `try` lets its failure be shown and keeps the cover up until
    // it has ended.
    await (mismatches?.length ? consistentConfirm(mismatches, test, undefined, recipe.recipeName) : test(true))
  } catch (failure) {
    showFailure(failure)
  } finally {
    uncover()
  }
}

/** Where organisations keep their own recipes, the user first chooses the one that is to edit the copy. */
export async function createCopy({ recipeId }: RecipeListItem, isIsolated: boolean | undefined, onEnd?: () => void) {
  // `onEnd` runs whatever the dispatch answers, but not if it throws.
  const copy = async (orgId: string) => {
    await dispatch({ type: 'home/copyRecipe', payload: { recipeId, orgId } })
    onEnd?.()
  }
  // Without isolation the copy is made at once, with an empty `orgId`. With it nothing is copied
  // until the selection screen calls `onChange`; the first of the user's organisations, if there
  // is one, is passed as the starting key.
  if (!(await surelyIsolated(isIsolated))) return copy('')
  navigate('SelectRecipeAuth', { key: getState().user!.菜谱修改权orgIds[0] ?? '', popN: 1, onChange: ({ key }) => void copy(key) })
}

/** A formal recipe becomes a draft before `open` shows its editor. Who has cancelled by then stays. */
export function askToEdit(recipe: RecipeListItem, open: () => void) {
  let isOpen = true
  askBefore({
    title: translate('编辑提示'),
    message: translate('菜谱编辑需要重新提交测试，是否确定继续编辑？'),
    yes: { title: translate('确认'), onPress: async () => (await makeDraft(recipe)) && isOpen && open() },
    // The flag is read only after `makeDraft` has answered. A dialog that goes away in between
    // therefore leaves the recipe a draft, but no editor opens.
    onGone: () => (isOpen = false),
  })
}

export const askToDraft = (onYes: () => Promise<boolean>) =>
  askBefore({
    title: translate('草稿提示'),
    message: translate('设置草稿需要重新提交测试，是否确定继续？'),
    yes: { title: translate('确认'), onPress: onYes },
  })

/**
 * Its answer decides in `askToEdit` whether the editor opens, so it must be returned and not just
 * awaited.
 */
export const makeDraft = ({ recipeId, merchantRecipeId }: RecipeListItem) =>
  dispatch({ type: 'home/changeRecipeStateDraft', payload: { recipeId, merchantRecipeId } })

/** Gives a copy of a recipe to the space that `ShareTo` has named. */
export async function shareWith(spaceId: string, recipeId: ServerId) {
  const uncover = toast({ title: translate('正在分享') })
  try {
    // This has to succeed before the share: if it throws, `shareRecipe` is never reached and the
    // failure is shown below.
    await payOwedWeights(recipeId)
    // The key joins recipe and space, so sharing the same recipe with another space doesn't count
    // as a repeat.
    await askBeforeRepeat(`share ${recipeId} ${spaceId}`, () => shareRecipe({ merchantId: spaceId, recipeId }))
    tip(translate('分享成功'))
  } catch (failure) {
    // An `EndedError` ends the work without a message; the `finally` still takes the toast away.
    if (failure instanceof EndedError) return
    confirm({ title: translate('提示'), message: failureText(failure), buttons: [{ title: translate('确定') }], waits: true })
  } finally {
    uncover()
  }
}
