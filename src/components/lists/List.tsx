import { useImperativeHandle, useRef } from 'react'
import { FlatList, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'

import type { ListProps } from './ListProps'
import { RefreshControl } from './RefreshControl'

/** A list of rows, of which only those near the visible ones are kept drawn. */
export function List<T>({ ref, onRefresh, refreshing = false, onScrollBeginDrag, contentContainerStyle, ...props }: ListProps<T>) {
  const { onEndReached, onEndReachedThreshold = 0.5 } = props
  const list = useRef<FlatList<T>>(null)
  useImperativeHandle(ref, () => ({ scrollToOffset: (to) => list.current?.scrollToOffset(to) }))

  // React Native tells of the end once for each length of the list; after a failure the user's next scroll asks again.
  const beginScroll = (below: number, visible: number) => {
    onScrollBeginDrag?.()
    if (props.data.length && below < onEndReachedThreshold * visible) onEndReached?.()
  }
  const onDrag = ({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }: NativeSyntheticEvent<NativeScrollEvent>) =>
    beginScroll(contentSize.height - layoutMeasurement.height - contentOffset.y, layoutMeasurement.height)

  // Android tells of no drag in a list that fits into its view, and so no more of it would ever come.
  const heights = useRef({ view: 0, rows: 0 })
  const isFingerNew = useRef(false)
  const onTouchMove = () => {
    const { view, rows } = heights.current
    if (isFingerNew.current && rows <= view) beginScroll(0, view)
    isFingerNew.current = false
  }
  return (
    <FlatList
      {...props}
      ref={list}
      keyExtractor={(item, index) => props.keyExtractor(item, index) || String(index)}
      // Or Android would scroll only the page that a list stands in.
      nestedScrollEnabled
      windowSize={9}
      maxToRenderPerBatch={8}
      updateCellsBatchingPeriod={30}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScrollBeginDrag={onDrag}
      onLayout={({ nativeEvent }) => (heights.current.view = nativeEvent.layout.height)}
      onContentSizeChange={(_, height) => (heights.current.rows = height)}
      onTouchStart={() => (isFingerNew.current = true)}
      onTouchMove={onTouchMove}
      refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      contentContainerStyle={[{ flexGrow: 1 }, contentContainerStyle]}
    />
  )
}
