/*
 * Builds a bar of up to three controls for one organisation: add an organisation, add a store, and
 * a menu to edit or delete. Authority over the node decides whether there is a bar at all, then
 * the account's permissions decide on each control. Adding and editing open other screens with the
 * node's key, while deletion is passed to the owner through onDelete.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { Auth, type Permission } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import type { TreeHandler } from '@/store/TreeHandler'
import { useStore } from '@/store/useStore'

type Props = { tree: TreeHandler; level: string; onDelete: () => void }

/** What the user may do to the organisation whose children are listed; nothing shows when that is nothing. */
export function OrgActionBar({ tree, level, onDelete }: Props) {
  // A missing list counts as no permissions, so the controls stay hidden until it is there.
  const permissions = useStore(({ app }) => app.authList) ?? []
  const node = tree.关系数据map[level]
  // Also covers a level with no node of its own, such as the one above several top organisations.
  if (!node?.orgAuth) return null

  const { key: id, parent } = node
  const may = (code: Permission) => permissions.includes(code)
  // Editing needs a parent, so a top organisation has no such entry. Deleting needs authority over
  // the parent as well, since that is where the children go. Entries whose conditions fail become
  // falsy values and are filtered out.
  const menu = [
    parent &&
      may(Auth.组织管理编辑组织) && {
        title: translate('编辑组织'),
        icon: 'edit' as const,
        onPress: () => navigate('EditOrg', { id }),
      },
    tree.上级(id)?.orgAuth &&
      may(Auth.组织管理删除组织) && {
        title: translate('删除组织'),
        titleStyle: { color: RED_COLOR },
        icon: 'delete' as const,
        iconColor: RED_COLOR,
        onPress: onDelete,
      },
  ].filter((entry) => !!entry)

  // The menu is left out when it has no entries, so it can't open empty.
  const controls = [
    may(Auth.组织管理添加组织) && (
      <TrackedTouchable key="organisation" onPress={() => navigate('EditOrg', { parent: id })} style={styles.control}>
        <Face icon={<Icon name="organisation" size={20} color={ACCENT_COLOR} />} title={translate('添加子组织')} />
      </TrackedTouchable>
    ),
    may(Auth.组织管理添加门店) && (
      <TrackedTouchable key="store" onPress={() => navigate('StoreEdit', { parentOrgId: id })} style={styles.control}>
        <Face icon={<Icon name="store" size={20} color={ACCENT_COLOR} />} title={translate('添加门店')} />
      </TrackedTouchable>
    ),
    menu.length > 0 && (
      <PopoverProvider key="menu" buttons={menu} forceUp style={styles.control}>
        <Face icon={<IconFont name="edit" size={20} color={ACCENT_COLOR} />} title={translate('管理组织')} />
      </PopoverProvider>
    ),
  ].filter(Boolean)
  if (!controls.length) return null
  // A divider goes before each control but the first, so three controls give five elements.
  // Dividers have numbers as keys and controls have words, so the keys don't clash.
  return (
    <View style={styles.bar}>
      {controls.flatMap((control, index) => (index ? [<View key={index} style={styles.divider} />, control] : [control]))}
    </View>
  )
}

/**
 * The shared look of the controls; it returns a fragment, so the centring and gap come from the
 * control around it.
 */
const Face = ({ icon, title }: { icon: ReactNode; title: string }) => (
  <>
    {icon}
    <Text numberOfLines={2} style={styles.title}>
      {title}
    </Text>
  </>
)

/**
 * Controls share the width equally, whether one, two or three are shown.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR, backgroundColor: '#fff' },
  control: { flex: 1, alignItems: 'center', gap: 4, paddingVertical: 10, paddingHorizontal: 6 },
  divider: { width: ONE_PIXEL, height: 28, alignSelf: 'center', backgroundColor: '#DDE1E6' },
  title: { color: TEXT_COLOR, fontSize: 13, lineHeight: 17, textAlign: 'center' },
})
