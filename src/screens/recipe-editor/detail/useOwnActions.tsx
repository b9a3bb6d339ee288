/*
 * Works out what the user may do to a recipe and returns it as a menu handler and a bar of
 * buttons. The user's rights decide which entries exist, and the read-only flag removes the bar
 * and turns the menu into a short notice. Deleting leaves the screens of the recipe once the
 * server has agreed, while the other actions are handed to the shared recipe actions or to
 * navigation.
 */
import { StyleSheet, View } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { useRight } from '@/components/hooks/useRight'
import { askToDelete } from '@/components/popups/askUser'
import { Auth } from '@/core/auth'
import { EndedError } from '@/core/Failure'
import { navigate, navigationRef, pop } from '@/core/navigation'
import { actionSheet, tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { askToEdit, createCopy, enableOrDisable } from '@/screens/recipes/shared/recipeActions'
import type { RecipeData } from '@/services/recipes/recipe'
import { isSameId, type ServerId } from '@/services/recipes/ServerId'

import { refuseDuringTest } from '../shared/recipeQueue'

type Options = { isReadOnly: boolean; isIsolated?: boolean; onChanged: () => void }

/** How many screens of a recipe lie on top: its page, and the editor from which that was opened. */
function screensOf(recipeId: ServerId): number {
  // Copied before it is reversed, as reverse works in place and would turn the navigation state
  // itself around.
  const routes = [...(navigationRef.getRootState()?.routes ?? [])].reverse()
  // Counts from the top down to the first screen of something else. With a list, the editor of
  // recipe 7 and the page of recipe 7 on the stack, the reversed search stops at index 2, so two
  // screens are popped.
  const count = routes.findIndex(({ params }) => !isSameId((params as { recipeId?: ServerId } | undefined)?.recipeId, recipeId))
  // The search gives -1 if no other screen is found, and 0 if the top one doesn't match. Either
  // way one screen is popped.
  return Math.max(count, 1)
}

/** What the user may do to one of the merchant's recipes: the menu behind "更多", and the bar of buttons. Either may be absent. */
export function useOwnActions(recipe: RecipeData, { isReadOnly, isIsolated, onChanged }: Options) {
  const { recipeId, recipeStatus, enabled } = recipe
  const row = { recipeId, merchantRecipeId: recipe.merchantRecipeId ?? '', recipeStatus, enabled }
  const maySwitch = useRight(Auth.停用启用菜谱)
  const mayDelete = useRight(Auth.删除菜谱)
  const mayCopy = useRight(Auth.复制菜谱)
  // Needs both the right of the user and a recipe that is marked as editable.
  const mayEdit = useRight(Auth.编辑菜谱) && Boolean(recipe.editable)
  const { run } = useAction()

  // The screens are popped after the wait, so a failed deletion leaves the user on the page. The
  // deletion goes by merchantRecipeId, but the screens are counted by recipeId.
  const onDelete = () =>
    askToDelete(translate('菜谱删除后将无法使用，但可在回收站恢复，是否确定删除该菜谱？'), () =>
      run(async (wait) => {
        await wait(orEnd(dispatch({ type: 'home/deleteRecipe', payload: { recipeId: row.merchantRecipeId } })))
        pop(screensOf(recipeId))
      }),
    )
  const onEdit = () => {
    refuseDuringTest(recipeId)
    // With this status the editor opens at once. Other recipes go through askToEdit, which gets
    // the opening as its callback.
    if (recipeStatus === -1) return navigate('RecipeEdit', { recipeId })
    askToEdit(row, () => navigate('RecipeEdit', { recipeId }))
  }
  const onMorePress = () => {
    if (isReadOnly) return void tip(translate('无可用功能'))
    actionSheet({
      title: translate('选择操作'),
      buttons: [
        ...(maySwitch
          ? [{ title: translate(enabled ? '停用' : '启用'), onPress: () => void run(() => enableOrDisable(row, onChanged)) }]
          : []),
        ...(mayDelete ? [{ title: translate('删除'), destructive: true, onPress: onDelete }] : []),
        { title: translate('取消') },
      ],
    })
  }

  const bar = !isReadOnly && (mayCopy || mayEdit) && (
    <View style={styles.bar}>
      {mayCopy && (
        <Button type="ghost" title={translate('创建副本')} onPress={() => createCopy(row, isIsolated)} wrapperStyle={styles.button} />
      )}
      {mayEdit && <Button type="linearGradient" title={translate('编辑菜谱')} onPress={onEdit} wrapperStyle={styles.button} />}
    </View>
  )
  // Without the right to switch or delete there is no handler at all. A read-only recipe can still
  // have one, which then shows the notice.
  return { onMorePress: maySwitch || mayDelete ? onMorePress : undefined, bar }
}

/** Ends an action whose failure the model has told. */
async function orEnd(change: Promise<boolean>) {
  // Throwing is what keeps the steps after the wait from running, such as leaving the page after a
  // deletion that failed.
  if (!(await change)) throw new EndedError()
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 10 },
  button: { flex: 1, borderRadius: 24 },
})
