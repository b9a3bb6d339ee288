/*
 * Renders the phone List and fires touch and scroll events at its FlatList to count how often
 * onEndReached is called. The first group covers a real drag, the second fingers on content no
 * taller than the view.
 */
import { fireEvent, render, screen } from '@testing-library/react-native'
import { FlatList } from 'react-native'

import { Text } from '../basics/Text'
import { List } from './List'

// With the default threshold of 0.5 the limit is 300 points: offset 2200 leaves 3000 - 600 - 2200
// = 200 and asks, offset 0 leaves 2400 and doesn't.
test.each([
  { rows: 'that end far below', content: 3000, offset: 0, asks: 0 },
  { rows: 'whose end is near', content: 3000, offset: 2200, asks: 1 },
])('a finger on rows $rows asks for more $asks times', ({ content, offset, asks }) => {
  const onEndReached = jest.fn()
  render(<List data={['a']} keyExtractor={String} renderItem={({ item }) => <Text>{item}</Text>} onEndReached={onEndReached} />)
  // Drops calls made while rendering, so that only the drag counts.
  onEndReached.mockClear()
  const nativeEvent = { contentOffset: { y: offset }, contentSize: { height: content }, layoutMeasurement: { height: 600 } }
  fireEvent(screen.UNSAFE_getByType(FlatList), 'scrollBeginDrag', { nativeEvent })
  expect(onEndReached).toHaveBeenCalledTimes(asks)
})

test.each([
  { list: 'fits into its view', data: ['a'], asks: 2 },
  { list: 'is empty', data: [], asks: 0 },
])('two fingers that move on a list that $list ask $asks times', ({ data, asks }) => {
  const onEndReached = jest.fn()
  render(<List data={data} keyExtractor={String} renderItem={({ item }) => <Text>{item}</Text>} onEndReached={onEndReached} />)
  const list = screen.UNSAFE_getByType(FlatList)
  fireEvent(list, 'layout', { nativeEvent: { layout: { height: 600 } } })
  fireEvent(list, 'contentSizeChange', 390, 56)
  onEndReached.mockClear()
  // Only the first move after each touchStart asks, so three moves by two fingers make 2.
  for (const event of ['touchStart', 'touchMove', 'touchMove', 'touchStart', 'touchMove']) fireEvent(list, event)
  expect(onEndReached).toHaveBeenCalledTimes(asks)
})
