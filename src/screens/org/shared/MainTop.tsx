/*
 * Draws the top bar of a main tab, below the safe area: a greeting while no user uid is in the
 * store, else the current scope with a caret and a slot at the right. The scope reads its title
 * and state from the store, and a press on it either opens a panel or loads the organisation tree
 * again. The panels are imported on the first press that needs them and stay mounted afterwards,
 * steered by the open state that they share with the scope.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { isChinese, translate } from '@/i18n/translate'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import type { MainTopPanels } from '../choose/MainTopPanels'

type Props = {
  /** Organisations that can't be chosen on this tab. */
  disabledOrgMap?: Record<string, true>
  /** In place of the way to the online school. */
  extraRightContent?: ReactNode
}

/**
 * The first line of the main tabs. It names the organisation, or the user's own space, that all of them tell of, and lets
 * the user change it.
 */
export function MainTop({ disabledOrgMap, extraRightContent }: Props) {
  const isSignedIn = useStore(({ user }) => Boolean(user.userInfo.userUid))
  return (
    <View style={[styles.bar, { marginTop: useSafeAreaInsets().top }]}>
      {isSignedIn ? (
        <>
          <Scope disabledOrgMap={disabledOrgMap} />
          {extraRightContent ?? <SchoolEntry />}
        </>
      ) : (
        <Text numberOfLines={1} style={styles.title}>
          {translate('欢迎使用Zerapan')}
        </Text>
      )}
    </View>
  )
}

function Scope({ disabledOrgMap }: Pick<Props, 'disabledOrgMap'>) {
  const isPersonal = useIsPersonalSpace()
  const isOfStore = useStore(({ user }) => user.门店子账号)
  const status = useStore(({ org }) => org.orgTreeStatus)
  // A failed organisation tree does not matter in the personal space, whose title and panel do
  // without it.
  const hasFailed = !isPersonal && status === 'error'
  const title = useTitle(isPersonal)
  // The panels are no part of the app's first screen; they stay once the user has opened one.
  const [Panels, setPanels] = useState<typeof MainTopPanels>()
  // Undefined until a press names a panel; the panels get the setter too, so they can switch or
  // close themselves.
  const [open, setOpen] = useState<'orgs' | 'spaces'>()

  const { run } = useAction({ fallback: translate('加载失败') })
  const show = (panel: 'orgs' | 'spaces') =>
    run(async (wait) => {
      const { MainTopPanels } = await wait(loadPanels())
      // Wrapped in a function because a state setter calls any function it gets as an updater, and
      // a function component passed directly would be called instead of stored.
      setPanels(() => MainTopPanels)
      setOpen(panel)
    })
  // The order of these checks matters. The personal space comes first, whatever the tree's status.
  // A store account goes to the spaces even while the tree is idle or loading, but after a failure
  // it falls through to the reload like the others. Only a tree that is neither idle, loading nor
  // failed leads to the organisations.
  const press = () => {
    if (isPersonal) return show('spaces')
    if (isOfStore && !hasFailed) return show('spaces')
    if (hasFailed || status === 'idle') return dispatch({ type: 'org/getOrgMaps' })
    if (status === 'loading') return
    // Not awaited, so the panel opens without waiting for the device counts.
    void dispatch({ type: 'org/getOrgDevices' })
    return show('orgs')
  }
  return (
    <>
      <TrackedTouchable onPress={() => void press()} style={styles.scope}>
        <Text numberOfLines={hasFailed ? 2 : 1} style={[styles.title, hasFailed && styles.failure]}>
          {title}
        </Text>
        <Icon name={hasFailed ? 'refresh' : 'caret-down'} size={14} color={SLATE_COLOR} />
      </TrackedTouchable>
      {Panels && <Panels open={open} onOpen={setOpen} disabledOrgMap={disabledOrgMap} />}
    </>
  )
}

/**
 * Picks the title in the same order as the press: personal space, then the tree's status, then the
 * chosen node.
 */
function useTitle(isPersonal: boolean): string {
  const { nickname, username } = useStore(({ user }) => user.userInfo)
  const { appTreeHandler: tree, appTreeSelectedKeys: keys, orgTreeStatus: status } = useStore(({ org }) => org)
  if (isPersonal) return nickname || username || translate('个人空间')
  if (status === 'loading') return translate('加载中')
  if (status === 'error') return translate('加载失败,点击重新加载')
  // Only the first selected key names the scope. Without a selection it is the whole tree's node,
  // and if neither is found, the general title below stands in.
  const node = keys.length ? tree?.关系数据map[keys[0]!] : tree?.whole
  return node?.label ?? translate('全部门店')
}

function SchoolEntry() {
  const hasNew = useStore(({ app }) => app.unread)
  return (
    <TrackedTouchable accessibilityLabel={translate('在线学堂')} onPress={() => navigate('School')} style={styles.school}>
      <Picture source={schoolPictures[isChinese() ? 'chinese' : 'other'][hasNew ? 'new' : 'plain']} style={styles.schoolPicture} />
    </TrackedTouchable>
  )
}

/**
 * Written out as four literal calls, since the bundler resolves require only for paths that it can
 * read in the source.
 */
const schoolPictures = {
  chinese: { plain: require('@/assets/pictures/school.png'), new: require('@/assets/pictures/school_new.png') },
  other: { plain: require('@/assets/pictures/school_en.png'), new: require('@/assets/pictures/school_en_new.png') },
}

/**
 * A repeated import yields the module already loaded, so a later press stores the same component
 * and the mounted panels keep their state.
 */
const loadPanels = () => import('../choose/MainTopPanels')

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 44, alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  scope: { flex: 1, height: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1, color: TEXT_COLOR, fontSize: 18, fontWeight: 'bold' },
  failure: { fontSize: 14, fontWeight: 'normal' },
  school: { height: 44, justifyContent: 'center' },
  // The picture leaves room for its mark above the button that it shows.
  schoolPicture: { width: 72, height: 32, marginBottom: 6 },
})
