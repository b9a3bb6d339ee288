/*
 * Lists the user's spaces and has two modes: normally a press enters a space, while managing it
 * only marks one for the footer's buttons. Requests go through work, and the lists come from
 * useSpace, which is asked again after a change. Leaving the current space also means entering
 * another one. If a leave fails without a clear answer, its space is remembered, and a later list
 * without it completes the leave.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { failureText } from '@/components/popups/showFailure'
import { EndedError } from '@/core/Failure'
import { goBack } from '@/core/navigation'
import { confirm, hidePopup, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { mayHaveHappened } from '@/services/http/failures'
import { hasToken } from '@/services/http/tokens'
import { quitMerchantSpace, setUserDefaultLoginMerchant, type SpaceItem } from '@/services/spaces'

import { useCoveredWork } from '../useCoveredWork'
import { enterAnother } from './enterAnother'
import { enterSpace } from './enterSpace'
import { SpaceGroupedList } from './SpaceGroupedList'
import { useSpace } from './useSpace'

/** Where the user changes to another space; while managing them, leaves one or makes it the one to start with. */
export function SpaceChangePage() {
  const { merchantSpaces, personalSpaces, loading, spaceListError, isKnown, run, currentSpace } = useSpace()
  const work = useCoveredWork()
  const [isManaging, setManaging] = useState(false)
  // Personal spaces can't be managed, so they are only hidden here. Code that looks for a space to
  // enter has to use personalSpaces, as ownSpaces is empty while managing.
  const ownSpaces = isManaging ? [] : personalSpaces
  /** To which space the buttons below the list apply. */
  const [chosen, setMarked] = useState('')
  // A mark counts only while its space is in the list. If "a" was chosen and the new list holds
  // just "b", this is "" and both footer buttons are disabled.
  const marked = merchantSpaces.some(({ code }) => code === chosen) ? chosen : ''
  /** The space whose leave got no answer: the next list tells whether it was left. */
  const [unsure, setUnsure] = useState('')
  // Only the current space matters here: after leaving any other, the user can stay where they
  // are.
  const hasLeft = unsure === currentSpace && !merchantSpaces.some(({ code }) => code === unsure)

  const load = useEffectEvent(run)
  useEffect(() => void load(), [])

  // The mark goes in both directions, so managing starts with nothing chosen.
  function toggleManaging() {
    setManaging(!isManaging)
    setMarked('')
  }

  // The page closes only after the space has been entered; if that throws, it stays open.
  function switchSpace({ code, spaceType }: SpaceItem) {
    if (!code || code === currentSpace) return
    work(async () => {
      await enterSpace(code, spaceType)
      goBack()
    })
  }

  const quitSpace = (spaceId: string) =>
    work(async () => {
      try {
        await quitMerchantSpace({ spaceId })
      } catch (failure) {
        if (mayHaveHappened(failure)) setUnsure(spaceId)
        return tellRefusal(failure)
      }
      tip(translate('退出成功'))
      setMarked('')
      // The lists here are still those from before the leave, so the space has to be filtered out.
      // With "a" and "b" of merchants and "p" of the user's own, leaving "a" passes on "b" and
      // "p".
      if (spaceId === currentSpace) await enterAnother([...merchantSpaces, ...personalSpaces].filter(({ code }) => code !== spaceId))
      // Asked after enterAnother, as the list is worth reading only while there is still a token.
      if (hasToken()) void run()
    })

  // Takes the lists unfiltered, unlike quitSpace, because hasLeft holds only once the merchant
  // spaces lack the one that was left.
  const goOn = useEffectEvent(() =>
    work(() => {
      // The dialog still says that leaving the space has failed.
      hidePopup('Confirm')
      tip(translate('退出成功'))
      return enterAnother([...merchantSpaces, ...personalSpaces])
    }),
  )
  useEffect(() => {
    if (hasLeft) goOn()
  }, [hasLeft])

  // With maskClosable off, a press beside the dialog doesn't close it; one of the buttons has to
  // be chosen.
  const askToQuit = (spaceId: string) =>
    confirm({
      title: translate('退出空间'),
      message: translate('是否确认退出当前商家空间，退出后，不再支持查看当前空间数据。'),
      maskClosable: false,
      buttons: [{ title: translate('取消') }, { title: translate('确定'), onPress: () => void quitSpace(spaceId) }],
    })

  // The list is read again to move the default note to its new row, but work doesn't wait for
  // that.
  const makeDefault = (spaceId: string) =>
    work(async () => {
      await setUserDefaultLoginMerchant({ spaceId })
      tip(translate('设置成功'))
      void run()
    })

  return (
    <Page
      scrolls
      header={
        <CustomHeader title={translate('切换空间')}>
          <HeaderRightButton type="text" text={translate(isManaging ? '完成' : '管理')} onPress={toggleManaging} />
        </CustomHeader>
      }
      contentStyle={styles.content}
      footerStyle={styles.actions}
      footer={
        isManaging && (
          <>
            <Button
              type="soft"
              track={false}
              wrapperStyle={{ flex: 1 }}
              title={translate('退出空间')}
              disabled={!marked}
              onPress={() => askToQuit(marked)}
            />
            <Button
              type="plain"
              track={false}
              wrapperStyle={{ flex: 1.5 }}
              title={translate('设置默认登录商家')}
              disabled={!marked}
              onPress={() => makeDefault(marked)}
            />
          </>
        )
      }
    >
      <SpaceGroupedList
        merchantSpaces={merchantSpaces}
        personalSpaces={ownSpaces}
        loading={loading}
        selected={isManaging ? marked : currentSpace}
        showDisable={isManaging}
        onPress={isManaging ? ({ code }) => setMarked(code) : switchSpace}
      />
      {!loading && Boolean(spaceListError) && <EmptyView type="reload" onReloadPress={run} />}
      {isKnown && !merchantSpaces.length && !ownSpaces.length && <EmptyView emptyText={translate('暂未获取到可用空间')} />}
    </Page>
  )
}

/**
 * An EndedError gets no dialog; for others, failureText receives a general text along with the
 * failure.
 */
function tellRefusal(failure: unknown) {
  if (failure instanceof EndedError) return
  confirm({
    title: translate('退出空间'),
    message: failureText(failure, translate('退出失败')),
    buttons: [{ title: translate('确定') }],
  })
}

const styles = StyleSheet.create({
  content: { paddingVertical: 20, paddingHorizontal: 16 },
  actions: { flexDirection: 'row', gap: 12 },
})
