/*
 * Offers the three manual actions on a device's store recipes: taking back, updating and
 * assigning. Updating sends its request from here, while the other two open screens of their own
 * and give them the means to refresh the lists behind them. Each button is shown by its own right,
 * but `isLocked` disables them all at once.
 */
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import type { Permission } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { pushRecipe } from '@/services/deviceRecipes'
import { useStore } from '@/store/useStore'

export type RecipeRights = { remove: Permission; update: Permission; assign: Permission }

/**
 * True as soon as one of the rights is in the user's list; a list that isn't there yet counts as
 * no rights.
 */
export const useAnyRight = (rights: RecipeRights) =>
  useStore(({ app }) => Object.values(rights).some((code) => app.authList?.includes(code)))

type Props = {
  cgid: string
  rights: RecipeRights
  /** The device follows its store, or nobody knows yet. */
  isLocked: boolean
  /**
   * Handed to the opened screens as a navigation parameter; `update` doesn't call it.
   */
  refreshRecipeList: () => void
}

/** What is done by hand with a device's store recipes, as long as it doesn't follow its store. */
export function RecipeButtons({ cgid, rights, isLocked, refreshRecipeList }: Props) {
  const { run } = useAction({ cover: 'toast', title: translate('更新中...') })
  const update = () =>
    run(async (wait) => {
      await wait(pushRecipe({ cgid }))
      tip(translate('操作成功'))
    })
  // Returns the press handler instead of navigating at once, so it can be called while the buttons
  // are being built.
  const opener = (name: 'RemoveRecipe' | 'DistriRecipe') => () => navigate({ name, params: { refreshRecipeList }, merge: true })
  const buttons = [
    { title: '回收', event: '移除设备菜谱', type: 'ghost', auth: rights.remove, onPress: opener('RemoveRecipe') },
    { title: '更新', event: '更新设备菜谱', type: 'ghost', auth: rights.update, onPress: update },
    { title: '分配', event: '分配设备菜谱', type: 'primary', auth: rights.assign, onPress: opener('DistriRecipe') },
  ] as const

  return (
    <View style={styles.row}>
      {buttons.map(({ title, event, auth, ...button }) => (
        <Authorization key={title} auth={auth}>
          <Button
            {...button}
            title={translate(title)}
            track={{ eventName: translate(event) }}
            disabled={isLocked}
            hitSlop={4}
            wrapperStyle={styles.button}
            style={styles.box}
            textStyle={styles.title}
          />
        </Authorization>
      ))}
    </View>
  )
}

/**
 * The basis of 215 makes the row wrap below the sync label when the footer is too narrow for both;
 * on its own line it grows to the full width, shared equally by the buttons.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 1, flexBasis: 215, flexDirection: 'row', gap: 8 },
  button: { flex: 1, height: 44 },
  box: { paddingHorizontal: 4 },
  title: { fontSize: 15 },
})
