import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { Animated, Easing, type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { DIVIDER_COLOR, MUTED_COLOR } from '@/components/basics/theme'
import { clamp } from '@/core/numbers'
import type { Translated } from '@/core/translated'
import { NATIVE_ANIMATIONS } from '@/platform/device/os'
import { onSteps } from '@/platform/views/stepInput'

import { Text } from '../basics/Text'
import { follow, landing, speedOf } from './wheelMotion'

/** How many rows are drawn to either side of the middle; a fling may run this far ahead of the drawing. */
const REACH = 14
/** How far a finger moves, in points, before it turns the wheel. */
const SLOP = 5

type Props = {
  /** Read out with the row in the middle. */
  label: Translated
  rows: string[]
  index: number
  /** Tells the row on which the wheel will rest, as soon as that is settled. */
  onChange: (index: number) => void
  height?: number
  rowHeight?: number
  /** Of the row in the middle. */
  color?: string
  style?: StyleProp<ViewStyle>
}

type Touch = {
  /** The finger's height on the screen, and the wheel's place under it. */
  y: number
  place: number
  trail: ReturnType<typeof follow>
  /** The row that is chosen unless the finger moves. */
  pressedRow?: number
}

/** A column of texts that turns under the finger and always rests with one of them in the middle. */
export function Wheel({ label, rows, index, onChange, height = 210, rowHeight = 42, color = '#333333', style }: Props) {
  const view = useRef<View>(null)
  const lastRow = rows.length - 1
  /** How far the rows are moved: row n is in the middle at minus n row heights. */
  const [shift] = useState(() => new Animated.Value(-index * rowHeight, { useNativeDriver: NATIVE_ANIMATIONS }))
  /** The row that the wheel turns to or rests on. */
  const aim = useRef(index)
  const touch = useRef<Touch>(undefined)
  const touchedRow = useRef<number>(undefined)

  const turn = (row: number, duration = 250) => {
    const easing = Easing.out(Easing.cubic)
    Animated.timing(shift, { toValue: -row * rowHeight, duration, easing, useNativeDriver: NATIVE_ANIMATIONS }).start()
    if (row === aim.current) return
    aim.current = row
    onChange(row)
  }

  const grab = ({ nativeEvent: { pageY, timestamp } }: GestureResponderEvent) => {
    const row = touchedRow.current
    touchedRow.current = undefined
    touch.current = undefined
    shift.stopAnimation((value) => {
      const place = -value
      // A finger that catches the wheel in its turn presses no row.
      const isCaught = Math.abs(place - aim.current * rowHeight) > rowHeight / 2
      touch.current = { y: pageY, place, trail: [{ place, at: timestamp }], pressedRow: isCaught ? undefined : row }
    })
    return true
  }
  const drag = ({ nativeEvent: { pageY, timestamp } }: GestureResponderEvent) => {
    const held = touch.current
    if (!held || (held.pressedRow !== undefined && Math.abs(pageY - held.y) < SLOP)) return
    const isBeyond = held.place < 0 || held.place > lastRow * rowHeight
    const place = held.place - (pageY - held.y) * (isBeyond ? 0.3 : 1)
    touch.current = { y: pageY, place, trail: follow(held.trail, { place, at: timestamp }) }
    shift.setValue(-place)
  }
  const letGo = ({ nativeEvent: { timestamp } }: GestureResponderEvent) => {
    shift.stopAnimation((value) => {
      const held = touch.current
      if (held?.pressedRow !== undefined) return turn(held.pressedRow)
      const { row, duration } = landing(-value, held ? speedOf(held.trail, timestamp) : 0, rowHeight, lastRow)
      turn(row, duration)
    })
  }

  /** From afar the wheel starts close to the row, so that what lies between needs no drawing. */
  const jump = (row: number) =>
    shift.stopAnimation((value) => {
      shift.setValue(-clamp(-value, (row - REACH) * rowHeight, (row + REACH) * rowHeight))
      turn(row)
    })
  const step = (by: number) => jump(clamp(aim.current + by, 0, lastRow))
  const stepByInput = useEffectEvent(step)
  useEffect(() => onSteps(view.current, (by) => stepByInput(by)), [])

  const obey = useEffectEvent(() => {
    if (index === aim.current) return
    aim.current = index
    jump(index)
  })
  useLayoutEffect(() => obey(), [index])

  return (
    <View
      ref={view}
      accessible
      focusable
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={lastRow}
      aria-valuenow={index}
      aria-valuetext={rows[index]}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grab}
      onResponderMove={drag}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
      style={[styles.window, { height }, style]}
    >
      <Animated.View style={{ top: (height - rowHeight) / 2, height: rows.length * rowHeight, transform: [{ translateY: shift }] }}>
        <Rows rows={rows} index={index} shift={shift} rowHeight={rowHeight} color={color} onTouch={(row) => (touchedRow.current = row)} />
      </Animated.View>
      <View style={[styles.band, { top: (height - rowHeight) / 2, height: rowHeight }]} />
    </View>
  )
}

type RowsProps = Pick<Required<Props>, 'rows' | 'index' | 'rowHeight' | 'color'> & {
  shift: Animated.Value
  onTouch: (row: number) => void
}

/** Only what lies near the middle, and near the row to come, is drawn. */
function Rows({ rows, index, shift, rowHeight, color, onTouch }: RowsProps) {
  const [middle, setMiddle] = useState(index)
  useEffect(() => {
    const listener = shift.addListener(({ value }) => setMiddle(Math.round(-value / rowHeight)))
    return () => shift.removeListener(listener)
  }, [shift, rowHeight])

  const drawn = rows.flatMap((text, row) => (Math.min(Math.abs(row - middle), Math.abs(row - index)) <= REACH ? [{ text, row }] : []))
  return drawn.map(({ text, row }) => (
    <Row key={row} text={text} row={row} height={rowHeight} color={row === middle ? color : undefined} onTouch={onTouch} />
  ))
}

type RowProps = { text: string; row: number; height: number; color?: string; onTouch: (row: number) => void }

function Row({ text, row, height, color, onTouch }: RowProps) {
  const touched = () => {
    onTouch(row)
    return false
  }
  return (
    <View onStartShouldSetResponder={touched} style={[styles.row, { top: row * height, height }]}>
      <Text numberOfLines={1} style={[styles.text, color !== undefined && [styles.middle, { color }]]}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden', backgroundColor: '#fff', userSelect: 'none' },
  row: { position: 'absolute', left: 0, right: 0, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4 },
  text: { color: MUTED_COLOR, fontSize: 15 },
  middle: { fontSize: 17, fontWeight: '500' },
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: DIVIDER_COLOR,
    pointerEvents: 'none',
  },
})
