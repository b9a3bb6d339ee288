/*
 * Builds the popover menu beside the search bar from the account's permissions, the kind of
 * account and the isolation mode. Each entry is either a button or a falsy value, and most of them
 * open the `BatchOperation` screen with the type of work to do. When no entry is left, the whole
 * button disappears.
 */
import { StyleSheet } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { Auth, type Permission } from '@/core/auth'
import { navigate } from '@/core/navigation'
import type { MenuButtons } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { menuPictures } from '../shared/menuPictures'
import { menuEntry } from '../shared/recipeActions'

/** The way to the groups, the recycle bin and what is done to many recipes at once. */
export function HeaderMenu({ isIsolated, refreshMyRecipeList }: { isIsolated?: boolean; refreshMyRecipeList: () => void }) {
  const authList = useStore(({ app }) => app.authList)
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const isPersonal = useIsPersonalSpace()
  // Checks one code against the list from the store. It is also handed to `menuEntry`, so those
  // entries are judged by the same list.
  const may = (code: Permission) => authList.includes(code)
  // Returns a handler and does not navigate itself, so `batch('Copy')` can be given directly as a
  // press handler. The refresh function travels along as a parameter; the share entry navigates on
  // its own and passes none.
  const batch = (type: 'Recycle' | 'Copy' | 'Draft' | 'Disable' | 'Enable' | 'RecipeAuth' | 'Delete') => () =>
    navigate('BatchOperation', { type, refreshMyRecipeList })

  // The order here is the order of the entries. The recycle bin needs just one of its two rights,
  // while the entry for edit rights needs both `isIsolated` and the permission, so it stays hidden
  // while `isIsolated` is still undefined.
  const buttons: MenuButtons = [
    may(Auth.商家菜谱分组) && {
      title: translate(isPersonal ? '菜谱分组管理' : '商家分组管理'),
      icon: 'list',
      onPress: () => navigate('MerchantGroupManage', { canSelect: false }),
    },
    may(Auth.门店菜谱分组) && {
      title: translate('门店分组管理'),
      customIcon: menuPictures.storeGroups,
      onPress: () => navigate('StoreGroupManageV2', { canSelect: false }),
    },
    (may(Auth.恢复菜谱) || may(Auth.彻底删除菜谱)) && {
      title: translate('菜谱回收站'),
      customIcon: menuPictures.recycleBin,
      onPress: batch('Recycle'),
    },
    menuEntry('copy', may, batch('Copy')),
    !isOfStore && menuEntry('share', may, () => navigate('BatchOperation', { type: 'Share' })),
    menuEntry('draft', may, batch('Draft')),
    menuEntry('disable', may, batch('Disable')),
    menuEntry('enable', may, batch('Enable')),
    isIsolated &&
      may(Auth.编辑菜谱) && { title: translate('设置修改权'), customIcon: menuPictures.editRight, onPress: batch('RecipeAuth') },
    may(Auth.删除菜谱) && { title: translate('删除'), icon: 'delete', onPress: batch('Delete') },
  ]
  // The array keeps its length even when each entry is falsy, so testing `buttons.length` would
  // leave a button with an empty menu.
  if (!buttons.some(Boolean)) return null
  return (
    <PopoverProvider accessibilityLabel={translate('菜谱管理')} buttons={buttons} autoLimit hitSlop={8} style={styles.button}>
      <IconFont name="more1" size={24} />
    </PopoverProvider>
  )
}

const styles = StyleSheet.create({
  button: { width: 32, height: 40, alignItems: 'center', justifyContent: 'center' },
})
