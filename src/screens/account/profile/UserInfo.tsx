/*
 * Lists the facts of the user's account, each row leading to the screen or action that changes it.
 * The rows read from the store, so changes made on other screens show here without being passed
 * back. The WeChat row gets its text and its action from `useBoundWechat`. On opening, the page
 * asks for the user's record again.
 */
import { useEffect, useEffectEvent } from 'react'
import { Image, ScrollView, StyleSheet, View } from 'react-native'

import { Avatar } from '@/components/basics/Avatar'
import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HINT_COLOR, ONE_PIXEL, PAGE_COLOR, RED_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { ItemTouchView } from '@/components/forms/ItemTouchView'
import { chooseImage } from '@/components/media/chooseImage'
import { showFailure } from '@/components/popups/showFailure'
import { navigate } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { forceRefreshAccessToken } from '@/services/http/tokens'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { useBoundWechat } from './useBoundWechat'

/** The user's own account: what it says of them, and the ways to change it. */
export function UserInfo() {
  const { logo, username, nickname, mobile } = useStore(({ user }) => user.userInfo)
  // Empty while the tokens have brought no key. The QR code page gets it as it is and looks in the
  // store itself.
  const userKey = useStore(({ app }) => app.userKey) ?? ''
  const wechat = useBoundWechat()

  // As an effect event it sees the current `userKey` without being a dependency, so the effect
  // below runs once per mount and a key that arrives later doesn't set it off again.
  const open = useEffectEvent(() => {
    // Only new tokens bring a missing key.
    if (!userKey) forceRefreshAccessToken().catch(() => {})
    // Doesn't wait for the token refresh above; the two run side by side.
    void dispatch({ type: 'user/getUser' })
  })
  useEffect(() => open(), [])

  // The phone decides two rows. With one, the password row goes to `ModifyPasswordVerify`, without
  // one straight to `ModifyPassword`. A missing phone is passed on as an empty string, which makes
  // `ModifyPhone` speak of binding instead of changing.
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View style={styles.group}>
        <ItemTouchView
          left={<Avatar logo={logo} size={48} />}
          rightText={translate('修改头像')}
          onItemPress={changeAvatar}
          track={{ eventName: '修改头像' }}
          cusStyle={styles.avatarRow}
        />
        {!!username && (
          <ItemTouchView cusStyle={styles.parted} leftText={translate('登录账号')} rightText={<AccountName name={username} />} />
        )}
        <ItemTouchView
          cusStyle={styles.parted}
          leftText={translate('姓名')}
          rightText={nickname?.trim()}
          onItemPress={() => navigate('ModifyUserName')}
          track={{ eventName: '修改姓名' }}
        />
        <ItemTouchView
          cusStyle={styles.parted}
          leftText={translate('手机号')}
          rightText={mobile || <Unbound />}
          onItemPress={() => navigate('ModifyPhone', { mobile: mobile ?? '' })}
          track={{ eventName: '手机号' }}
        />
        <ItemTouchView
          cusStyle={styles.parted}
          leftText={translate('密码设置')}
          rightText={translate('修改密码')}
          onItemPress={() => navigate(mobile ? 'ModifyPasswordVerify' : 'ModifyPassword')}
          track={{ eventName: '修改密码' }}
        />
        <ItemTouchView
          cusStyle={styles.parted}
          leftText={translate('微信绑定')}
          rightText={wechatText(wechat)}
          onItemPress={wechat.change}
          track={{ eventName: '微信绑定' }}
        />
        <ItemTouchView
          cusStyle={styles.parted}
          leftText={translate('账号二维码')}
          rightText={<Image source={require('@/assets/pictures/qr_code.png')} style={styles.code} />}
          onItemPress={() => navigate('MyQrcode', { username: username ?? '', userKey })}
        />
      </View>
      <View style={styles.group}>
        <ItemTouchView leftText={translate('注销账号')} onItemPress={() => navigate('SecurityCheck')} />
      </View>
      <TrackedTouchable onPress={askToLogOut} track={{ eventName: '退出登录' }} style={[styles.group, styles.logOut]}>
        <Text style={styles.logOutText}>{translate('退出登录')}</Text>
      </TrackedTouchable>
    </ScrollView>
  )
}

/** The name to sign in with and, in a merchant's space, the rank of the account. */
function AccountName({ name }: { name: string }) {
  // The rank has a meaning in a merchant's space alone, so a personal space shows the bare name.
  const isMainAccount = useStore(({ user }) => user.商家主账号)
  const isPersonal = useIsPersonalSpace()
  return (
    <>
      {!isPersonal && <Tag text={translate(isMainAccount ? '主账号' : '子账号')} />}
      <Text numberOfLines={1} style={styles.account}>
        {name}
      </Text>
    </>
  )
}

/**
 * Being busy comes first, as the name may be out of date meanwhile. After that undefined and empty
 * differ: undefined means that the name couldn't be loaded and a tap tries again, while an empty
 * string means that nothing is bound and a tap binds. Testing both with `||` would offer a reload
 * to users without WeChat.
 */
function wechatText({ nickname, isBusy }: ReturnType<typeof useBoundWechat>) {
  if (isBusy) return <LoadingIcon size={18} />
  return nickname === undefined ? translate('加载失败,点击重新加载') : nickname || <Unbound />
}

const Unbound = () => <Text style={styles.unbound}>{translate('未绑定')}</Text>

/**
 * `save` runs when `chooseImage` hands over the picture's string, after a square crop of 100 by
 * 100. Nothing is set on the page itself, since the avatar row reads `logo` from the store.
 */
function changeAvatar() {
  const save = (logo: string) => void dispatch({ type: 'user/updateUser', payload: { logo } }).catch(showFailure)
  chooseImage({ CropW: 100, CropH: 100, cropping: true }, save, 'profile')
}

/**
 * Cancelling has no handler, so the session ends through the second button alone.
 */
const askToLogOut = () =>
  void confirm({
    title: translate('退出确认'),
    message: translate('确定要退出当前账号吗？'),
    buttons: [{ title: translate('取消') }, { title: translate('确认'), onPress: () => dispatch({ type: 'login/logout' }) }],
  })

/**
 * `parted` draws the line at the top of a row, so the first row of a group goes without it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  content: { gap: 12, padding: 12, paddingBottom: 24 },
  group: { borderRadius: 12, backgroundColor: '#fff' },
  avatarRow: { minHeight: 72 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  account: { flexShrink: 1, marginLeft: 8, color: HINT_COLOR, fontSize: 14 },
  unbound: { color: RED_COLOR, fontSize: 14 },
  code: { width: 20, height: 20 },
  logOut: { height: 52, alignItems: 'center', justifyContent: 'center' },
  logOutText: { color: RED_COLOR, fontSize: 16 },
})
