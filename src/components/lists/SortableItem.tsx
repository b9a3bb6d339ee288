/*
 * Draws one row of a sortable list, with a delete button and a drag handle when editable. The rows
 * share places, drag and travel: the held row's gesture writes drag and travel, and each row's
 * animated style reads them to follow the finger or give way. A drag calls onHold, then dragTo for
 * each movement, then land, which reports through onMove and onLand. A set drag also keeps other
 * rows from being taken hold of.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { translate } from '@/i18n/translate'

import { heavyImpact, lightImpact } from '../basics/haptics'
import { IconFont } from '../basics/Icon'
import { BLUE_COLOR, FILL, HITSLOP, RED_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useAction } from '../hooks/useAction'
import { landingIndex, landingTravel, type Place } from './landingIndex'

/** The length of every movement, in milliseconds. */
export const MOVE_DURATION = 150
/**
 * Shared by landing, shifting and fading, so that movements begun together end together.
 */
const timing = { duration: MOVE_DURATION }

/** A row on its way to another place; `isPassing` once it has made a neighbour give way. */
export type Drag = { from: number; to: number; isPassing: boolean }

type Props = {
  index: number
  /** The rows that fade away. */
  gone: number[]
  /**
   * Measured by each row through onPlace and looked up by row index.
   */
  places: SharedValue<Place[]>
  drag: SharedValue<Drag | undefined>
  travel: SharedValue<number>
  editable: boolean
  separatorHeight?: number
  itemStyle?: StyleProp<ViewStyle>
  onPlace: (place: Place) => void
  /** A finger has taken hold of the row; then where it let go, and then that the row has landed there. */
  onHold: () => void
  /**
   * Also called when the row passed a neighbour and came back, so both numbers can be equal.
   */
  onMove: (from: number, to: number) => void
  onLand: (isMoved: boolean) => void
  onRemove: () => Promise<void>
  children: ReactNode
}

export function SortableItem({ index, gone, places, drag, travel, editable, separatorHeight = 0, itemStyle, children, ...tell }: Props) {
  const { onPlace, onHold, onMove, onLand, onRemove } = tell
  const { run } = useAction()
  /** Where on the screen the finger came down, and whether it has taken hold of the row. */
  const start = useSharedValue(0)
  const isHeld = useSharedValue(false)
  const isGone = gone.includes(index)

  // Runs on the UI thread, hence scheduleOnRN for the haptics. Drag is written only when the
  // target changes, which gives one light impact per place passed rather than one per finger
  // movement.
  const dragTo = (finger: number) => {
    'worklet'
    travel.set(finger - start.get())
    const { to: last } = drag.get()!
    const to = landingIndex(places.get(), index, travel.get(), last)
    if (to === last) return
    drag.set({ from: index, to, isPassing: true })
    scheduleOnRN(lightImpact)
  }
  const land = () => {
    'worklet'
    const { to, isPassing } = drag.get()!
    if (isPassing) scheduleOnRN(onMove, index, to)
    // The held row's style follows travel, so animating travel glides the row from the finger to
    // its landing place.
    travel.set(
      withTiming(landingTravel(places.get(), index, to), timing, () => {
        // After a move drag stays set and clearing it is left to the owner: without it the
        // neighbours would slide back while the order is still the old one.
        if (to === index) drag.set(undefined)
        scheduleOnRN(onLand, to !== index)
      }),
    )
  }
  const pan = Gesture.Pan()
    .enabled(!gone.length)
    // At once, before a scroll view takes the finger.
    .minDistance(0)
    .onBegin(({ absoluteY }) => start.set(absoluteY))
    .onStart(({ absoluteY }) => {
      // Another row is still on its way.
      if (drag.get()) return
      // Marks this gesture as the owner of drag; a gesture turned away above never sets it, so its
      // later events do nothing.
      isHeld.set(true)
      drag.set({ from: index, to: index, isPassing: false })
      scheduleOnRN(onHold)
      scheduleOnRN(heavyImpact)
      dragTo(absoluteY)
    })
    .onUpdate(({ absoluteY }) => {
      if (isHeld.get()) dragTo(absoluteY)
    })
    // Of a finger that moved only once, nothing else tells where it has gone.
    .onTouchesUp(({ changedTouches }) => {
      if (isHeld.get()) dragTo(changedTouches[0]!.absoluteY)
    })
    .onFinalize((_, isFinished) => {
      if (!isHeld.get()) return
      isHeld.set(false)
      // A cancelled gesture counts as a finger back where it came down, which makes travel 0
      // before landing.
      if (!isFinished) dragTo(start.get())
      land()
    })

  const place = useAnimatedStyle(() => {
    const { from, to } = drag.get() ?? { from: -1, to: -1 }
    // No timing here, or the row would lag behind the finger.
    if (from === index) return { zIndex: 1, opacity: 1, transform: [{ translateY: travel.get() }] }
    const heightOf = (row: number) => places.get()[row]?.height ?? 0
    let shift = 0
    // Dragging row 1 to place 3 with a height of 50 moves rows 2 and 3 up by 50; dragging row 3 to
    // place 1 moves rows 1 and 2 down by its height.
    if (from < index && index <= to) shift = -heightOf(from)
    if (to <= index && index < from) shift = heightOf(from)
    // Fading rows still take up their space, so those below close the gap by shifting.
    for (const row of gone) if (row < index) shift -= heightOf(row)
    return {
      zIndex: 0,
      opacity: withTiming(isGone ? 0 : 1, timing),
      transform: [{ translateY: withTiming(shift, timing) }],
    }
  })
  // The shadowed card behind the content shows for as long as drag names this row, landing
  // included.
  const lift = useAnimatedStyle(() => ({ opacity: withTiming(drag.get()?.from === index ? 1 : 0, timing) }))

  return (
    <Animated.View
      onLayout={({ nativeEvent: { layout } }) => onPlace({ y: layout.y, height: layout.height })}
      style={[{ paddingVertical: separatorHeight / 2 }, itemStyle, place]}
    >
      <Animated.View style={[styles.lift, lift]} />
      <View style={styles.row}>
        {editable && (
          <TrackedTouchable accessibilityLabel={translate('删除')} hitSlop={HITSLOP} onPress={() => run(onRemove)} style={styles.remove}>
            <IconFont name="sort-delete" size={22} color={RED_COLOR} />
          </TrackedTouchable>
        )}
        <View style={styles.content}>{children}</View>
        {editable && <View style={styles.handleSpace} />}
      </View>
      {editable && (
        <GestureDetector gesture={pan}>
          <View style={styles.handle}>
            <IconFont name="bars" size={22} color={BLUE_COLOR} />
          </View>
        </GestureDetector>
      )}
    </Animated.View>
  )
}

/**
 * The handle is 60 wide but the content leaves only 34 free, so the handle's touch area overlaps
 * the content by 26.
 */
const styles = StyleSheet.create({
  lift: { ...FILL, backgroundColor: '#fff', boxShadow: '0 1px 5px rgba(0, 0, 0, 0.2)' },
  row: { flexDirection: 'row', alignItems: 'center' },
  remove: { paddingVertical: 8, paddingRight: 12 },
  content: { flex: 1 },
  handleSpace: { width: 34 },
  handle: { position: 'absolute', top: 0, bottom: 0, right: 0, width: 60, alignItems: 'flex-end', justifyContent: 'center' },
})
