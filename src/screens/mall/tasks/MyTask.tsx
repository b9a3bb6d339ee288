import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { NoticeBand } from '@/components/basics/NoticeBand'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { navigate } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { RecipeConvertProgressModal } from '@/screens/recipes/shared/RecipeConvertProgressModal'
import { getTaskProgressDetail, isTaskCompleted, responseOf } from '@/screens/recipes/shared/taskProgress'
import { CONVERSION_TASK, isPurchase, type MerchantTask, queryMyTask, recentTasksOf, TASK_STATUS_ERROR } from '@/services/tasks'
import { useMerchantId } from '@/store/useMerchantId'

import { TaskRow } from './TaskRow'

type Query = { merchantId: string; page: number; size: number }

const queryRecent = ({ merchantId, ...paging }: Query) => queryMyTask({ ...recentTasksOf(merchantId), ...paging })

/** The conversions and purchases of recipes of the last seven days. */
export function MyTask() {
  const merchantId = useMerchantId()
  const rows = usePagedList(queryRecent, { merchantId }, { size: 10, uniqKey: 'merchantTaskId' })
  // The task stays while the sheet slides out.
  const [sheet, setSheet] = useState<{ task: MerchantTask; visible: boolean }>({ task: {}, visible: false })

  function closeSheet(read?: MerchantTask) {
    const task = { ...sheet.task, ...read }
    setSheet({ task, visible: false })
    rows.handleUpdateList((list) => list.map((row) => (row.merchantTaskId === sheet.task.merchantTaskId ? task : row)))
  }

  function openingOf(task: MerchantTask) {
    if (task.taskName === CONVERSION_TASK) return () => setSheet({ task, visible: true })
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
      <RecipeConvertProgressModal
        {...getTaskProgressDetail(sheet.task)}
        visible={sheet.visible}
        merchantTaskId={sheet.task.merchantTaskId}
        onClose={closeSheet}
      />
    </Page>
  )
}

const hasFailures = (task: MerchantTask) =>
  task.taskState === TASK_STATUS_ERROR || (isTaskCompleted(task.taskState) && Number(responseOf(task).fail) > 0)

const styles = StyleSheet.create({
  rows: { flexGrow: 1, paddingHorizontal: 12 },
})
