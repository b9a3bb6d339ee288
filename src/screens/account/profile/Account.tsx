/*
 * Lays out the account tab: a title bar with scanner and school, the profile card, the management
 * grid and white groups of rows. Account gathers store values and the results of useAccountFacts
 * into a table of rows, and a single loop renders it, leaving out rows whose permission the user
 * lacks. Pages that need a session open through openSignedIn, which is also handed to the card and
 * the grid. The scanner and the school send a signed-out user to the login instead.
 */
import type { ReactNode } from 'react'
import { Image, type ImageSourcePropType, ScrollView, StatusBar, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Badge } from '@/components/basics/Badge'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { ItemTouchView } from '@/components/forms/ItemTouchView'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { checkScanStudy } from '@/components/media/cameraConsent'
import { callPhone } from '@/components/popups/callPhone'
import { Auth, isLogin, type Permission } from '@/core/auth'
import { navigate } from '@/core/navigation'
import type { RouteName } from '@/core/routes'
import type { TrackDescription } from '@/core/track'
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import { device } from '@/platform/device/device'
import { useStore } from '@/store/useStore'

import { LANGUAGES } from './LANGUAGES'
import { ManagementGrid } from './ManagementGrid'
import { ProfileCard } from './ProfileCard'
import { useAccountFacts } from './useAccountFacts'

type Row = {
  /**
   * The Chinese source text. The loop translates it and also uses it as the React key, so it has
   * to be unique within its group.
   */
  title: string
  picture: ImageSourcePropType
  /**
   * Shown as it is at the right of the row; unlike the title, a text has to be translated before
   * it is put here.
   */
  value?: ReactNode
  onPress: () => void
  track?: TrackDescription
  /** Shows the row only to who holds it. */
  permission?: Permission
}

/** The tab "我的": the user, what they manage, and the app's settings. */
export function Account() {
  const { taskCount, pendingCount, language, unitSystem } = useAccountFacts()
  // Without a list in the store nothing counts as granted, so rows with a permission stay hidden
  // until it is there.
  const authList = useStore(({ app }) => app.authList) ?? []
  const servicePhone = useStore(({ app }) => app.service_phone) ?? ''
  useDarkStatusBar()

  // Each inner array becomes one white box, and the order here is the order on the screen. The
  // table is built anew on every render, which keeps the badge, the language and the unit up to
  // date.
  const groups: Row[][] = [
    [{ title: '切换空间', picture: require('@/assets/pictures/row_space.png'), onPress: () => openSignedIn('SpaceChangePage') }],
    [
      {
        title: '我的任务',
        picture: require('@/assets/pictures/row_task.png'),
        value: <Badge count={taskCount} />,
        onPress: () => openSignedIn('MyTask'),
        permission: Auth.我的菜谱,
      },
      {
        title: '设备运行授权',
        picture: require('@/assets/pictures/row_run.png'),
        onPress: () => openSignedIn('RunAccreditAccount'),
        permission: Auth.运行授权账户,
      },
      {
        title: '语言设置',
        picture: require('@/assets/pictures/row_language.png'),
        value: LANGUAGES[language],
        // This row and the one for units carry no permission, so they are in the list for
        // everyone, though their pages open only with a session.
        onPress: () => openSignedIn('Language'),
      },
      {
        title: '菜谱计量单位',
        picture: require('@/assets/pictures/row_unit.png'),
        value: translate(unitSystem),
        onPress: () => openSignedIn('Scheme'),
      },
    ],
    [
      {
        title: '联系客服',
        picture: require('@/assets/pictures/row_service.png'),
        value: servicePhone,
        // Passes on the same number that the row shows, so both change together when the store
        // does.
        onPress: () => void callPhone(servicePhone),
        track: { eventName: '客服电话' },
      },
      {
        title: '关于APP',
        picture: require('@/assets/pictures/row_about.png'),
        value: joinPieces(translate('版本'), `V${device.appVersion}`),
        // Calls navigate directly, so this page opens without a session too.
        onPress: () => navigate('About'),
      },
    ],
  ]

  // Rows are filtered before they are mapped, so position counts only the visible ones. If "我的任务"
  // is hidden, "设备运行授权" gets position 0 and no line above it; filtering inside the map would leave
  // a line along the top edge of the box.
  return (
    <View style={[styles.page, { paddingTop: useSafeAreaInsets().top }]}>
      <TitleBar />
      <ScrollView contentContainerStyle={styles.content}>
        <ProfileCard onPress={() => openSignedIn('UserInfo')} />
        <ManagementGrid pendingCount={pendingCount} open={openSignedIn} />
        {groups.map((rows, index) => (
          <View key={index} style={styles.group}>
            {rows
              .filter(({ permission }) => !permission || authList.includes(permission))
              .map(({ title, picture, value, onPress, track }, position) => (
                <ItemTouchView
                  key={title}
                  left={<Image source={picture} style={styles.sign} />}
                  leftText={translate(title)}
                  rightText={value}
                  onItemPress={onPress}
                  track={track}
                  cusStyle={position > 0 && styles.parted}
                />
              ))}
          </View>
        ))}
      </ScrollView>
    </View>
  )
}

