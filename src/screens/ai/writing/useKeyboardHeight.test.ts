/*
 * Feeds the hook a series of reported heights and checks what it gives for each.
 */
import { renderHook } from '@testing-library/react-native'

import { windowHeight } from '@/platform/views/windowHeight'

import { useKeyboardHeight } from './useKeyboardHeight'

/**
 * The prefix `mock` is required: Jest hoists `jest.mock` and rejects other outside variables in
 * its factory.
 */
let mockReported = 0
jest.mock('@/components/hooks/useCoveredHeight', () => ({ useCoveredHeight: () => mockReported }))

test('a keyboard taller than half the window counts as the last one that was believed', () => {
  const { result, rerender } = renderHook(useKeyboardHeight)
  // The 0 after 280 does not erase it, so the next oversized report gives 280 again.
  const heights = [windowHeight(), 280, 0, windowHeight(), 0].map((reported) => {
    mockReported = reported
    rerender(undefined)
    return result.current
  })
  expect(heights).toEqual([0, 280, 0, 280, 0])
})
