/*
 * Shows the report messages of a merchant for a chosen period, unread and read on two tabs, and
 * opens the report that a message announces. `MessageCenter` holds the tab, the period and the
 * unread count, and builds the query; `Messages` loads the rows for it and reports the count back
 * up. The list is keyed by the query and a counter, so a change in either mounts a fresh one.
 * Reading a message or all of them also updates the unread flag in the app's state.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import {
  ACCENT_COLOR,
  ACCENT_TINT_COLOR,
  CARD,
  CHEVRON_COLOR,
  HINT_COLOR,
  PAGE_COLOR,
  SECONDARY_COLOR,
  TEXT_COLOR,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { askBefore } from '@/components/popups/askUser'
import { momentText } from '@/core/dates'
import { navigate, type ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import { LineTabs } from '@/screens/records/shared/TabRows'
import { markAllReportMessageRead } from '@/services/messages'
import { useMerchantId } from '@/store/useMerchantId'

import { PeriodPickerModal } from './PeriodPickerModal'
import { markAsRead, type MessageQuery, momentOf, queryMessageCenterList, type ReadStatus, type ReportMessage } from './reportMessages'
import { defaultPeriod } from './reportPeriod'

/**
 * Used for the list and for the separate request that fetches the unread count.
 */
const PAGE_SIZE = 20

/**
 * The store keeps just whether there is something unread, not how much.
 */
const tellUnread = (count: number) => dispatch({ type: 'app/updateState', payload: { reportUnread: count > 0 } })

/** The messages by which the platform sends each weekly and monthly report. */
export function MessageCenter({ route }: ScreenProps<'MessageCenter'>) {
  const merchantId = useMerchantId()
  const [readStatus, setReadStatus] = useState<ReadStatus>('unread')
  const [period, setPeriod] = useState(defaultPeriod)
  const [isPicking, setPicking] = useState(false)
  // `undefined` until a list has reported a count. The tab then shows no number, and "read all"
  // doesn't assume that there is nothing to read.
  const [unreadCount, setUnreadCount] = useState<number>()
  // Part of the key of `Messages`: raising it mounts the list anew even when the query is the
  // same.
  const [listsBegun, setListsBegun] = useState(0)
  const startAnew = () => setListsBegun((times) => times + 1)
  const choosePeriod = (chosen: typeof period) => {
    setPeriod(chosen)
    // The old count belonged to the old period, so it is taken off the tab until the new list
    // reports its own.
    setUnreadCount(undefined)
    startAnew()
  }
  const { run } = useAction({ cover: 'page', fallback: translate('操作失败'), sends: true })

  // Opens the report at once and doesn't wait for the server to mark the message as read.
  const open = ({ reportId, reportType, startDate, endDate, displayTime, readStatus: status }: ReportMessage) => {
    if (status === 'unread') {
      // An unknown count is taken as 1, this very message.
      const unread = unreadCount ?? 1
      // The flag is set ahead of the server's answer: with 3 unread it stays on, with 1 it goes
      // off.
      tellUnread(unread - 1)
      // On failure the flag goes back to what the count before said, and the list is loaded anew,
      // since `Messages` has already taken the row out.
      markAsRead(reportId).catch(() => {
        tellUnread(unread)
        startAnew()
      })
    }
    // The scope this screen was opened with, if there was one, is handed on to the report.
    const { orgKeys, storeIds } = route.params ?? {}
    navigate('DataReport', { reportId, reportType, startDate, endDate, displayTime, orgKeys, storeIds })
  }
  const readAll = async () => {
    // A falsy result of `run` leaves the count, the flag and the list as they were, and `false`
    // tells the caller that it did not go through.
    if (!(await run(() => markAllReportMessageRead({ merchantId })))) return false
    setUnreadCount(0)
    tellUnread(0)
    // The rows shown may still be those that were unread, so the list is loaded again.
    startAnew()
  }
  const askToReadAll = () => {
    // Just a known zero is answered with a tip. While the count is unknown, the question is asked
    // all the same.
    if (unreadCount === 0) return void tip(translate('暂无未读消息'))
    const yes = { title: translate('确定'), onPress: readAll }
    askBefore({ title: translate('温馨提示'), message: translate('是否一键已读所有消息'), yes })
  }

  // Serialised into the key of `Messages` below, so another tab, period or merchant starts a new
  // list, and rows of two queries never mix in one.
  const query = { merchantId, startDate: period.startDate, endDate: period.endDate, readStatus }
  // With 3 unread the first tab reads 未读(3); the read tab carries no count.
  const tabs = [
    { key: 'unread', label: joinPieces(translate('未读'), unreadCount === undefined ? '' : `(${unreadCount})`) },
    { key: 'read', label: '已读' },
  ] as const
  const readAllButton = (
    <TrackedTouchable hitSlop={8} onPress={askToReadAll} style={styles.readAll}>
      <Icon name="check-double" size={14} color={SECONDARY_COLOR} />
      <Text style={styles.readAllText}>{translate(isChinese() ? '一键已读' : '全读')}</Text>
    </TrackedTouchable>
  )
  const header = (
    <>
      <CustomHeader title={translate('消息中心')} besideTitle={readAllButton}>
        <TrackedTouchable accessibilityLabel={translate('选择日期')} onPress={() => setPicking(true)} style={styles.calendar}>
          <Icon name="calendar" size={22} />
        </TrackedTouchable>
      </CustomHeader>
      <LineTabs tabs={tabs} value={readStatus} onChange={setReadStatus} style={styles.tabs} />
    </>
  )
  return (
    <Page header={header}>
      <Messages key={JSON.stringify([query, listsBegun])} query={query} onUnreadCount={setUnreadCount} onOpen={open} />
      <PeriodPickerModal visible={isPicking} value={period} onConfirm={choosePeriod} onClose={() => setPicking(false)} />
    </Page>
  )
}

