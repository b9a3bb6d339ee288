import { type ComponentProps, useLayoutEffect, useRef, useState } from 'react'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { delay } from '@/core/delay'

import type { Place } from './landingIndex'
import { type Drag, MOVE_DURATION, SortableItem } from './SortableItem'
import type { SortableRowsProps } from './SortableList'

type Shown<T> = {
  /** The items as the owner last gave them or was last told. */
  items: T[]
  /** The rows that are laid out; those that fade away are still among them. */
  rows: T[]
  leaving: T[]
  /** The rows are made anew when they have come to their new places, so that nothing has to be moved back. */
  round: number
}

/** The rows of a `SortableList`, which go their new ways before the owner hands in the new items. */
export function SortableRows<T extends object>({ data, onSort, shouldDeleteByItem, ...look }: SortableRowsProps<T>) {
  const [given, setGiven] = useState(data)
  const [shown, setShown] = useState<Shown<T>>({ items: data, rows: data, leaving: [], round: 0 })
  /** The round in which a finger has taken hold of a row that hasn't landed yet. Other rows wait, or it would be another that moves. */
  const [heldRound, setHeldRound] = useState<number>()
  const isHeld = heldRound === shown.round
  if (isHeld && !look.editable) {
    // Editing has ended during a drag, so the rows go back to their places.
    setShown({ ...shown, rows: shown.items, round: shown.round + 1 })
  } else if (!isHeld && (data.length !== given.length || data.some((item, index) => item !== given[index]))) {
    setGiven(data)
    const { rows, leaving, round } = shown
    // Rows that are gone leave no place behind.
    const isNewRound = leaving.length > 0 || data.length < rows.length
    setShown({ items: data, rows: data, leaving: leaving.filter((item) => data.includes(item)), round: round + (isNewRound ? 1 : 0) })
  }

  /** The newest rows, for what runs when a movement ends. */
  const latest = useRef(shown)
  const owner = useRef({ onSort })
  useLayoutEffect(() => {
    latest.current = shown
    owner.current = { onSort }
  })
  const show = (change: Partial<Shown<T>>) => {
    latest.current = { ...latest.current, ...change }
    setShown(latest.current)
  }

  const move = (from: number, to: number) => {
    const { items } = latest.current
    if (from === to) return owner.current.onSort([...items], false)
    const moved = items.filter((_, index) => index !== from)
    moved.splice(to, 0, items[from]!)
    show({ items: moved })
    owner.current.onSort(moved, true, items[from], items[to])
  }
  const land = (isMoved: boolean) => {
    setHeldRound(undefined)
    if (isMoved) show({ rows: latest.current.items, round: latest.current.round + 1 })
  }
  const remove = async (item: T) => {
    if (shouldDeleteByItem && !(await shouldDeleteByItem(item))) return
    if (!latest.current.items.includes(item) || latest.current.leaving.includes(item)) return
    show({ leaving: [...latest.current.leaving, item] })
    await delay(MOVE_DURATION)

    const { items, leaving, round } = latest.current
    if (!items.includes(item)) return
    const rest = items.filter((other) => other !== item)
    const isLast = leaving.every((other) => !rest.includes(other))
    show(isLast ? { items: rest, rows: rest, leaving: [], round: round + 1 } : { items: rest })
    owner.current.onSort(rest, false, item)
  }
  const finger = { onHold: () => setHeldRound(shown.round), onMove: move, onLand: land }
  return <Round key={shown.round} {...look} {...finger} rows={shown.rows} leaving={shown.leaving} onRemove={remove} />
}

type RoundProps<T> = Pick<SortableRowsProps<T>, 'renderItem' | 'editable' | 'separatorHeight' | 'itemStyle'> & {
  rows: T[]
  leaving: T[]
  onRemove: (item: T) => Promise<void>
} & Pick<ComponentProps<typeof SortableItem>, 'onHold' | 'onMove' | 'onLand'>

/** The rows until one of them has found another place. */
function Round<T extends object>({ rows, leaving, renderItem, editable = false, onRemove, ...look }: RoundProps<T>) {
  const measured = useRef<Place[]>([])
  const places = useSharedValue<Place[]>([])
  const drag = useSharedValue<Drag | undefined>(undefined)
  const travel = useSharedValue(0)

  const gone = leaving.map((item) => rows.indexOf(item))
  // What stands below the list follows the rows.
  const height = useAnimatedStyle(() => {
    const lost = gone.reduce((sum, index) => sum + (places.get()[index]?.height ?? 0), 0)
    return { marginBottom: withTiming(-lost, { duration: MOVE_DURATION }) }
  })
  return (
    <GestureHandlerRootView style={{}}>
      <Animated.View style={height}>
        {rows.map((item, index) => (
          <SortableItem
            key={index}
            {...look}
            {...{ index, gone, places, drag, travel, editable }}
            onRemove={() => onRemove(item)}
            onPlace={(place) => {
              measured.current[index] = place
              places.set([...measured.current])
            }}
          >
            {renderItem(item, index)}
          </SortableItem>
        ))}
      </Animated.View>
    </GestureHandlerRootView>
  )
}
