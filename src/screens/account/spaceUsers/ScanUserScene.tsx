/*
 * Lists the applications that wait for an answer, or those that have one, and lets staff answer
 * the waiting ones. A refusal is sent from here, while a consent first goes through the form that
 * openCreateSpaceUser opens. Both ways end in a reload through the list's ref, so that answered
 * rows don't linger. Three rights decide separately on seeing the scene's content, on answering
 * and on the history.
 */
import { useRef } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useRight } from '@/components/hooks/useRight'
import { Auth } from '@/core/auth'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { getUserPendingList, getUserReviewList, merchantRejectUserApply, type UserPaddingItem } from '@/services/spaceUsers'

import { openCreateSpaceUser } from './openCreateSpaceUser'
import { UserAction, UserNote } from './UserAction'
import { UserList, type UserListHandle } from './UserList'

type Props = {
  /** Shows the applications that have got an answer. */
  isHistory: boolean
  onOpenQr: () => void
}

/** The users who scanned the space's QR code, to be let in or turned away. */
export function ScanUserScene({ isHistory, onOpenQr }: Props) {
  // Without this right there is neither QR button nor list, and the refresh button is disabled.
  const canView = useRight(Auth.我的空间扫码查看)
  // Takes away only the two buttons of a row; the row itself stays, with a note in their place.
  const canReview = useRight(Auth.我的空间扫码审核用户)
  // Counts only on top of canView: with this right alone, the history stays hidden.
  const canSeeHistory = useRight(Auth.我的空间扫码历史)
  // Null while no list is shown, for example in the history without its right; hence the "?." at
  // each use.
  const list = useRef<UserListHandle>(null)
  const { run, running } = useAction({ sends: true })

  // The list is read again whether or not the request succeeds, as a failed request doesn't prove
  // that the application is still open. The tip of success comes after the await, so a failure
  // skips it.
  const reject = ({ processId }: UserPaddingItem) => {
    if (!processId) return tip(translate('审批流程异常'))
    void run(async (wait) => {
      await wait(merchantRejectUserApply({ processId }).finally(() => list.current?.reload()))
      tip(translate('操作成功'))
    })
  }
  // Sends nothing itself. The reload goes along as the form's onAnswer, and openCreateSpaceUser
  // stops with a tip of its own if the user has no userUid.
  const accept = (user: UserPaddingItem) => {
    if (!user.processId) return tip(translate('审批流程异常'))
    openCreateSpaceUser(user, () => list.current?.reload())
  }

  return (
    <View style={styles.scene}>
      <View style={styles.top}>
        {canView ? (
          <TrackedPressable track={false} onPress={onOpenQr} style={({ pressed }) => [styles.code, pressed && styles.pressed]}>
            <View style={styles.sign}>
              <Image source={require('@/assets/pictures/qr_code.png')} style={styles.signPicture} />
            </View>
            <Text style={styles.title}>{translate('申请加入商家空间用户')}</Text>
          </TrackedPressable>
        ) : (
          <Text style={styles.title}>{translate('暂无查看权限')}</Text>
        )}
        <TrackedPressable
          track={false}
          disabled={!canView}
          onPress={() => list.current?.reload()}
          style={({ pressed }) => [styles.refresh, pressed && styles.pressed, !canView && styles.disabled]}
        >
          <Image source={require('@/assets/pictures/refresh.png')} style={styles.refreshSign} />
          <Text style={styles.refreshText}>{translate('刷新')}</Text>
        </TrackedPressable>
      </View>
      {canView && (!isHistory || canSeeHistory) && (
        <UserList
          key={String(isHistory)}
          ref={list}
          service={isHistory ? getUserReviewList : getUserPendingList}
          renderSide={(user) => {
            // An answered application shows its result whatever canReview says, so this check has
            // to come first.
            if (isHistory) return user.pass ? <UserNote text="已同意" /> : <UserNote isBad text="已拒绝" />
            if (!canReview) return <UserNote text="无操作权限" />
            return (
              <View style={styles.actions}>
                <UserAction isQuiet title={translate('拒绝')} disabled={running} onPress={() => reject(user)} />
                <UserAction title={translate('同意')} onPress={() => accept(user)} />
              </View>
            )
          }}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  scene: { flex: 1 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 16 },
  code: { flex: 1, minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8 },
  sign: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 8, backgroundColor: ACCENT_TINT_COLOR },
  signPicture: { width: 20, height: 20, tintColor: ACCENT_COLOR },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 15, lineHeight: 20 },
  refresh: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 16 },
  refreshSign: { width: 16, height: 16 },
  refreshText: { color: SLATE_COLOR, fontSize: 14 },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.4 },
  actions: { flexDirection: 'row', gap: 8 },
})