/**
 * Leaves a signed-out user on this page; it doesn't go to the login by itself, as scan does.
 */
function openSignedIn(route: RouteName) {
  if (isLogin()) navigate(route)
}

/**
 * Both side boxes have flex 1 and so share the remaining width equally. That keeps the title in
 * the middle although the scan button is 48 wide and the school button 84, its padding included.
 */
function TitleBar() {
  const isNew = useStore(({ app }) => app.unread)
  return (
    <View style={styles.bar}>
      <View style={styles.side}>
        <TrackedTouchable accessibilityLabel={translate('扫一扫')} onPress={scan} style={styles.scan}>
          <Image source={require('@/assets/pictures/scan.png')} style={styles.scanPicture} />
        </TrackedTouchable>
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {translate('我的')}
      </Text>
      <View style={[styles.side, styles.right]}>
        <TrackedTouchable
          accessibilityLabel={translate('在线学堂')}
          onPress={() => navigate(isLogin() ? 'School' : 'Login')}
          style={styles.school}
        >
          <Image source={schoolPicture(isNew)} style={styles.schoolPicture} />
        </TrackedTouchable>
      </View>
    </View>
  )
}

/** Reads the QR code of a merchant's space, which the user then asks to join. */
function scan() {
  // Checked first, so that a signed-out user goes to the login before checkScanStudy is involved.
  if (!isLogin()) return navigate('Login')
  // The scanner opens only from inside this callback, so nothing more happens until checkScanStudy
  // calls it. The status bar turns light there too, because this page uses a dark one.
  void checkScanStudy(() => {
    StatusBar.setBarStyle('light-content')
    navigate('Scan', { mode: 'spaceJoin' })
  })
}

/**
 * Picks one of four pictures, by language first and then by the unread flag. Each path is written
 * out in its own require, because the bundler resolves assets at build time and can't follow a
 * path put together while the app runs.
 */
function schoolPicture(isNew: boolean): ImageSourcePropType {
  if (isChinese()) return isNew ? require('@/assets/pictures/school_new.png') : require('@/assets/pictures/school.png')
  return isNew ? require('@/assets/pictures/school_en_new.png') : require('@/assets/pictures/school_en.png')
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  bar: { height: 48, flexDirection: 'row', alignItems: 'center' },
  side: { flex: 1, flexDirection: 'row' },
  right: { justifyContent: 'flex-end' },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold' },
  scan: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  scanPicture: { width: 24, height: 24 },
  school: { height: 48, justifyContent: 'center', paddingRight: 12 },
  schoolPicture: { width: 72, height: 32 },
  content: { gap: 12, paddingHorizontal: 12, paddingBottom: 24 },
  group: { borderRadius: 12, backgroundColor: '#fff' },
  sign: { width: 22, height: 22 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
})
