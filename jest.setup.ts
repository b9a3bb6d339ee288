import 'react-native-gesture-handler/jestSetup'

import { sandboxSettings } from './sandbox/settings'

// Crash reports stay off: their client is big and would outlive the tests.
Object.assign(process.env, sandboxSettings, { EXPO_PUBLIC_CRASH_REPORT_DSN: '' })

// Phones have a global `self`, by which the chart library knows that it isn't in a browser.
Object.assign(globalThis, { self: globalThis })

jest.mock('react-native-worklets', () => require('react-native-worklets/lib/module/mock'))
jest.mock('react-native-permissions', () => require('react-native-permissions/mock'))
jest.mock('@react-native-community/netinfo', () => require('@react-native-community/netinfo/jest/netinfo-mock'))
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default)
jest.mock('@/platform/device/secureStore', () => {
  const kept = new Map<string, string>()
  return {
    secureStore: {
      read: async (key: string) => kept.get(key) ?? null,
      write: async (key: string, text: string) => void kept.set(key, text),
      remove: async (key: string) => void kept.delete(key),
    },
  }
})
