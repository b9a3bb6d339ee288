import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'

import { Badge } from '@/components/basics/Badge'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Auth, type Permission } from '@/core/auth'
import type { RouteName } from '@/core/routes'
import { translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

/** Each shows to users who hold one of its permissions. */
const entries: { title: string; permissions: Permission[]; route: RouteName; picture: ImageSourcePropType }[] = [
  { title: '组织管理', permissions: [Auth.组织管理], route: 'OrgManage', picture: require('@/assets/pictures/entry_org.png') },
  { title: '门店管理', permissions: [Auth.门店管理], route: 'StoreList', picture: require('@/assets/pictures/entry_store.png') },
  {
    title: '添加用户',
    permissions: [Auth.我的空间扫码审核, Auth.我的空间手动添加],
    route: 'AddSpaceUser',
    picture: require('@/assets/pictures/entry_add_user.png'),
  },
  { title: '账号管理', permissions: [Auth.账号管理], route: 'SubAccountManager', picture: require('@/assets/pictures/entry_account.png') },
  { title: '角色权限', permissions: [Auth.角色权限], route: 'RoleManager', picture: require('@/assets/pictures/entry_role.png') },
]

type Props = {
  /** How many users ask to join the space. */
  pendingCount: number
  open: (route: RouteName) => void
}

/** The ways to what a merchant manages. */
export function ManagementGrid({ pendingCount, open }: Props) {
  const authList = useStore(({ app }) => app.authList) ?? []
  const shown = entries.filter(({ permissions }) => permissions.some((code) => authList.includes(code)))
  if (!shown.length) return null
  return (
    <View style={styles.grid}>
      {shown.map(({ title, route, picture }) => (
        <TrackedTouchable key={route} onPress={() => open(route)} style={styles.entry}>
          <View>
            <Image source={picture} style={styles.picture} />
            {route === 'AddSpaceUser' && <Badge count={pendingCount} style={styles.badge} />}
          </View>
          <Text numberOfLines={2} style={[styles.title, { fontSize: sizeOf(translate(title)) }]}>
            {breakable(translate(title))}
          </Text>
        </TrackedTouchable>
      ))}
    </View>
  )
}

/** The words that Japanese puts together may part before the last one. */
const breakable = (title: string) => title.replace(/(?<=^.{4,})(?=(管理|追加|権限)$)/, '\n')

/** East Asian titles have few letters; of all others the longest word just fits into a fifth of the grid. */
const sizeOf = (title: string) => (title > '\u3000' ? 12 : WIDTH / 38)

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: 8, borderRadius: 12, backgroundColor: '#fff' },
  entry: { width: '20%', alignItems: 'center', gap: 8, paddingVertical: 8 },
  picture: { width: 32, height: 32 },
  badge: { position: 'absolute', left: 20, top: -6 },
  title: { color: TEXT_COLOR, textAlign: 'center' },
})
