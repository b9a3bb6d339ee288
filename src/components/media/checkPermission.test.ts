/*
 * Runs the permission check through pairs of present status and answer, and records which callback
 * is told.
 */
import { permissions } from '@/platform/device/permissions'

import { checkPermission } from './checkPermission'

// In the last row the answer would be a grant, but a blocked permission is never requested, so
// `onBlocked` is told.
test.each([
  ['granted', 'denied', 'onGrande'],
  ['denied', 'granted', 'onGrande'],
  ['denied', 'denied', 'onDenied'],
  ['denied', 'blocked', 'onBlocked'],
  ['blocked', 'granted', 'onBlocked'],
] as const)('a permission that is %s, and %s when asked for: %s', async (status, answer, told) => {
  jest.spyOn(permissions, 'check').mockResolvedValue(status)
  jest.spyOn(permissions, 'request').mockResolvedValue(answer)
  const calls: string[] = []
  const tell = (name: string) => () => void calls.push(name)
  await checkPermission({
    permission: 'preciseLocation',
    onGrande: tell('onGrande'),
    onDenied: tell('onDenied'),
    onBlocked: tell('onBlocked'),
  })
  // Comparing the whole list also rules out a second callback.
  expect(calls).toEqual([told])
})
