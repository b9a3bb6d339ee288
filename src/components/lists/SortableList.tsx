import { type ComponentType, type ReactElement, type ReactNode, useEffect, useState } from 'react'
import { ScrollView, type ScrollViewProps, type StyleProp, View, type ViewStyle } from 'react-native'

import { showFailure } from '../popups/showFailure'

export type SortableRowsProps<T> = {
  /** Distinct objects, in order. */
  data: T[]
  renderItem: (item: T, index: number) => ReactNode
  /** Shows at each row a button that deletes it and a handle by which it is dragged. */
  editable?: boolean
  /**
   * The new order after a drag, with true, the moved item and the one whose place it took, or with false when the row came back
   * to where it was; after a delete the rest, with false and the deleted item.
   */
  onSort: (items: T[], isMoved: boolean, item?: T, target?: T) => void
  /** Free space around each row, half of it above and half below. */
  separatorHeight?: number
  /** Asked before a row is deleted. */
  shouldDeleteByItem?: (item: T) => boolean | Promise<boolean>
  /** For every row. */
  itemStyle?: StyleProp<ViewStyle>
}

type Props<T> = SortableRowsProps<T> & Omit<ScrollViewProps, 'children'> & { id: string; renderEmpty?: () => ReactNode }

type Rows = <T extends object>(props: SortableRowsProps<T>) => ReactElement
let loadedRows: Rows | undefined

/** A short list whose rows can be dragged to other places and deleted. The owner is told and hands in the new items. */
export function SortableList<T extends object>({
  data,
  renderItem,
  editable = false,
  onSort,
  separatorHeight = 0,
  shouldDeleteByItem,
  itemStyle,
  renderEmpty,
  scrollEnabled = true,
  ...scrollView
}: Props<T>) {
  // What drags need is big, and most lists are only read.
  const [MovableRows, setMovableRows] = useState(() => loadedRows)
  useEffect(() => {
    if (!editable || MovableRows) return
    import('./SortableRows').then(
      ({ SortableRows }) => {
        loadedRows = SortableRows
        setMovableRows(() => SortableRows)
      },
      (failure) => showFailure(failure),
    )
  }, [editable, MovableRows])

  // A browser's scroll view that doesn't scroll would keep the finger from scrolling the page around it.
  const Surface: ComponentType<ScrollViewProps> = scrollEnabled ? ScrollView : View
  return (
    <Surface bounces={false} overScrollMode="never" nestedScrollEnabled keyboardShouldPersistTaps="handled" {...scrollView}>
      {!data.length && renderEmpty?.()}
      {MovableRows ? (
        <MovableRows {...{ data, renderItem, editable, onSort, separatorHeight, shouldDeleteByItem, itemStyle }} />
      ) : (
        data.map((item, index) => (
          <View key={index} style={[{ paddingVertical: separatorHeight / 2 }, itemStyle]}>
            {renderItem(item, index)}
          </View>
        ))
      )}
    </Surface>
  )
}