/**
 * What `MessageCenter` hands down. The query comes without page and size, which the list adds
 * itself.
 */
type ListProps = {
  query: Omit<MessageQuery, 'page' | 'size'>
  onUnreadCount: (count: number) => void
  onOpen: (message: ReportMessage) => void
}

function Messages({ query, onUnreadCount, onOpen }: ListProps) {
  // A second request for the unread count, wanted on the read tab, where the list's own total
  // counts the read messages. It is marked as not ready and is sent by `reload()` below.
  const unread = useLoad(
    queryMessageCenterList,
    { ...query, readStatus: 'unread', page: 1, size: PAGE_SIZE },
    { ready: false, tell: 'quiet', onData: ({ totalElements }) => onUnreadCount(totalElements) },
  )
  const rows = usePagedList<ReportMessage, MessageQuery>(queryMessageCenterList, query, {
    initPage: 0,
    size: PAGE_SIZE,
    uniqKey: 'reportId',
    ready: query.merchantId !== '',
    fallback: translate('获取消息失败'),
  })
  const { data, total } = rows
  // On the unread tab the list's total is the unread count. On the read tab the count has to be
  // asked for. An effect event sees the current query and callback without making the effect
  // depend on them.
  const followTotal = useEffectEvent(() => {
    // No total yet: reporting now would put a wrong number on the tab.
    if (total === undefined) return
    if (query.readStatus === 'unread') onUnreadCount(total)
    else void unread.reload()
  })
  // Depends on the rows as well as the total, so a reload that brings the same total still
  // refreshes the count.
  useEffect(() => followTotal(), [data, total])
  const open = (message: ReportMessage) => {
    onOpen(message)
    // A message that has been opened no longer belongs among the unread. If marking it fails,
    // `onOpen` has the list mounted anew, which asks the server for the rows again.
    if (message.readStatus === 'unread') rows.removeRows(({ reportId }) => reportId === message.reportId)
  }
  return (
    <PagedList
      rows={rows}
      keyExtractor={({ reportId }) => String(reportId)}
      renderItem={({ item }) => <MessageCard message={item} onPress={() => open(item)} />}
      emptyText={translate('消息为空')}
      contentContainerStyle={styles.list}
    />
  )
}

/**
 * One message as a card. The mark on the left is tinted while it is unread, and its icon tells a
 * monthly report from the others.
 */
function MessageCard({ message, onPress }: { message: ReportMessage; onPress: () => void }) {
  const { reportType, reportName, displayTime, pushTime, readStatus } = message
  const isUnread = readStatus === 'unread'
  return (
    <TrackedTouchable onPress={onPress} style={styles.card}>
      <View style={[styles.mark, isUnread && styles.unreadMark]}>
        <Icon name={reportType === 'month' ? 'calendar' : 'chart'} size={20} color={isUnread ? ACCENT_COLOR : HINT_COLOR} />
      </View>
      <View style={styles.texts}>
        <View style={styles.heading}>
          <Text style={styles.name}>{reportName}</Text>
          <Text style={styles.period}>{displayTime}</Text>
        </View>
        <Text style={styles.pushed}>{joinPieces(translate('消息推送'), '：', momentText(momentOf(pushTime), '-'))}</Text>
      </View>
      <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
    </TrackedTouchable>
  )
}

/**
 * `unreadMark` comes after `mark` in the card's style array, so its background wins.
 */
const styles = StyleSheet.create({
  readAll: {
    flexDirection: 'row',
    height: 26,
    alignSelf: 'center',
    alignItems: 'center',
    gap: 3,
    marginLeft: 8,
    paddingHorizontal: 8,
    borderRadius: 13,
    backgroundColor: PAGE_COLOR,
  },
  readAllText: { color: SECONDARY_COLOR, fontSize: 12 },
  calendar: { justifyContent: 'center', paddingHorizontal: 16 },
  tabs: { height: 42, flexShrink: 0, justifyContent: 'space-evenly' },
  list: { paddingTop: 12, paddingHorizontal: 12 },
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 10, paddingVertical: 14, paddingHorizontal: 12 },
  mark: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 10, backgroundColor: PAGE_COLOR },
  unreadMark: { backgroundColor: ACCENT_TINT_COLOR },
  texts: { flex: 1, gap: 5 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10, rowGap: 2 },
  name: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  period: { color: SECONDARY_COLOR, fontSize: 13 },
  pushed: { color: HINT_COLOR, fontSize: 12 },
})
