/*
 * Gives a recipe row its press action and the entries of its menu. A press on a draft and the
 * menu's edit and draft entries first read the recipe's status from the server through
 * `checkStatus`, which answers 'same', 'becameFormal' or 'becameDraft', and the caller chooses the
 * screen or the question from that word. Status -1 stands for a draft throughout. Work that needs
 * to wait goes through `run`, which hands the action a `wait` to wrap its requests. The menu's
 * rights come from the store at render, while `openRecipe` looks them up at the time of the press.
 */
import { useAction, type Wait } from '@/components/hooks/useAction'
import { askToDelete, askUser } from '@/components/popups/askUser'
import { Auth, checkAuthority, type Permission } from '@/core/auth'
import { Failure } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { type MenuButtons, tip, toast } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { refuseDuringTest } from '@/screens/recipe-editor/shared/recipeQueue'
import { dataOf } from '@/services/http/dataOf'
import {
  combinationCodeOf,
  CROSS_DEVICE_CONVERT_COMBINATION_CODE,
  getRecipeStatus,
  type RecipeListItem,
  更新菜谱的修改权,
} from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

import { menuPictures } from '../shared/menuPictures'
import { askToDraft, askToEdit, createCopy, enableOrDisable, makeDraft, menuEntry, submitForTest } from '../shared/recipeActions'

export type RowSettings = {
  /** Each organisation keeps its own recipes; absent while that is unknown. */
  隔离?: boolean
  hasCrossDeviceConvertAuth: boolean
  onShare: (recipeId: ServerId) => void
  onCrossDeviceConvert: (recipe: RecipeListItem) => void
}

/** What a press on a row of the user's recipes does, and what the row's menu offers. */
export function useRowActions({ 隔离, hasCrossDeviceConvertAuth, onShare, onCrossDeviceConvert }: RowSettings) {
  const authList = useStore(({ app }) => app.authList)
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const { run } = useAction()
  const may = (code: Permission) => authList.includes(code)

  const open = (recipe: RecipeListItem) => void run((wait) => openRecipe(recipe, wait))

  const menuOf = (recipe: RecipeListItem): MenuButtons => {
    const { recipeId, recipeStatus, enabled, editable, shareable } = recipe
    const isDraft = recipeStatus === -1
    // For entries that alter the recipe itself: the account's permission is not enough, the row
    // has to be editable too, and a row without `editable` counts as not editable.
    const mayChange = (code: Permission) => Boolean(editable) && may(code)
    // Returns the press handler and does nothing yet; the event is sent at the press, before the
    // action starts, so it counts attempts and not successes.
    const tracked = (eventName: string, action: (wait: Wait) => unknown) => () => {
      track({ eventName })
      void run(action)
    }
    const share = tracked('分享菜谱', () => onShare(recipeId))
    const toggle = () => void run(() => enableOrDisable(recipe))
    const draft = tracked('设置草稿', (wait) => setDraft(recipe, wait))
    const copy = tracked('创建副本', () => createCopy(recipe, 隔离))
    const chooseEditor = () =>
      navigate('SelectRecipeAuth', {
        key: recipe.orgId ?? '',
        popN: 1,
        onChange: ({ key }) => void run(() => giveEditRight(recipeId, key), { cover: 'page', sends: true }),
      })
    const isConvertible = hasCrossDeviceConvertAuth && combinationCodeOf(recipe) === CROSS_DEVICE_CONVERT_COMBINATION_CODE

    // The order here is the order of the menu. An entry that does not apply leaves a falsy value
    // in its place, which `RecipeMenu` allows for: it draws nothing when no entry is truthy.
    return [
      !isOfStore && Boolean(shareable) && menuEntry('share', may, share),
      menuEntry(enabled ? 'disable' : 'enable', mayChange, toggle),
      isDraft && menuEntry('test', mayChange, () => void submitForTest(recipe)),
      mayChange(Auth.编辑菜谱) && { title: translate('编辑'), icon: 'edit', onPress: tracked('编辑', (wait) => edit(recipe, wait)) },
      !isDraft && menuEntry('draft', mayChange, draft),
      menuEntry('copy', may, copy),
      isConvertible &&
        may(Auth.创建菜谱) && {
          title: translate('跨设备转换'),
          customIcon: menuPictures.convert,
          onPress: tracked('跨设备转换', () => onCrossDeviceConvert(recipe)),
        },
      隔离 && may(Auth.编辑菜谱) && { title: translate('设置修改权'), customIcon: menuPictures.editRight, onPress: chooseEditor },
      may(Auth.删除菜谱) && { title: translate('删除'), icon: 'delete', onPress: () => remove(recipe) },
    ]
  }
  return { open, menuOf }
}

