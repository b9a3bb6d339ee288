import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { Text } from '@/components/basics/Text'
import { ALERT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { timePicker } from '@/core/popup'
import { getTimeText } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import type { LaneStep } from '@/services/recipes/laneSteps'

import { INIT_MAX_TIME_PAGE } from '../program/timeAxis'
import { usePlace } from './Block'
import type { LaneDrag } from './laneDrag'
import { onChangeEndTime } from './programEdits'

type Props = {
  end: LaneStep
  /** The place of its second, and how much further down the bar lies, to leave the last steps free. */
  top: number
  shift: number
  canvasHeight: number
  drag: LaneDrag
  /** What is held, while the end moves with it: the end itself, or the first step of a group. */
  leader?: LaneStep
  dragDisabled: boolean
}

/** The bar at which the cooking ends, with a veil over all that lies after it. */
export function EndMask({ end, top, shift, canvasHeight, drag, leader, dragDisabled }: Props) {
  const place = usePlace(drag, top + shift, leader !== undefined)

  function pickTime() {
    if (dragDisabled || !drag.isTap()) return
    timePicker({
      title: translate('确认烹饪结束时间'),
      initTime: end.index,
      page: INIT_MAX_TIME_PAGE,
      onConfirm: (picked) => onChangeEndTime(end, picked),
    })
  }

  return (
    <Animated.View pointerEvents="box-none" style={[styles.place, place]}>
      <View onStartShouldSetResponderCapture={() => drag.touch({ type: end.type, step: end, top })}>
        <TrackedPressable
          track={{ eventName: translate('烹饪结束时间修改') }}
          onPress={pickTime}
          style={[styles.bar, leader === end && styles.raised]}
        >
          <EndText end={end} drag={drag} leader={leader} />
        </TrackedPressable>
      </View>
      <View style={[styles.veil, { height: canvasHeight }]} />
    </Animated.View>
  )
}

/** Follows the drag second by second, so it is drawn apart from the bar. */
function EndText({ end, drag, leader }: Pick<Props, 'end' | 'drag' | 'leader'>) {
  const shownSecond = () => end.index + (leader ? drag.getSecond() - leader.index : 0)
  const second = useSyncExternalStore(drag.subscribe, shownSecond, shownSecond)
  return (
    <Text numberOfLines={1} style={styles.text}>
      {translate('烹饪结束(预计{{time}})', { time: getTimeText(second) })}
    </Text>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, right: 0 },
  bar: { height: 28, alignItems: 'center', justifyContent: 'center', backgroundColor: ALERT_COLOR },
  raised: { boxShadow: '0 2px 10px rgba(0, 0, 0, 0.35)' },
  text: { color: '#fff', fontSize: 13, fontWeight: 'bold' },
  veil: { backgroundColor: 'rgba(93, 110, 127, 0.14)', pointerEvents: 'none' },
})
