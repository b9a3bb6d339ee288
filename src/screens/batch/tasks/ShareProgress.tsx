/*
 * Draws a card with a percentage and a bar over the screen for as long as a task is there and not
 * completed. It keeps no state: visibility and progress are worked out from the task at each
 * render, so the caller has only to pass the latest one.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, TITLE_COLOR, WIDTH } from '@/components/basics/theme'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { goBack } from '@/core/navigation'
import { clamp } from '@/core/numbers'
import { useWindowHeight } from '@/platform/views/windowHeight'
import { isTaskCompleted } from '@/screens/recipes/shared/taskProgress'
import type { MerchantTask } from '@/services/tasks'

import { percentOf } from './batchTask'

type Props = {
  /** The task to show, of `count` items. */
  task?: MerchantTask
  /**
   * Divides the task's executed items, so it should be the number that the task was started with.
   */
  count: number
  title: string
}

/** Covers a screen while the server works on its task. Who doesn't want to wait can leave the screen. */
export function ShareProgress({ task, count, title }: Props) {
  // No task and a completed task both hide the card, so the caller needn't clear the task at its
  // end.
  const visible = task !== undefined && !isTaskCompleted(task.taskState)
  // percentOf stops at 99, which leaves 100 to a card that is no longer visible.
  const progress = visible ? percentOf(task, count) : 100
  // With a count of 0 and nothing executed, 0 / 0 gives NaN, which is neither a valid width nor a
  // value for the progress bar; it is shown as 0.
  const percent = Number.isFinite(progress) ? clamp(progress, 0, 100) : 0
  return (
    <ModelContainer
      visible={visible}
      onBack={goBack}
      maskStyle={styles.layer}
      wrapStyle={[styles.card, { marginTop: useWindowHeight() * 0.4 }]}
    >
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text style={styles.percent}>{percent}%</Text>
      </View>
      <View role="progressbar" aria-label={title} aria-valuemin={0} aria-valuemax={100} aria-valuenow={percent} style={styles.track}>
        <View style={[styles.done, { width: `${percent}%` }]} />
      </View>
    </ModelContainer>
  )
}

const styles = StyleSheet.create({
  layer: { alignItems: 'center', justifyContent: 'flex-start' },
  card: { width: WIDTH - 48, gap: 16, padding: 24, borderRadius: 16, backgroundColor: '#fff' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, color: TITLE_COLOR, fontSize: 17, fontWeight: 'bold' },
  percent: { color: ACCENT_COLOR, fontSize: 17, fontWeight: 'bold', fontVariant: ['tabular-nums'] },
  track: { height: 8, borderRadius: 4, backgroundColor: ACCENT_TINT_COLOR, overflow: 'hidden' },
  done: { height: 8, borderRadius: 4, backgroundColor: ACCENT_COLOR },
})