/** How the status on the server differs from the row's: another device may have changed it since the list was loaded. */
async function checkStatus({ recipeId, recipeStatus: shown }: RecipeListItem, wait: Wait) {
  refuseDuringTest(recipeId)
  // `toast()` runs as soon as the request is made, and what it returns runs when the request
  // settles, on failure as well.
  const status = await wait(getRecipeStatus({ recipeId }).finally(toast()))
  // Without this, a missing status would differ from -1 and pass for a formal recipe.
  if (status == null) throw new Failure()
  // Only being a draft or not is compared. A row showing 1 while the server says 2 is still
  // 'same'; a row showing -1 while the server says 2 is 'becameFormal'.
  if ((status === -1) === (shown === -1)) return 'same'
  if (status !== -1) return 'becameFormal'
  // Here the server says -1 and the row does not, so the list's entry is told to follow.
  dispatch({ type: 'home/updateRecipeListItemRecipeStatus', payload: { recipeId, recipeStatus: -1 } })
  return 'becameDraft'
}

const openDetail = ({ recipeId }: RecipeListItem) => navigate({ name: 'RecipeDetail', params: { recipeId, from: 'Home' }, merge: true })
const openEditor = ({ recipeId }: RecipeListItem) => navigate({ name: 'RecipeEdit', params: { recipeId }, merge: true })

async function openRecipe(recipe: RecipeListItem, wait: Wait) {
  // A formal row opens without a request. Past this line the row shows a draft, so `checkStatus`
  // can only answer 'same' or 'becameFormal'.
  if (recipe.recipeStatus !== -1) return openDetail(recipe)
  const isFormal = (await checkStatus(recipe, wait)) === 'becameFormal'
  const mayEdit = checkAuthority(Auth.编辑菜谱)
  // A recipe that became formal needs both the permission and an editable row to go further. One
  // that is still a draft is merely shown when a store's account meets a recipe from the merchant.
  const isOnlyShown = isFormal ? !mayEdit || !recipe.editable : getState().user?.门店子账号 && recipe.source === 'merchant'
  if (isOnlyShown) return openDetail(recipe)
  // Reached without the permission only by a recipe that is still a draft, as a formal one has
  // already gone to the detail page.
  if (!mayEdit) throw new Failure(translate('该账号没有编辑菜谱的权限'))
  if (isFormal) {
    // The editor opens only after a yes here and a truthy result of `makeDraft`; otherwise the
    // user stays on the list.
    if (!(await askUser(translate('状态变更'), translate('当前菜谱已设置为正式菜谱，是否要设为草稿')))) return
    if (!(await wait(makeDraft(recipe)))) return
  }
  openEditor(recipe)
}

async function edit(recipe: RecipeListItem, wait: Wait) {
  const change = await checkStatus(recipe, wait)
  // Only a recipe that is a draft on the server opens directly. One that is formal there, whatever
  // the row showed, goes through `askToEdit`, with the editor as its callback.
  if (change === 'becameDraft' || (change === 'same' && recipe.recipeStatus === -1)) return openEditor(recipe)
  askToEdit(recipe, () => openEditor(recipe))
}

async function setDraft(recipe: RecipeListItem, wait: Wait) {
  // The menu offers this for formal rows only, so any answer but 'same' means that the recipe is a
  // draft already and there is nothing left to ask.
  if ((await checkStatus(recipe, wait)) === 'same') askToDraft(() => makeDraft(recipe))
}

async function giveEditRight(recipeId: ServerId, orgId: string) {
  const merchantId = getState().user?.chefInfo.merchantId
  if (!merchantId) throw new Failure()
  dataOf(await 更新菜谱的修改权({ recipeIds: [recipeId], orgIds: [orgId], merchantId }))
  // If the request or `dataOf` throws, neither the message nor the refresh of the list happens.
  tip(translate('修改成功'))
  void dispatch({ type: 'home/recipeList', payload: { type: 'refresh' } })
}

/**
 * The payload's `recipeId` is filled with the row's `merchantRecipeId`, unlike the other actions
 * here, which use `recipeId`.
 */
const remove = ({ merchantRecipeId }: RecipeListItem) =>
  void askToDelete(translate('菜谱删除后将无法使用，但可在回收站恢复，是否确定删除该菜谱？'), () => {
    track({ eventName: '删除' })
    return dispatch({ type: 'home/deleteRecipe', payload: { recipeId: merchantRecipeId } })
  })
