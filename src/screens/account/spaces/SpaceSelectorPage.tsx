/*
 * Lets a signed-in user choose a space, and then replaces the navigation stack with "Main". The
 * page first waits until the account is ready, and only then loads the spaces; until that moment
 * it shows a waiting view without a list. A press on a row and the automatic entry of a sole space
 * go through the same action, which enters the space before it resets the stack. Leaving goes to
 * the screen below, or to "Login" where there is none.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { Image, ScrollView, StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Text } from '@/components/basics/Text'
import { HINT_COLOR, PAGE_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { RefreshControl } from '@/components/lists/RefreshControl'
import { CustomHeader } from '@/components/page/CustomHeader'
import { resetRoot } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { goLogin } from '@/services/http/session'
import type { SpaceItem } from '@/services/spaces'

import { enterSpace } from './enterSpace'
import { SpaceGroupedList } from './SpaceGroupedList'
import { useAccountReady } from './useAccountReady'
import { useSpace } from './useSpace'

/** The last step of every sign-in: in which space the user is going to work. Who has only one enters it at once. */
export function SpaceSelectorPage() {
  const { merchantSpaces, personalSpaces, loading, spaceListError, run } = useSpace()
  const isReady = useAccountReady(() => void run())
  const leave = useWayBack()
  const { run: runOnce } = useAction()
  const enter = ({ code, spaceType }: SpaceItem) =>
    runOnce(async () => {
      await enterSpace(code, spaceType)
      // Runs only once the space has been entered: a rejection of enterSpace skips it, so the user
      // stays on this page with the list. "Main" becomes the sole route, which leaves no way back
      // to the selector.
      resetRoot({ index: 0, routes: [{ name: 'Main' }] })
    })

  const spaces = [...merchantSpaces, ...personalSpaces]
  // One merchant space and no personal one gives that space; one of each makes two, so the user
  // must choose. A sole space without a code isn't entered by itself.
  const only = spaces.length === 1 && spaces[0]!.code ? spaces[0] : undefined
  // Allows one automatic entry for as long as the page is mounted. A reload after a failed entry
  // brings a new object, which runs the effect again; without this flag the page would enter once
  // more, unasked.
  const isTried = useRef(false)
  const enterOnly = useEffectEvent((space: SpaceItem) => {
    if (isTried.current) return
    isTried.current = true
    enter(space)
  })
  useEffect(() => {
    if (only) enterOnly(only)
  }, [only])

  return (
    <View style={styles.page}>
      <CustomHeader title={isReady ? translate('请选择登录空间') : ''} onBack={leave} />
      {isReady ? (
        <ScrollView
          contentContainerStyle={styles.content}
          refreshControl={<RefreshControl refreshing={loading && spaces.length > 0} onRefresh={() => !loading && run()} />}
        >
          <SpaceGroupedList merchantSpaces={merchantSpaces} personalSpaces={personalSpaces} loading={loading} onPress={enter} />
          {!loading && Boolean(spaceListError) && (
            <Notice picture={require('@/assets/pictures/warning.png')} text="加载空间失败" onPress={run} />
          )}
          {!loading && !spaceListError && !spaces.length && (
            <Notice picture={require('@/assets/pictures/empty_box.png')} text="暂未获取到可用空间" onPress={run} />
          )}
        </ScrollView>
      ) : (
        <View style={styles.waiting}>
          <LoadingIcon size={48} />
          <Text style={styles.waitingText}>{translate('数据初始化中')}</Text>
        </View>
      )}
    </View>
  )
}

/** Back to the screen below; where there is none, as after a registration, "Login" is the way back. */
function useWayBack() {
  const navigation = useNavigation()
  const leave = () => (navigation.canGoBack() ? navigation.goBack() : goLogin())
  // False leaves the press to the normal way back; true claims it, after the user has been sent to
  // "Login".
  useBackButton(() => {
    if (navigation.canGoBack()) return false
    leave()
    return true
  })
  return leave
}

/** A press loads again, as a pull does. */
const Notice = ({ picture, text, onPress }: { picture: number; text: string; onPress: () => void }) => (
  <TrackedTouchable onPress={onPress} style={styles.notice}>
    <Image source={picture} style={styles.sign} />
    <Text style={styles.noticeText}>{text}</Text>
    <Text style={styles.hint}>请下拉刷新后重试</Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  content: { flexGrow: 1, paddingVertical: 20, paddingHorizontal: 16 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingBottom: 66 },
  waitingText: { color: SLATE_COLOR, fontSize: 15 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 66 },
  sign: { width: 48, height: 48 },
  noticeText: { marginTop: 16, color: TEXT_COLOR, fontSize: 16 },
  hint: { marginTop: 6, color: HINT_COLOR, fontSize: 14 },
})
