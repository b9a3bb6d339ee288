import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Fact } from '@/components/lists/Facts'
import { momentText } from '@/core/dates'
import { translate } from '@/i18n/translate'
import { getTaskProgressInfo, getTaskStatusMeta } from '@/screens/recipes/shared/taskProgress'
import { isPurchase, type MerchantTask } from '@/services/tasks'

/** Without `onPress` there is nothing more to see of the task. */
export function TaskRow({ task, onPress }: { task: MerchantTask; onPress?: () => void }) {
  const { progress, success, total } = getTaskProgressInfo(task)
  const { statusText, statusColor } = getTaskStatusMeta(task)
  return (
    <TrackedTouchable disabled={!onPress} onPress={onPress} style={styles.card}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.title}>
          {task.taskId || '--'}
        </Text>
        <Text style={[styles.state, { color: statusColor }]}>{statusText}</Text>
        {onPress && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
      </View>
      <Fact label={translate('任务类型')} value={translate(isPurchase(task) ? '批量添加菜谱' : '跨设备转换')} color={SECONDARY_COLOR} />
      <Fact label={translate('操作时间')} value={momentText(task.operationTime)} color={SECONDARY_COLOR} />
      <Fact label={translate('任务进度')} value={total ? `${success}/${total} · ${progress}%` : `${progress}%`} color={SECONDARY_COLOR} />
      <View style={styles.track}>
        <View style={[styles.bar, { width: `${Math.min(100, progress)}%`, backgroundColor: statusColor }]} />
      </View>
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  card: { ...CARD, gap: 8, marginTop: 12, padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flex: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  state: { fontSize: 14 },
  track: { height: 4, borderRadius: 2, backgroundColor: PAGE_COLOR },
  bar: { height: 4, borderRadius: 2 },
})
