import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { showFailure } from '@/components/popups/showFailure'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { RecipeConvertProgressModal } from '@/screens/recipes/shared/RecipeConvertProgressModal'
import { followTask } from '@/screens/recipes/shared/serverWork'
import { isTaskCompleted, responseOf, TASK_POLLING_INTERVAL } from '@/screens/recipes/shared/taskProgress'
import { CONVERSION_TASK, isPurchase, type MerchantTask, queryMyTask, recentTasksOf, TASK_STATUS_ERROR } from '@/services/tasks'
import { useMerchantId } from '@/store/useMerchantId'

import { TaskRow } from './TaskRow'

type Query = { merchantId: string; page: number; size: number }

const queryRecent = ({ merchantId, ...paging }: Query) => queryMyTask({ ...recentTasksOf(merchantId), ...paging })

/** The conversions and purchases of recipes of the last seven days. */
export function MyTask() {
  const merchantId = useMerchantId()
  const rows = usePagedList(queryRecent, { merchantId }, { size: 10, uniqKey: 'merchantTaskId' })
  const [opened, setOpened] = useState<MerchantTask>()

  const openedId = opened?.merchantTaskId
  useEffect(() => {
    if (openedId == null) return
    const onRead = (read: MerchantTask) => setOpened((task) => task && { ...task, ...read })
    return followTask(openedId, TASK_POLLING_INTERVAL, { onRead, onFailure: showFailure })
  }, [openedId])

  function close() {
    rows.handleUpdateList((list) => list.map((row) => (opened && row.merchantTaskId === openedId ? opened : row)))
    setOpened(undefined)
  }

  function openingOf(task: MerchantTask) {
    if (task.taskName === CONVERSION_TASK) return () => setOpened(task)
    if (isPurchase(task) && hasFailures(task)) return () => navigate('BatchPurchaseTaskDetail', { task })
  }

  return (
    <Page>
      <NoticeBand text={translate('仅显示近7天任务')} />
      <PagedList
        rows={rows}
        emptyText={translate('暂无任务')}
        keyExtractor={({ merchantTaskId }) => String(merchantTaskId)}
        renderItem={({ item }) => <TaskRow task={item} onPress={openingOf(item)} />}
        contentContainerStyle={styles.rows}
      />
      <RecipeConvertProgressModal task={opened} onClose={close} />
    </Page>
  )
}

const hasFailures = (task: MerchantTask) =>
  task.taskState === TASK_STATUS_ERROR || (isTaskCompleted(task.taskState) && Number(responseOf(task).fail) > 0)

const styles = StyleSheet.create({
  rows: { flexGrow: 1, paddingHorizontal: 12 },
})
