import { useImperativeHandle, useRef } from 'react'
import { FlatList, type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet } from 'react-native'

import type { ListProps } from './ListProps'
import { RefreshControl } from './RefreshControl'

/** A list of rows, of which only those near the visible ones are kept drawn. */
export function List<T>({ ref, onRefresh, refreshing = false, onScrollBeginDrag, contentContainerStyle, ...props }: ListProps<T>) {
  const { onEndReached, onEndReachedThreshold = 0.5 } = props
  const list = useRef<FlatList<T>>(null)
  useImperativeHandle(ref, () => ({ scrollToOffset: (to) => list.current?.scrollToOffset(to) }))

  // React Native tells of the end once for each length of the list; after a failure the user's next scroll asks again.
  const beginScroll = ({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }: NativeSyntheticEvent<NativeScrollEvent>) => {
    onScrollBeginDrag?.()
    const below = contentSize.height - layoutMeasurement.height - contentOffset.y
    if (below < onEndReachedThreshold * layoutMeasurement.height) onEndReached?.()
  }
  return (
    <FlatList
      {...props}
      ref={list}
      windowSize={9}
      maxToRenderPerBatch={8}
      updateCellsBatchingPeriod={30}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScrollBeginDrag={beginScroll}
      refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      contentContainerStyle={[styles.content, contentContainerStyle]}
    />
  )
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } })
