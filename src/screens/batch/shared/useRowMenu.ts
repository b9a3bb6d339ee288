/*
 * Builds the menu of a recipe row from the user's permissions, the kind of account and the
 * recipe's flags. Those flags, loaded with the list, decide which entries appear; editing and
 * drafting then ask for the current status before they act. The hooks run once for the list, and
 * the returned function runs per row, so it must not call hooks itself.
 */
import { useAction, type Wait } from '@/components/hooks/useAction'
import { Auth, type Permission } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { type MenuButtons, tip, toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { refuseDuringTest } from '@/screens/recipe-editor/shared/recipeQueue'
import { askToDraft, createCopy, enableOrDisable, makeDraft, menuEntry, submitForTest } from '@/screens/recipes/shared/recipeActions'
import { getRecipeStatus, type RecipeListItem } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'
import { useStore } from '@/store/useStore'

export type MenuSettings = {
  /** Each organisation keeps its own recipes; absent while that is unknown. */
  隔离?: boolean
  /** The list starts anew after a copy. */
  操作后刷新?: boolean
  onShare?: (recipeId: ServerId) => void
}

/** Another device may have changed the status since the list was loaded. A refusal is told, and leaves it unknown. */
async function statusNow({ recipeId }: RecipeListItem, wait: Wait) {
  refuseDuringTest(recipeId)
  // `toast()` is called at once, and the function it returns runs when the request settles,
  // whether it succeeded or failed.
  const asked = getRecipeStatus({ recipeId }).finally(toast())
  const { code, msg } = await asked
  if (code === 0) return wait(asked)
  tip(msg || translate('请求失败'))
}

/** What the menu of a row offers; `reload` follows each change. */
export function useRowMenu({ 隔离, 操作后刷新, onShare }: MenuSettings, reload: () => void) {
  const authList = useStore(({ app }) => app.authList)
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const { run } = useAction()

  return (recipe: RecipeListItem): MenuButtons => {
    const { recipeId, recipeStatus, enabled, editable, shareable } = recipe
    const isDraft = recipeStatus === -1
    const may = (code: Permission) => authList.includes(code)
    // Changing needs an `editable` recipe as well as the permission. Copying is checked with `may`
    // alone, so it can be offered for a recipe that the user can't edit.
    const mayChange = (code: Permission) => Boolean(editable) && may(code)
    const act = (action: (wait: Wait) => unknown) => () => void run(action)

    const edit = act(async (wait) => {
      // Status -1 opens the editor and another status shows the tip. `undefined` does neither, as
      // `statusNow` has already told the user why.
      const status = await statusNow(recipe, wait)
      if (status === -1) navigate({ name: 'RecipeEdit', params: { recipeId }, merge: true })
      else if (status !== undefined) tip(translate('当前菜谱不是草稿'))
    })
    const setDraft = act(async (wait) => {
      const isDraftAlready = (await statusNow(recipe, wait)) === -1
      askToDraft(async () => {
        // A recipe that is already a draft skips the request but counts as done, so the stale row
        // is still reloaded.
        const isDone = isDraftAlready || (await makeDraft(recipe))
        if (isDone) reload()
        return isDone
      })
    })
    const copy = act(() => createCopy(recipe, 隔离, 操作后刷新 ? reload : undefined))
    const toggle = act(() => enableOrDisable(recipe, reload))
    const test = () => void submitForTest(recipe, reload)

    // Entries that don't apply stay in the array as `false`. A draft can offer editing and testing
    // but not drafting; with another status it is the reverse.
    return [
      isDraft && mayChange(Auth.编辑菜谱) && { title: translate('编辑'), icon: 'edit', onPress: edit },
      menuEntry('copy', may, copy),
      Boolean(shareable) && !isOfStore && menuEntry('share', may, () => onShare?.(recipeId)),
      menuEntry(enabled ? 'disable' : 'enable', mayChange, toggle),
      !isDraft && menuEntry('draft', mayChange, setDraft),
      isDraft && menuEntry('test', mayChange, test),
    ]
  }
}
