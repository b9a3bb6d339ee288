import type { ComponentType, ReactElement, Ref } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent, StyleProp, ViewStyle } from 'react-native'

export type ListHandle = { scrollToOffset(to: { offset: number; animated?: boolean }): void }

/** What a list takes, by the names that React Native's own list gives them. */
export type ListProps<T> = {
  ref?: Ref<ListHandle>
  data: readonly T[]
  keyExtractor: (item: T, index: number) => string
  renderItem: (row: { item: T; index: number }) => ReactElement | null
  ListHeaderComponent?: ReactElement | null
  /** In place of the rows when there are none. */
  ListEmptyComponent?: ReactElement | null
  ListFooterComponent?: ReactElement | null
  /** Between two rows. */
  ItemSeparatorComponent?: ComponentType
  style?: StyleProp<ViewStyle>
  contentContainerStyle?: StyleProp<ViewStyle>
  /** With it the list can be pulled down. */
  onRefresh?: () => void
  refreshing?: boolean
  /** The end is nearer than `onEndReachedThreshold` visible lengths; told again when the user scrolls there once more. */
  onEndReached?: () => void
  onEndReachedThreshold?: number
  /** The user begins to scroll: by finger, and in the browser by mouse wheel or keyboard as well. */
  onScrollBeginDrag?: () => void
  onMomentumScrollBegin?: () => void
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void
}
