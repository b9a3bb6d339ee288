import { act, renderHook } from '@testing-library/react-native'

import { type Listed, useTicks } from './useTicks'

test('a question that fails leaves "全选" as it was, and an answer leaves what it lists', async () => {
  const service = () => Promise.reject(new Error('nothing is hidden'))
  const use = (rows: Listed<number>) => useTicks(rows, { idOf: (id) => id, service, isOnce: true })
  const { result, rerender } = renderHook(use, { initialProps: { asked: '{}', list: [1, 2, 3], total: 3 } as Listed<number> })
  await act(async () => result.current.startQuick())
  const asked = '{"store":4}'
  rerender({ asked, list: [] })
  expect(result.current).toMatchObject({ picked: [1, 2, 3], isAsking: true })
  rerender({ asked, list: [2, 4], total: 2 })
  expect(result.current).toMatchObject({ picked: [2], isAsking: false })
})
