import { type ReactElement, useDeferredValue, useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { clamp } from '@/core/numbers'
import { useWindowHeight } from '@/platform/views/windowHeight'

import { EmptyView } from '../page/EmptyView'

type Props<R> = {
  rows: R[]
  renderRow: (row: R) => ReactElement
  rowHeight?: number
  /** The row with which the list opens. */
  start?: number
}

/** Thousands of rows of one height. Only those in reach are drawn; the ones that leave it become the ones that come. */
export function OrgList<R>({ rows, renderRow, rowHeight = 48, start = 0 }: Props<R>) {
  const windowHeight = useWindowHeight()
  const [opening] = useState(Math.max(0, start - 2) * rowHeight)
  const [height, setHeight] = useState(windowHeight / 2)
  const [top, setTop] = useState(opening)
  // The browser's scroll view knows no contentOffset.
  const list = useRef<ScrollView>(null)
  useEffect(() => {
    if (opening) list.current?.scrollTo({ y: opening, animated: false })
  }, [opening])

  // How far beyond its edges the list is drawn, so that a fling doesn't run ahead of the drawing.
  const fullReach = windowHeight * 0.6
  // The list opens with what the user sees, and draws the rest once that shows.
  const reach = useDeferredValue(fullReach, 0)
  const most = Math.ceil((height + 2 * fullReach) / rowHeight)
  // Rows that fold away may leave the list scrolled past its new end for a moment.
  const first = clamp(Math.floor((top - reach) / rowHeight), 0, rows.length - most)
  const last = Math.min(first + most, Math.ceil((top + height + reach) / rowHeight))
  // A change of what the rows look like shows first where the user sees it; scrolling waits for nothing.
  const drawing = { rows, renderRow }
  const before = useDeferredValue(drawing)
  const renderFar = before.rows === rows ? before.renderRow : renderRow
  const isFar = (place: number) => place < top - rowHeight || place > top + height + rowHeight

  if (!rows.length) return <EmptyView />
  return (
    <ScrollView
      ref={list}
      keyboardShouldPersistTaps="handled"
      contentOffset={{ x: 0, y: opening }}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      onScroll={({ nativeEvent: { contentOffset } }) => {
        // Small steps change nothing.
        if (Math.abs(contentOffset.y - top) > fullReach / 4) setTop(contentOffset.y)
      }}
    >
      <View style={{ height: rows.length * rowHeight }}>
        {rows.slice(first, last).map((row, index) => {
          const place = (first + index) * rowHeight
          return <Place key={(first + index) % most} top={place} row={row} renderRow={isFar(place) ? renderFar : renderRow} />
        })}
      </View>
    </ScrollView>
  )
}

const Place = <R,>({ top, row, renderRow }: { top: number; row: R; renderRow: (row: R) => ReactElement }) => (
  <View style={[styles.place, { top }]}>{renderRow(row)}</View>
)

const styles = StyleSheet.create({ place: { position: 'absolute', left: 0, right: 0 } })
